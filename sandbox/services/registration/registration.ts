import { anything, record, text } from '@sandbox/http/parameters'
import { refuse, refuseTyped } from '@sandbox/http/Refusal'
import { service, type Service } from '@sandbox/http/service'
import { accountWith } from '@sandbox/services/secrets'
import type { Account } from '@sandbox/world/accounts/Account'
import { bonusRows, entitlementsOf, registrationCodes } from '@sandbox/world/accounts/bonuses'
import { randomToken } from '@sandbox/world/accounts/digest'
import {
  checkEntries,
  duplicateAccount,
  fieldError,
  loginFields,
  personalFields,
  type Entries,
} from '@sandbox/world/registration/fieldChecks'
import { decide, findingOf } from '@sandbox/world/registration/IdentityChecks'
import {
  applyBody,
  applySignUpChoices,
  clearEmptied,
  entriesOf,
  entriesOfAccount,
  filled,
  registrationOf,
  type Body,
} from '@sandbox/world/registration/registrationRecord'
import type { World } from '@sandbox/world/World'
import type { FieldError, RegistrationOutcome } from '@/net/replies/registration'
import { asFields, openDocumentCheck, openQuestionnaire, recordsOf, type Place } from './identity'

const success = { status: 'SUCCESS', errorFields: [], warningFields: [], extraFields: [] }
const failure = (errorFields: FieldError[]) => ({ status: 'ERROR', errorFields })
const termsError = fieldError('acceptTC', 'terms.not.accepted')
const unmatched = fieldError('ssnLast4Digits', 'idcomply.idpv.data.invalid')

/** The members of a quick step's body. */
const stepBody = Object.fromEntries(
  `username password email contactDetails kycInfo security strongAuthentication contactConditions acceptedTC
  registrationStep registrationOfferCode offlineCode bonusCode dailyDepositLimit weeklyDepositLimit monthlyDepositLimit
  dailyLossLimit weeklyLossLimit monthlyLossLimit`
    .split(/\s+/)
    .map((name) => [name, anything]),
)

const unwrap = (json: Body | undefined, name: string) => record(json?.[name], name) ?? {}

function apply(world: World, account: Account, body: Body) {
  applyBody(account, body, world.clock.now())
  applySignUpChoices(account, body, world.clock.now())
}

/** Why this person may not have another account, if they may not. */
function barOf(world: World, { firstName, surname, dob, ssnLast4Digits }: Entries, own?: Account): string | undefined {
  const same = world.accounts.all.find(
    ({ details }) =>
      details !== own?.details &&
      details.dob === dob &&
      details.ssnLast4Digits === ssnLast4Digits &&
      `${details.firstName} ${details.surname}`.toLowerCase() === `${firstName} ${surname}`.toLowerCase(),
  )
  if (same) return same.status === 'EXCLUDED' ? 'error.registration.user.excluded' : duplicateAccount
  return findingOf(ssnLast4Digits) === 'badMatch' ? 'BAD_CUSTOMER_MATCH' : undefined
}

/**
 * What this registration was answered before. Its copy would find its own name and e-mail address taken, as it does on a
 * plain server.
 */
function earlierReply(world: World, { username = '', email, password = '' }: Entries): RegistrationOutcome | undefined {
  if (world.isPlain) return undefined
  const account = world.accounts.find(username)
  if (!account?.signUpReply || account.details.email !== email) return undefined
  return accountWith(world, username, password)?.signUpReply
}

/** Ends a registration with its identity check. */
function finish(place: Place, account: Account): RegistrationOutcome {
  Object.assign(account.registration, { registrationStatus: 'UNVERIFIED', registrationStep: 'FINISHED' })
  const finding = findingOf(account.details.ssnLast4Digits)
  if (finding === 'verified') {
    decide(account, 'pass')
    return success
  }
  if (finding === 'questionnaire') return { ...success, extraFields: asFields(openQuestionnaire(place, account)) }
  if (finding === 'document' || finding === 'documentScan')
    return { ...success, extraFields: asFields(openDocumentCheck(place, account)) }
  return { ...success, warningFields: [{ errorType: 'error.registration.idcomply.pep.person.identified' }] }
}

function finishQuickly(place: Place, account: Account): RegistrationOutcome {
  if (findingOf(account.details.ssnLast4Digits) === 'documentScan') {
    const documentVerifyUrl = `/docv/${randomToken()}`
    Object.assign(account.registration, {
      registrationStatus: 'UNVERIFIED',
      registrationStep: 'DOCV',
      documentVerifyUrl,
    })
    return { ...success, errorFields: asFields({ documentVerifyUrl: place.site + documentVerifyUrl }) }
  }
  const outcome = finish(place, account)
  // This flow reads only `errorFields`, and would call any other unverified account a success.
  return account.registration.registrationStatus === 'COMPLETED'
    ? outcome
    : { ...outcome, errorFields: asFields({ kycSoftReject: 'true' }) }
}

const bonusOf = (code: string, world: World) =>
  entitlementsOf(0, [{ code, state: 'OPT_IN', type: 'AVAILABLE', amount: 0 }], world.clock.now())[0]!.bonus

