import { randomInt } from 'node:crypto'
import type { Clock } from '@sandbox/world/Clock'
import type { Outbox } from '@sandbox/world/Outbox'
import { Random } from '@sandbox/world/Random'
import { balanceOf, dollars, type Account } from './Account'
import { accountRows, demoPassword, type AccountRow } from './accountRows'
import { buildAccount } from './buildAccount'
import { digest, randomToken } from './digest'
import { applyDueLimits, limitOf } from './limits'
import type { EndReason, Session } from './Session'

const minute = 60_000
const sessionIdleLimit = 30 * minute
const codeLifetime = 5 * minute
const codesAnHour = 5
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
  /** Those of the last hour. Only the newest is valid, until it is used. */
  readonly #codes = new Map<Account, { code: string; sentAt: number; isUsed?: boolean }[]>()
  readonly #links = new Map<string, Ticket>()
  readonly #usedLinks = new Set<string>()

  constructor(seed: number, clock: Clock, outbox: Outbox) {
    this.#clock = clock
    this.#outbox = outbox
    const random = new Random(seed)
    // One shared hash: all demo accounts have the same password, and hashing is slow by design.
    const password = digest(demoPassword)
    const answer = digest('blue')
    this.all = accountRows.map((row, i) => buildAccount(row, 1001 + i, { password, answer }, clock.now(), random))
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
    const account = buildAccount(row, id, { password: digest(password), answer: '' }, now, new Random(id))
    account.registeredAt = account.lastLoginTime = now
    for (const name of Object.keys(account.conditions)) if (name.startsWith('offer')) account.conditions[name] = false
    this.all.push(account)
    return account
  }

  // Sessions

  get sessions(): readonly Session[] {
    return [...new Set(this.#sessions.values())]
  }

  open(account: Account, code = ''): Session {
    const now = this.#clock.now()
    const session: Session = {
      token: randomToken(),
      renewedToken: undefined,
      account,
      code,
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
    account.signUpReply = undefined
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
    session.code = ''
    if (token === session.renewedToken) {
      this.#sessions.delete(session.token)
      session.token = token
      session.renewedToken = undefined
    }
    return session
  }

  /** Returns the same token until it is used, so that two tabs of a browser that ask at once get one. */
  renew(session: Session): string {
    session.renewedToken ??= randomToken()
    this.#sessions.set(session.renewedToken, session)
    return session.renewedToken
  }

  end(session: Session, reason: EndReason) {
    for (const token of [session.token, session.renewedToken])
      if (token) {
        this.#sessions.delete(token)
        this.#ended.set(token, reason)
      }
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

  /** Sends a one-time code of seven digits, unless the account has been sent too many: anybody may be asking. */
  sendCode(account: Account, by: 'message' | 'call'): boolean {
    const now = this.#clock.now()
    const recent = (this.#codes.get(account) ?? []).filter(({ sentAt }) => sentAt > now - 60 * minute)
    if (recent.length >= codesAnHour) return false
    const code = String(randomInt(10_000_000)).padStart(7, '0')
    this.#codes.set(account, [...recent, { code, sentAt: now }])
    this.#send(account, 'TEXT', by === 'call' ? 'Call with your code' : 'Your code', `Your code is ${code}.`, { code })
    return true
  }

  /** A code is valid for one login. */
  useCode(account: Account, code: string) {
    const newest = this.#codes.get(account)?.at(-1)
    if (!newest || newest.isUsed || newest.code !== code || newest.sentAt + codeLifetime < this.#clock.now())
      return false
    newest.isUsed = true
    return true
  }

  /** The session of the login with this code, while nobody has used it: a browser may have sent that login again. */
  sessionByCode(account: Account, code: string) {
    const since = this.#clock.now() - codeLifetime
    return this.sessions.find((each) => each.account === account && each.code === code && each.startedAt > since)
  }

  sendLink(account: Account, path: LinkPath, site: string) {
    const token = randomToken()
    this.#links.set(`${path}:${token}`, { account, until: this.#clock.now() + linkLifetime })
    const link = `${site}/${path}?token=${token}`
    const subject = path === 'reset-password' ? 'Reset your password' : 'Confirm your e-mail address'
    this.#send(account, 'MAIL', subject, `${subject}: ${link}`, { link })
  }

  /** Whether this link has done its work. People open one twice, and browsers send a form again. */
  hasWorked = (path: LinkPath, token: string) => this.#usedLinks.has(`${path}:${token}`)

  /** The link's owner; `spend` invalidates all that the owner was sent for the same purpose. */
  accountOfLink(path: LinkPath, token: string, spend: boolean): Account | undefined {
    const ticket = this.#links.get(`${path}:${token}`)
    if (!ticket || ticket.until < this.#clock.now()) return undefined
    if (spend) {
      for (const [key, { account }] of this.#links)
        if (account === ticket.account && key.startsWith(path)) this.#links.delete(key)
      this.#usedLinks.add(`${path}:${token}`)
    }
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
