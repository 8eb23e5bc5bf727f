import { randomInt } from 'node:crypto'
import type { Clock } from '@sandbox/world/Clock'
import type { Outbox } from '@sandbox/world/Outbox'
import { Random } from '@sandbox/world/Random'
import { surnames } from '@sandbox/world/sports/names'
import { balanceOf, dollars, type Account, type Details } from './Account'
import { accountRows, demoPassword, type AccountRow } from './accountRows'
import { entitlementsOf } from './bonuses'
import { digest, randomToken } from './digest'
import { demoLimitHistory } from './limitChanges'
import { applyDueLimits, limitOf } from './limits'
import { PushLog } from './PushLog'
import type { EndReason, Session } from './Session'

const minute = 60_000
const day = 24 * 60 * minute
const sessionIdleLimit = 30 * minute
const codeLifetime = 5 * minute
const linkLifetime = 60 * minute

type LinkPath = 'reset-password' | 'confirm-email'

interface Ticket {
  account: Account
  until: number
}

export class Accounts {
  readonly all: Account[]
  readonly #clock: Clock
  readonly #outbox: Outbox
  readonly #sessions = new Map<string, Session>()
  readonly #ended = new Map<string, EndReason>()
  readonly #codes = new Map<Account, Ticket & { code: string }>()
  readonly #links = new Map<string, Ticket>()

  constructor(seed: number, clock: Clock, outbox: Outbox) {
    this.#clock = clock
    this.#outbox = outbox
    const random = new Random(seed)
    // One shared hash: all demo accounts have the same password, and hashing is slow by design.
    const password = digest(demoPassword)
    const answer = digest('blue')
    this.all = accountRows.map((row, i) => build(row, 1001 + i, { password, answer }, clock.now(), random))
  }

  /** By username or email, case-insensitive. */
  find(name: string): Account | undefined {
    const wanted = name.trim().toLowerCase()
    return this.all.find(({ username, details }) => username === wanted || details.email.toLowerCase() === wanted)
  }

  /** An account at the first step of its registration: no details, money or consents yet. */
  create(username: string, password: string): Account {
    const now = this.#clock.now()
    const id = Math.max(...this.all.map((account) => account.id)) + 1
    const address = { line1: '', line2: '', city: '', state: '', postcode: '', countryCode2: 'US' }
    const row: AccountRow = {
      username: username.toLowerCase(),
      shows: '',
      details: { firstName: '', surname: '', email: '', phone: '', dob: '', ssnLast4Digits: '', address },
      // The e-mail address counts as confirmed, so that the new customer can deposit at once.
      registration: {
        registrationStatus: 'NEW',
        registrationStep: '1',
        kycDecision: '',
        lastKycDecision: '',
        madeFirstDeposit: false,
      },
      with: { wallets: { CASH: 0 }, withdrawable: 0, termsAccepted: false },
    }
    const account = build(row, id, { password: digest(password), answer: '' }, now, new Random(id))
    account.registeredAt = account.lastLoginTime = now
    for (const name of Object.keys(account.conditions)) if (name.startsWith('offer')) account.conditions[name] = false
    this.all.push(account)
    return account
  }

  // Sessions

