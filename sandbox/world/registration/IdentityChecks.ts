import type { Account } from '@sandbox/world/accounts/Account'
import { randomToken } from '@sandbox/world/accounts/digest'

export type Verdict = 'pass' | 'fail' | 'review'

/** The last four SSN digits choose what an identity check finds. */
const findings = {
  2222: 'document',
  3333: 'questionnaire',
  4444: 'exposedPerson',
  5555: 'documentScan',
  6666: 'softReject',
  7777: 'invalid',
  9999: 'badMatch',
} as const

type Finding = (typeof findings)[keyof typeof findings] | 'verified'

export const findingOf = (digits = ''): Finding => (findings as Partial<Record<string, Finding>>)[digits] ?? 'verified'

const decisions = {
  pass: { registrationStatus: 'COMPLETED', kycDecision: 'kycVerificationSuccess', lastKycDecision: 'VERIFIED' },
  fail: { registrationStatus: 'UNVERIFIED', kycDecision: '', lastKycDecision: 'RESUBMIT' },
  review: { registrationStatus: 'UNVERIFIED', kycDecision: '', lastKycDecision: 'MANUAL_REVIEW' },
}

export function decide(account: Account, verdict: Verdict) {
  Object.assign(account.registration, decisions[verdict], { registrationStep: 'FINISHED', documentVerifyUrl: '' })
}

/** The first choice of each question is right. */
const questionSets = [
  [
    ['On which of these streets have you lived?', 'Harbor Street', 'Mill Lane', 'Orchard Road'],
    ['In which county is your current address?', 'Essex', 'Pulaski', 'Travis'],
    ['Which of these cars have you owned?', 'A blue sedan', 'A red pickup', 'A white van'],
  ],
  [
    ['In which year did you move to your current address?', '2019', '2011', '2004'],
    ['Which of these people do you know?', 'Dana Reed', 'Chris Vale', 'Robin Ames'],
  ],
].map((set, round) => set.map(([text, ...choices], i) => ({ questionId: round * 10 + i + 1, text, choices })))

/** One visit to a provider's page. The page is opened with the token; the app comes back with the request id. */
export interface PageCheck {
  account: Account
  token: string
  requestId: string
  verdict?: Verdict
}

/** The identity providers' own records. Only these decide: a return link just makes the server look here. */
export class IdentityChecks {
  /** How long the document scan takes to answer, in real milliseconds. */
  scanDelay = 5000
  readonly #pages = new Map<Account, PageCheck>()
  readonly #questionnaires = new Map<Account, { id: string; round: number }>()

  /** Replaces the account's earlier check. */
  openPage(account: Account): PageCheck {
    const check = { account, token: randomToken(), requestId: randomToken() }
    this.#pages.set(account, check)
    return check
  }

  pageOf = (account: Account) => this.#pages.get(account)

  /** A page can be answered once. */
  unansweredPage = (token: string) => [...this.#pages.values()].find((check) => check.token === token && !check.verdict)

  ask(account: Account, round = 0) {
    const id = randomToken()
    this.#questionnaires.set(account, { id, round })
    return { id, questions: questionSets[round] }
  }

  /** After a wrong answer the result is the next round, while there is one. Undefined for an id that isn't open. */
  answer(
    account: Account,
    id: string,
    choiceOf: (questionId: number) => unknown,
  ): 'pass' | 'fail' | number | undefined {
    const open = this.#questionnaires.get(account)
    if (open?.id !== id) return undefined
    this.#questionnaires.delete(account)
    if (questionSets[open.round]!.every(({ questionId, choices }) => choiceOf(questionId) === choices[0])) return 'pass'
    return open.round + 1 < questionSets.length ? open.round + 1 : 'fail'
  }
}
