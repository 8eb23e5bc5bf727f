// Between an account and the nested record in which clients send and receive its details.
import type { Account } from '@sandbox/world/accounts/Account'
import { registrationCodes } from '@sandbox/world/accounts/bonuses'
import { digest } from '@sandbox/world/accounts/digest'
import { takeUp } from '@sandbox/world/accounts/entitlements'
import { is } from '@/core/wire/checks'
import type { Entries } from './fieldChecks'

export type Body = Readonly<Record<string, unknown>>

const part = (value: unknown): Body => (is.record(value) ? value : {})

const addressNames = ['line1', 'line2', 'city', 'state', 'postcode', 'countryCode2'] as const
const mainNames = ['firstName', 'surname', 'email', 'phone', 'dob', 'ssnLast4Digits'] as const
const otherKycNames = [
  'title',
  'middleName',
  'birthName',
  'alias',
  'nationality',
  'placeOfBirth',
  'gender',
  'nationalId',
  'rewardCardNumber',
  'occupation',
  'industry',
  'profession',
  'officePhoneNumber',
  'employerName',
  'employerAddress',
]

const optionalNames = ['middleName', 'alias', 'officePhoneNumber', 'employerName', 'employerAddress']

const limitKeys = {
  dailyDepositLimit: 'DAILY_DEPOSIT_LIMIT',
  weeklyDepositLimit: 'WEEKLY_DEPOSIT_LIMIT',
  monthlyDepositLimit: 'MONTHLY_DEPOSIT',
  dailyLossLimit: 'DAILY_LOSS_LIMIT',
  weeklyLossLimit: 'WEEKLY_LOSS_LIMIT',
  monthlyLossLimit: 'MONTHLY_LOSS_LIMIT',
}

/** The account's conditions by the names of a registration. */
const conditionNames = {
  offerEmail: 'offersEmail',
  offerSms: 'offersSms',
  offerPhone: 'offersPhone',
  offerSnailMail: 'offersSnailMail',
  offerPromotion: 'offerPromotion',
}

/** Clients send every member that they have no value for as an empty text, so empty means unchanged. */
export const filled = (values: Body): Entries =>
  Object.fromEntries(
    Object.entries(values).flatMap(([name, value]) =>
      typeof value === 'string' && value.trim() ? [[name, name === 'password' ? value : value.trim()]] : [],
    ),
  )

export function entriesOf(body: Body): Entries {
  const contact = part(body.contactDetails)
  const { username, password } = body
  return filled({
    ...part(body.kycInfo),
    ...part(contact.address),
    username,
    password,
    email: contact.email1 || body.email,
    phone: contact.phone1,
    phone2: contact.phone2,
  })
}

export function entriesOfAccount({ details: { address, other, ...main } }: Account): Entries {
  return filled({ ...other, ...address, ...main })
}

/** Takes over what the body holds, except the user name and password. Check its entries first. */
export function applyBody(account: Account, body: Body, now: number) {
  const entries = entriesOf(body)
  const { details } = account
  for (const name of mainNames) details[name] = entries[name] ?? details[name]
  // A street has one line or two, so a new one replaces both.
  if ((['line1', 'line2'] as const).some((name) => entries[name] && entries[name] !== details.address[name]))
    Object.assign(details.address, { line1: '', line2: '' })
  for (const name of addressNames) details.address[name] = entries[name] ?? details.address[name]
  const other = { ...details.other }
  // An industry belongs to the occupation that it came with.
  if (entries.occupation && entries.occupation !== other.occupation)
    Object.assign(other, { industry: '', profession: '' })
  for (const name of [...otherKycNames, 'phone2']) other[name] = entries[name] ?? other[name]
  details.other = other

  for (const [name, condition] of Object.entries(conditionNames)) {
    const choice = part(body.contactConditions)[name]
    if (typeof choice === 'boolean') account.conditions[condition] = choice
  }
  // Only new limits: raising one has a waiting time, which this request must not get round.
  for (const [name, key] of Object.entries(limitKeys))
    if (Number(body[name]) > 0 && !account.selfLimits.some((limit) => limit.key === key))
      account.selfLimits.push({ key, value: String(Number(body[name])), lastModified: now })
}

/** Only the details form sends the whole record, with its user name. There an optional member can be emptied. */
export function clearEmptied({ details }: Account, body: Body) {
  if (!body.username) return
  const emptied = optionalNames.filter((name) => part(body.kycInfo)[name] === '')
  details.other = { ...details.other, ...Object.fromEntries(emptied.map((name) => [name, ''])) }
}

/** What only a registration in progress may set: security questions and the welcome offer. */
export function applySignUpChoices(account: Account, body: Body, now: number) {
  const { securityQuestion, securityAnswer, additionalQuestions, additionalAnswers } = part(body.security)
  const answers = [securityAnswer, additionalAnswers].flat()
  const questions = [securityQuestion, additionalQuestions].flat().flatMap((question, i) => {
    const answer = answers[i]
    return question && typeof answer === 'string'
      ? { question: String(question), answer: digest(answer.trim().toLowerCase()) }
      : []
  })
  if (questions.length) account.questions = questions
  if (body.strongAuthentication === true && account.questions.length) account.strongAuthentication = true
  if (body.acceptedTC === true) account.termsAccepted = true

  const code = [body.registrationOfferCode, body.offlineCode, body.bonusCode].find((given) =>
    registrationCodes.includes(String(given)),
  )
  if (typeof code !== 'string' || account.registration.registrationOfferCode) return
  account.registration.registrationOfferCode = code
  takeUp(account, code, now)
}

/** Never holds the password or a security answer. */
export function registrationOf({ username, details, registeredAt, mustUpdateRegistration, selfLimits }: Account) {
  const { firstName, surname, dob, ssnLast4Digits } = details
  const { phone2 = '', ...other } = filled(details.other ?? {})
  const running = (key: string) => selfLimits.find((limit) => limit.key === key && !limit.effectiveFrom)?.value
  return {
    username,
    emailAsUsername: false,
    currency: 'USD',
    registrationDate: registeredAt,
    registrationDetailsUpdateRequired: mustUpdateRegistration,
    acceptNotPEP: true,
    contactDetails: { email1: details.email, phone1: details.phone, phone2, address: details.address },
    kycInfo: { title: '', nationality: 'US', ...other, dob, firstName, surname, ssnLast4Digits },
    ...Object.fromEntries(Object.entries(limitKeys).map(([name, key]) => [name, running(key)])),
  }
}