  get sessions(): readonly Session[] {
    return [...this.#sessions.values()]
  }

  open(account: Account): Session {
    const now = this.#clock.now()
    const session: Session = {
      token: randomToken(),
      account,
      startedAt: now,
      loginBefore: account.lastLoginTime,
      lastSeenAt: now,
      geoTokens: [randomToken()],
      approval: undefined,
      geoCheckWanted: false,
      usedNonces: new Set(),
      jwt: randomToken(),
    }
    account.lastLoginTime = now
    applyDueLimits(account, now)
    this.#sessions.set(session.token, session)
    return session
  }

  isLive = (session: Session) => this.#sessions.get(session.token) === session

  /** The token's session, if still valid. Each lookup extends it. */
  sessionOf(token: string): Session | undefined {
    const session = this.#sessions.get(token)
    if (!session) return undefined
    const now = this.#clock.now()
    if (now - session.lastSeenAt > sessionIdleLimit) return void this.end(session, 'EXPIRED')
    applyDueLimits(session.account, now)
    if (this.#limitReached(session, now)) return void this.end(session, 'LIMIT')
    session.lastSeenAt = now
    return session
  }

  end(session: Session, reason: EndReason) {
    this.#sessions.delete(session.token)
    this.#ended.set(session.token, reason)
  }

  endAll(account: Account, reason: EndReason, except?: Session) {
    for (const session of this.#sessions.values())
      if (session.account === account && session !== except) this.end(session, reason)
  }

  /** Why a token is no longer valid. */
  whyEnded = (token: string) => this.#ended.get(token)

  #limitReached(session: Session, now: number) {
    return now - session.startedAt > limitOf(session.account, 'DAILY_SESSION_LIMIT_MINUTES') * minute
  }

  // Codes and links

  /** Sends a one-time code of seven digits. */
  sendCode(account: Account, by: 'message' | 'call') {
    const code = String(randomInt(10_000_000)).padStart(7, '0')
    this.#codes.set(account, { account, code, until: this.#clock.now() + codeLifetime })
    this.#send(account, 'TEXT', by === 'call' ? 'Call with your code' : 'Your code', `Your code is ${code}.`, { code })
  }

  /** A code is valid for one login. */
  useCode(account: Account, code: string) {
    const ticket = this.#codes.get(account)
    if (!ticket || ticket.code !== code || ticket.until < this.#clock.now()) return false
    this.#codes.delete(account)
    return true
  }

  sendLink(account: Account, path: LinkPath, site: string) {
    const token = randomToken()
    this.#links.set(`${path}:${token}`, { account, until: this.#clock.now() + linkLifetime })
    const link = `${site}/${path}?token=${token}`
    const subject = path === 'reset-password' ? 'Reset your password' : 'Confirm your e-mail address'
    this.#send(account, 'MAIL', subject, `${subject}: ${link}`, { link })
  }

  /** The link's owner; `spend` invalidates all that the owner was sent for the same purpose. */
  accountOfLink(path: LinkPath, token: string, spend: boolean): Account | undefined {
    const ticket = this.#links.get(`${path}:${token}`)
    if (!ticket || ticket.until < this.#clock.now()) return undefined
    if (spend)
      for (const [key, { account }] of this.#links)
        if (account === ticket.account && key.startsWith(path)) this.#links.delete(key)
    return ticket.account
  }

  #send(
    account: Account,
    kind: 'MAIL' | 'TEXT',
    subject: string,
    text: string,
    more: { code?: string; link?: string },
  ) {
    const to = kind === 'MAIL' ? account.details.email : account.details.phone
    this.#outbox.send({ at: this.#clock.now(), to, username: account.username, kind, subject, text, ...more })
  }

  // Pushes

  balanceChanged(account: Account) {
    account.pushes.send(balancePush(account))
  }

  registrationChanged(account: Account) {
    account.pushes.send({ AccountRegistrationStatusUpdate: { status: account.registration.registrationStatus } })
  }

  logOff(account: Account, reason: string) {
    account.pushes.send({ LogoffAccountEvent: { reason } })
    this.endAll(account, reason === 'SUSPENDED' ? 'LOCKED' : 'LOGOUT')
  }
}

export const balancePush = (account: Account) => ({
  AccountBalanceUpdate: { amount: dollars(account.wallets.CASH ?? 0), currency: balanceOf(account).currency },
})

const messageTexts = [
  ['Welcome to Velmora', 'Good to have you here. Your account is ready.', true],
  ['Your weekly summary', 'You placed 12 bets last week.', true],
  ['Pro Football is back', 'The new season begins this weekend.', true],
  ['Withdrawal paid', 'Your withdrawal of $100.00 is on its way.', true],
  ['A free bet for you', 'We added a $15 free bet to your account.', false],
  ['New terms', 'Please read our new terms for parlays.', false],
] as const

function build(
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
    entitlements: entitlementsOf(id, row.entitlements ?? [], now),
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
