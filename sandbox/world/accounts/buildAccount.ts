import type { Random } from '@sandbox/world/Random'
import { surnames } from '@sandbox/world/sports/names'
import type { Account, Details } from './Account'
import type { AccountRow } from './accountRows'
import { entitlementsOf, offersWith } from './bonuses'
import { demoLimitHistory } from './limitChanges'
import { PushLog } from './PushLog'

const minute = 60_000
const day = 24 * 60 * minute

const messageTexts = [
  ['Welcome to Velmora', 'Good to have you here. Your account is ready.', true],
  ['Your weekly summary', 'You placed 12 bets last week.', true],
  ['Pro Football is back', 'The new season begins this weekend.', true],
  ['Withdrawal paid', 'Your withdrawal of $100.00 is on its way.', true],
  ['A free bet for you', 'We added a $15 free bet to your account.', false],
  ['New terms', 'Please read our new terms for parlays.', false],
] as const

/** A demo account as its row describes it. What the row leaves out has the values of an ordinary customer. */
export function buildAccount(
  row: AccountRow,
  id: number,
  digests: { password: string; answer: string },
  now: number,
  random: Random,
): Account {
  const { username } = row
  const details: Details = {
    firstName: username.slice(0, 1).toUpperCase() + username.slice(1),
    surname: random.pick(surnames),
    email: `${username}@example.test`,
    phone: `+1201555${String(id).slice(-4).padStart(4, '0')}`,
    address: {
      line1: String(random.whole(1, 200)),
      line2: 'Harbor Street',
      city: 'Newark',
      state: 'NJ',
      postcode: '07102',
      countryCode2: 'US',
    },
    dob: `${random.whole(1965, 1998)}-0${random.whole(1, 9)}-1${random.whole(0, 9)}`,
    ssnLast4Digits: '1234',
    ...row.details,
  }
  const account: Account = {
    id,
    username,
    password: digests.password,
    details,
    status: 'ACTIVE',
    wrongPasswords: 0,
    wrongGuesses: { forgotten: 0, answers: 0, codes: 0 },
    wallets: { CASH: 20_000 },
    activeFundsType: 'CASH',
    withdrawable: 20_000,
    reserve: 0,
    movements: [],
    registration: {
      registrationStatus: 'COMPLETED',
      registrationStep: 'FINISHED',
      kycDecision: 'kycVerificationSuccess',
      lastKycDecision: 'VERIFIED',
      documentVerifyUrl: '',
      registrationOfferCode: '',
      emailConfirmationStatus: 'EMAIL_CONFIRMED',
      madeFirstDeposit: true,
      ...row.registration,
    },
    registeredAt: now - 200 * day,
    mustUpdateRegistration: false,
    mustReviewDetails: false,
    mustWatchVideo: false,
    termsAccepted: true,
    paymentTermsAccepted: undefined,
    conditions: {
      offersEmail: true,
      offersPhone: false,
      offersSms: true,
      offerPromotion: true,
      loginAttemptNotification: false,
      offersSnailMail: false,
      infoSms: true,
      infoNewsletter: true,
    },
    preferences: { language: 'en-us', oddsFormat: 'MONEYLINE', showBalance: true, acceptAllOddsChange: false },
    twoFactor: { enabled: false, registered: false },
    strongAuthentication: false,
    questions: row.with?.strongAuthentication
      ? [
          { question: 'What is your favorite color?', answer: digests.answer },
          { question: 'What color was your first car?', answer: digests.answer },
        ]
      : [],
    selfLimits: [
      ...(row.limits ?? []).map(([key, value]) => ({ key, value, lastModified: now - 3 * day })),
      ...(row.risingLimits ?? []).map(([key, value]) => ({ key, value, effectiveFrom: now + day / 2 })),
    ],
    limitHistory: demoLimitHistory(row, now),
    timeoutUntil: row.timeoutDays && now + row.timeoutDays * day,
    timeoutClosesLogin: false,
    dailySessionUsed: false,
    weeklyActivity: undefined,
    oldPlatformPassword: false,
    lifetimeLimitExceeded: false,
    documents: 'GOOD',
    uploads: [],
    lastLoginTime: now - day - random.whole(0, 600) * minute,
    profile: undefined,
    openBets: 0,
    entitlements: entitlementsOf(
      id,
      offersWith(row.entitlements ?? [], row.registration?.madeFirstDeposit === false),
      now,
    ),
    messages: row.messages
      ? messageTexts.map(([subject, message, read], i) => ({
          id: id * 100 + i + 1,
          subject,
          message,
          read,
          timeStamp: now - (messageTexts.length - i) * 2 * day,
        }))
      : [],
    devices: new Set(),
    pushes: new PushLog(),
    ...structuredClone(row.with),
  }
  return account
}
