import type { RegistrationOutcome } from '@/net/replies/registration'
import type { Entitlement } from './bonuses'
import type { LimitHistoryEntry, SelfLimit } from './limits'
import type { Movement } from './money'
import type { PushLog } from './PushLog'

export const fundTypes = [
  'CASH',
  'BONUS',
  'BONUS_WINNINGS',
  'BONUS_DEPOSIT',
  'GAMES_BONUS',
  'GAMES_BONUS_DEPOSIT',
  'GAMES_BONUS_WINNINGS',
  'REWARD',
  'FREEBET',
] as const

export type FundType = (typeof fundTypes)[number]

export interface Message {
  id: number
  subject: string
  message: string
  read: boolean
  timeStamp: number
}

export interface RegistrationState {
  registrationStatus: string
  registrationStep: string
  kycDecision: string
  lastKycDecision: string
  documentVerifyUrl: string
  registrationOfferCode: string
  emailConfirmationStatus: string
  madeFirstDeposit: boolean
}

export interface DisplayPreferences {
  language: string
  oddsFormat: string
  timezone?: string
  showBalance: boolean
  acceptAllOddsChange: boolean
}

export interface Details {
  firstName: string
  surname: string
  email: string
  phone: string
  address: { line1: string; line2: string; city: string; state: string; postcode: string; countryCode2: string }
  dob: string
  ssnLast4Digits: string
  /** The rest of the registration record, which the server only stores. */
  other?: Partial<Record<string, string>>
}

export interface Account {
  id: number
  username: string
  password: string
  /** The one before the last change. */
  oldPassword?: string
  details: Details
  status: 'ACTIVE' | 'SUSPENDED' | 'EXCLUDED' | 'CLOSED'
  /** Consecutive wrong passwords; the fifth blocks the account. */
  wrongPasswords: number
  /**
   * In a row, by what is guessed at. The fifth ends the asking. Anybody can claim a forgotten password, so those count
   * apart and only until the next login: they must not lock the owner out.
   */
  wrongGuesses: { forgotten: number; answers: number; codes: number }
  /** In whole cents. */
  wallets: Partial<Record<FundType, number>>
  activeFundsType: FundType
  withdrawable: number
  reserve: number
  movements: Movement[]
  registration: RegistrationState
  registeredAt: number
  /** The registration's reply, until the first login: a browser may send the registration again. */
  signUpReply?: RegistrationOutcome | undefined
  mustUpdateRegistration: boolean
  mustReviewDetails: boolean
  mustWatchVideo: boolean
  termsAccepted: boolean
  paymentTermsAccepted: boolean | undefined
  conditions: Record<string, boolean>
  preferences: DisplayPreferences
  twoFactor: { enabled: boolean; registered: boolean }
  strongAuthentication: boolean
  questions: { question: string; answer: string }[]
  selfLimits: SelfLimit[]
  /** Oldest first. */
  limitHistory?: LimitHistoryEntry[]
  /** ["TEL"]: the customer agreed to share the time-out or exclusion with the state's other licensees. */
  exclusionConfirmations?: string[]
  timeoutUntil: number | undefined
  /** The time-out was set to block login as well. */
  timeoutClosesLogin: boolean
  dailySessionUsed: boolean
  weeklyActivity: string | undefined
  oldPlatformPassword: boolean
  lifetimeLimitExceeded: boolean
  documents: 'GOOD' | 'MISSING' | 'EXPIRED' | 'PENDING'
  /** The ids of the documents that the customer has uploaded. */
  uploads: number[]
  lastLoginTime: number
  profile: string | undefined
  openBets: number
  entitlements: Entitlement[]
  messages: Message[]
  devices: Set<string>
  pushes: PushLog
}

export const dollars = (cents: number) => cents / 100

/** The balance in its reply format. */
export function balanceOf(account: Account) {
  return {
    wallets: fundTypes.flatMap((fundType) => {
      const cents = account.wallets[fundType]
      return cents === undefined ? [] : [{ fundType, balance: dollars(cents), creditLimit: 0 }]
    }),
    currency: 'USD',
    activeFundsType: account.activeFundsType,
    withdrawal: dollars(account.withdrawable),
    reserve: dollars(account.reserve),
    amount: dollars(account.wallets.CASH ?? 0),
  }
}
