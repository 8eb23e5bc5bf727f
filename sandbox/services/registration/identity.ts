/*
 * Decides whether a registering customer's identity is accepted, by a finding on their details, a
 * questionnaire or a document page. Each request ends in one of three replies: verified, refused,
 * or a further step described in extra fields. The client takes that step and comes back, either
 * with answers or with the token of the document page. Every verdict goes through conclude, which
 * writes it to the account and announces the change.
 */
import { anything, text } from '@sandbox/http/parameters'
import { refuse } from '@sandbox/http/Refusal'
import { families, service, type Service } from '@sandbox/http/service'
import type { Account } from '@sandbox/world/accounts/Account'
import { fieldError } from '@sandbox/world/registration/fieldChecks'
import { decide, findingOf, type Verdict } from '@sandbox/world/registration/IdentityChecks'
import type { World } from '@sandbox/world/World'
import { is } from '@/core/wire/checks'

/**
 * The part of a call that opening a check needs. The handlers below collect it with a rest pattern
 * and pass it on whole.
 */
export interface Place {
  world: World
  site: string
  provider: string
}

export const asFields = (values: Record<string, string>) =>
  Object.entries(values).map(([name, value]) => ({ name, value }))

/**
 * Makes a body of unknown shape usable: anything but an array becomes an empty list, and entries
 * that aren't records are dropped.
 */
export const recordsOf = (list: unknown) => (Array.isArray(list) ? list.filter(is.record) : [])

/**
 * The token is returned by itself and within the URL, so that the client can later present it as
 * proof of which page it used.
 */
export function openDocumentCheck({ world, provider }: Place, account: Account) {
  const { token, requestId } = world.identity.openPage(account)
  return {
    nextAction: 'IDPV',
    autodocTokenId: token,
    autodocRequestId: requestId,
    redirectUrl: `${provider}/adhf/Home/Redirect?tokenId=${token}`,
  }
}

/**
 * The questions are packed as a JSON string because the reply's fields carry only strings. Without
 * a round, the choice is left to `ask`.
 */
export function openQuestionnaire({ world, site }: Place, account: Account, round?: number) {
  const { id, questions } = world.identity.ask(account, round)
  return {
    nextAction: 'KBA',
    questionnaire: JSON.stringify(questions),
    answersUrl: `${site}${families.accounts}/kba/answers`,
    questionsTransactionId: id,
  }
}

const verified = { valid: true, errorFields: [], extraFields: [] }
const refused = (reason: string) => ({ valid: false, errorFields: [fieldError('identity', reason)], extraFields: [] })
/**
 * Not valid yet, but without an error: the extra fields tell the client what to do next.
 */
const goOn = (fields: Record<string, string>) => ({ valid: false, errorFields: [], extraFields: asFields(fields) })

/**
 * The verdict is written to the account before the change is announced, so whoever is told sees
 * the new state. Both a review and a rejection come back as refused, with different reasons.
 */
function conclude(world: World, account: Account, verdict: Verdict) {
  decide(account, verdict)
  world.accounts.registrationChanged(account)
  return verdict === 'pass' ? verified : refused(verdict === 'review' ? 'idcomply.manual.review' : 'idcomply.rejected')
}

/**
 * A pending manual review blocks any new check, and so does a registration step other than
 * FINISHED or DOCV. Only then does the finding count: it passes at once, opens a questionnaire or
 * a document page, or refuses.
 */
function verifyNow(place: Place, account: Account) {
  const finding = findingOf(account.details.ssnLast4Digits)
  if (account.registration.lastKycDecision === 'MANUAL_REVIEW') return refused('idcomply.manual.review')
  if (!/^(FINISHED|DOCV)$/.test(account.registration.registrationStep)) return refused('idcomply.idpv.data.invalid')
  if (finding === 'verified') return conclude(place.world, account, 'pass')
  if (finding === 'questionnaire') return goOn(openQuestionnaire(place, account))
  if (finding === 'document' || finding === 'documentScan')
    return goOn({ redirectUrl: openDocumentCheck(place, account).redirectUrl })
  return refused(finding === 'exposedPerson' ? 'idcomply.pep.person.identified' : 'idcomply.idpv.data.invalid')
}

/**
 * The decisions after which a document page may be opened; the empty one stands for no decision so
 * far.
 */
const needsScan = ['', 'CONTINUE_EXTERNALLY', 'RESUBMIT', 'DEFER']

export const identityServices: readonly Service[] = [
  service({
    name: 'activateAccountByExternalValidations',
    at: 'POST accounts/activateExternally',
    session: 'needed',
    reads: { fields: anything },
    answer({ session: { account }, params, ...place }) {
      if (account.registration.registrationStatus === 'COMPLETED') return verified
      // Only the first returned field is looked at. With none, the client is asking for a fresh
      // check, not coming back from a page.
      const [returned] = recordsOf(params.fields)
      if (!returned) return verifyNow(place, account)
      const check = place.world.identity.pageOf(account)
      const expected = returned.name === 'idcomplyToken' ? check?.token : check?.requestId
      // The account must have an open page with a verdict, and the returned value must match it:
      // the token if the field is named so, otherwise the request id.
      if (!check?.verdict || returned.value !== expected) return refused('idcomply.idpv.data.invalid')
      return conclude(place.world, account, check.verdict)
    },
  }),
  service({
    name: 'genericPost',
    at: 'POST accounts/kba/answers',
    session: 'needed',
    reads: { questionsTransactionId: text, answers: anything },
    answer({ session: { account }, params, ...place }) {
      // Ids are compared as strings, so 3 and "3" are the same question. One left unanswered gives
      // undefined.
      const choiceOf = (id: number) =>
        recordsOf(params.answers).find(({ questionId }) => String(questionId) === String(id))?.choice
      const result = place.world.identity.answer(account, params.questionsTransactionId, choiceOf)
      if (result === undefined) return refuse('NOT_FOUND', 'These questions are no longer open')
      // A number is the next round of questions to ask; anything else is the final verdict.
      return typeof result === 'number'
        ? goOn(openQuestionnaire(place, account, result))
        : conclude(place.world, account, result)
    },
  }),
  service({
    name: 'kycVerification',
    at: 'POST accounts/kyc-verification',
    session: 'needed',
    answer({ session: { account }, world }) {
      const { lastKycDecision } = account.registration
      // Any other decision is reported back as the step, and no page is opened.
      if (!needsScan.includes(lastKycDecision))
        return { errorFields: [], extraFields: asFields({ step: lastKycDecision }) }
      // Fills in only an empty decision, so RESUBMIT and DEFER stay as they are.
      account.registration.lastKycDecision ||= 'CONTINUE_EXTERNALLY'
      const { token } = world.identity.openPage(account)
      return {
        errorFields: [{ name: 'token', value: token, errorMessage: 'error.registration.kyc.continue.externally' }],
        extraFields: [],
      }
    },
  }),
]
