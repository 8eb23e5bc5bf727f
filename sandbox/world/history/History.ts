import type { Account } from '@sandbox/world/accounts/Account'
import type { Accounts } from '@sandbox/world/accounts/Accounts'
import type { GamingSession } from '@/net/replies/account'
import { seedLedger } from './demoLedger'
import { oldRecords, type OldKind } from './oldPlatform'
import { totalsOf } from './totals'

const hour = 60 * 60_000
const pastSessions = 12

/** The demo accounts that have a past, and how many transactions each has at least. */
const ledgerSizes = { alex: 0, layouts: 0, heavy: 5_000 }

/** What accounts did before the sandbox started: transactions, sessions and records of the old platform. */
export class History {
  readonly #accounts: Accounts
  readonly #seededAt: number
  readonly #withPast = new Set<Account>()

  constructor(accounts: Accounts, now: number) {
    this.#accounts = accounts
    this.#seededAt = now
    for (const [username, size] of Object.entries(ledgerSizes)) {
      const account = accounts.find(username)
      if (!account) continue
      seedLedger(account, now, size)
      this.#withPast.add(account)
    }
  }

  /** Running and seeded sessions that began in the period, newest first. Their amounts come from the ledger. */
  sessionsOf(account: Account, from: number, to: number): GamingSession[] {
    const running = this.#accounts.sessions.filter((session) => session.account === account)
    const past = Array.from({ length: this.#withPast.has(account) ? pastSessions : 0 }, (_, n) => {
      const startTime = this.#seededAt - (n + 1) * 17.5 * hour - hour
      return { startTime, endTime: startTime + 2 * hour }
    })
    const periods: { startTime: number; endTime?: number }[] = [
      ...running.map(({ startedAt }) => ({ startTime: startedAt })).toReversed(),
      ...past,
    ]
    return periods
      .filter(({ startTime }) => startTime >= from && startTime <= to)
      .map((period) => {
        const totals = totalsOf(account, period.startTime, period.endTime ?? Infinity)
        return {
          ...period,
          sessionId: period.startTime.toString(36).toUpperCase(),
          openingBalance: totals.opening,
          closingBalance: totals.closing,
          deposited: totals.deposited,
          withdrawn: totals.withdrawn,
          wagered: totals.all.amountPlayed,
          won: totals.all.amountWon,
        }
      })
  }

  oldRecordsOf = (account: Account, kind: OldKind, from: number, to: number) =>
    this.#withPast.has(account) ? oldRecords(kind, this.#seededAt, from, to) : []
}