export const registrationServices: readonly Service[] = [
  service({
    name: 'validateRegistrationFields',
    at: 'POST api/validateRegistrationFields',
    session: 'optional',
    reads: { registrationFields: record },
    answer({ world, params, session }) {
      const fields = recordsOf(unwrap(params.registrationFields, 'RegistrationFields').fields)
      const entries = filled(Object.fromEntries(fields.map(({ name, value }) => [String(name), value])))
      return {
        RegistrationValidationResult: checkEntries(
          world,
          entries,
          [...loginFields, ...personalFields],
          session?.account,
        ),
      }
    },
  }),
  service({
    name: 'register',
    at: 'POST api/register',
    session: 'none',
    reads: { registrationJson: record },
    answer({ params, ...place }) {
      const { world } = place
      const body = unwrap(params.registrationJson, 'RegistrationRequest')
      const entries = entriesOf(body)
      const earlier = earlierReply(world, entries)
      if (earlier) return earlier
      const { errorFields } = checkEntries(world, entries, [...loginFields, ...personalFields])
      if (body.acceptedTC !== true) errorFields.push(termsError)
      if (findingOf(entries.ssnLast4Digits) === 'invalid') errorFields.push(unmatched)
      if (errorFields.length) return failure(errorFields)
      const bar = barOf(world, entries)
      if (bar) return failure([{ name: 'account', errorType: bar, errorMessage: bar, code: bar }])

      const account = world.accounts.create(entries.username!, entries.password!)
      apply(world, account, body)
      return (account.signUpReply = finish(place, account))
    },
  }),
  service({
    name: 'quickRegister',
    at: 'POST public/quickRegister',
    session: 'none',
    reads: stepBody,
    answer({ world, params: body }) {
      const entries = entriesOf(body)
      const earlier = earlierReply(world, entries)
      if (earlier) return earlier
      const { errorFields } = checkEntries(world, entries, loginFields)
      if (errorFields.length) return failure(errorFields)
      const account = world.accounts.create(entries.username!, entries.password!)
      apply(world, account, body)
      // The terms are accepted by signing up, and again at the last step.
      account.termsAccepted = true
      return (account.signUpReply = success)
    },
  }),
  service({
    name: 'updateRegister',
    at: 'POST public/updateRegister',
    session: 'needed',
    reads: stepBody,
    answer({ session: { account }, params: body, ...place }) {
      const { world } = place
      if (!/^\d$/.test(account.registration.registrationStep))
        return refuseTyped('REGISTRATION_FINISHED', 'This registration is finished')
      const isLast = body.registrationStep === 'FINISHED'
      const entries = { ...entriesOfAccount(account), ...entriesOf(body) }
      const { errorFields } = checkEntries(world, entries, isLast ? personalFields : [], account)
      if (isLast && body.acceptedTC !== true) errorFields.push(termsError)
      // At the step that sends the digits, where the customer can still correct them.
      if (findingOf(entriesOf(body).ssnLast4Digits) === 'invalid') errorFields.push(unmatched)
      if (errorFields.length) return failure(errorFields)
      const bar = isLast && barOf(world, entries, account)
      if (bar) return refuseTyped(bar)

      apply(world, account, body)
      if (isLast) return finishQuickly(place, account)
      if (/^\d$/.test(String(body.registrationStep)))
        account.registration.registrationStep = String(body.registrationStep)
      return success
    },
  }),
  service({
    name: 'getRegistration',
    at: 'POST api/getRegistration',
    session: 'needed',
    answer: ({ session }) => ({ RegistrationRequest: registrationOf(session.account) }),
  }),
  service({
    name: 'updateRegistration',
    at: 'POST api/updateRegistration',
    session: 'needed',
    reads: { registrationJson: record },
    answer({ world, session: { account }, params }) {
      const body = unwrap(params.registrationJson, 'RegistrationRequest')
      // The user name can't change here, and that of a demo account may be too short for today's rule.
      const { username: _, ...entries } = { ...entriesOfAccount(account), ...entriesOf(body) }
      // Whoever holds the address can reset the password.
      if (entries.email !== account.details.email && !account.mustReviewDetails && !account.mustUpdateRegistration)
        return refuse(
          'VALIDATION_ERROR',
          'Your e-mail address can only be changed when we ask you to review your details.',
        )
      const [error] = checkEntries(world, entries, [], account).errorFields
      if (error)
        return refuse(
          error.errorType!,
          `Please check your entry: ${error.name === 'CONTACT_INVALID' ? 'postcode' : error.name}`,
        )
      applyBody(account, body, world.clock.now())
      clearEmptied(account, body)
      account.mustUpdateRegistration = account.mustReviewDetails = false
      return { Response: { status: 'SUCCESS', missingRequiredFields: [] } }
    },
  }),
  service({
    name: 'getWelcomeOfferData',
    at: 'GET public/bonus/registration-bonuses',
    session: 'none',
    answer: ({ world }) =>
      registrationCodes
        .map((code) => bonusOf(code, world))
        .map(({ id, bonusCode, applicationType }) => ({ id, bonusCode, applicationType })),
  }),
  service({
    name: 'getBonusDetails',
    at: 'GET public/bonus/:code/find',
    session: 'none',
    reads: { code: text },
    answer({ world, params }) {
      if (!bonusRows.some(({ code }) => code === params.code)) return refuse('NOT_FOUND', 'No bonus found')
      const { promotionId, bonusDescriptions } = bonusOf(params.code, world)
      return { promotionId, bonusDescriptions }
    },
  }),
]
