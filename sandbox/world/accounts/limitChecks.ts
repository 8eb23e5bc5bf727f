import type { Account } from './Account'
import { day, isTimedOut, keyOf, limitOf, periods, type Period } from './limits'
import { totalCents, type Movement } from './money'

// Usage is read from the ledger, so sports and casino count towards the same limits. Amounts are in cents.

const centsOf = (account: Account, key: string) => Math.round(limitOf(account, key) * 100)

const since = ({ movements }: Account, days: number, now: number, counts: (movement: Movement) => boolean) =>
  movements.filter((movement) => movement.at > now - days * day && counts(movement))

const isDeposit = ({ type }: Movement) => type === 'DEPOSIT'
const isStake = ({ type }: Movement) => type === 'STAKE'
/** Stakes, and whatever they returned. */
const isPlay = (movement: Movement) =>
  movement.fundType !== 'FREEBET' &&
  (isStake(movement) || Boolean(movement.betId) || movement.info?.applicationType === 'CASINO')

/** Whether `cents` more fit under the limit, given what left the wallet in its window. */
function fits(account: Account, key: string, cents: number, spent: () => readonly Movement[]): boolean {
  const limit = centsOf(account, key)
  return limit === Infinity || cents - totalCents(spent()) <= limit
}

export function keepsStakeLimits(
  account: Account,
  cents: number,
  product: 'SPORT' | 'CASINO' | 'LIVE_CASINO',
  now: number,
): boolean {
  const timeframe = limitOf(account, 'MAX_STAKE_LIMIT_TIMEFRAME_DAYS')
  const windows = [
    ...periods.map(([period, days]) => [keyOf(period, 'STAKE'), days] as const),
    ['MAX_STAKE_AMOUNT', Number.isFinite(timeframe) ? timeframe : 1] as const,
  ]
  return (
    cents <= centsOf(account, `TRANSACTION_${product}_BET_AMOUNT_LIMIT`) &&
    windows.every(([key, days]) => fits(account, key, cents, () => since(account, days, now, isStake)))
  )
}

/** A stake counts as a loss until it is returned. */
export const keepsLossLimits = (account: Account, cents: number, now: number): boolean =>
  periods.every(([period, days]) =>
    fits(account, keyOf(period, 'LOSS'), cents, () => since(account, days, now, isPlay)),
  )

/** Why a casino round must not be played, as the code of a refusal. Pass 0 cents for a game's launch. */
export function casinoStakeRefusal(account: Account, cents: number, { isLive = false }, now: number) {
  if (isTimedOut(account, now)) return 'SELF_LIMIT_TIMEOUT'
  if (account.lifetimeLimitExceeded) return 'LIFETIME_DEPOSIT_LIMIT_EXCEEDED'
  if (!keepsStakeLimits(account, cents, isLive ? 'LIVE_CASINO' : 'CASINO', now)) return 'SELF_STAKE_LIMIT'
  return keepsLossLimits(account, cents, now) ? undefined : 'SELF_LOSS_LIMIT'
}

/** A deposit that is on its way. It counts already, or several at once would pass the limit. */
type Awaited = Pick<Movement, 'cents'>

/** What may still be deposited in the period; infinite without a limit. */
export function remainingDeposit(account: Account, period: Period, now: number, awaited: readonly Awaited[]): number {
  const [, days] = periods.find(([name]) => name === period)!
  const deposited = totalCents([...since(account, days, now, isDeposit), ...awaited])
  return Math.max(0, centsOf(account, keyOf(period, 'DEPOSIT')) - deposited)
}

/** The name of the self limit that this deposit would exceed. */
export function exceededDepositLimit(
  account: Account,
  cents: number,
  now: number,
  awaited: readonly Awaited[],
): string | undefined {
  if (cents > centsOf(account, 'TRANSACTION_DEPOSIT_LIMIT')) return 'limit for a single deposit'
  for (const [period, days] of periods) {
    if (cents > remainingDeposit(account, period, now, awaited)) return `${period.toLowerCase()} deposit limit`
    if (
      since(account, days, now, isDeposit).length + awaited.length >=
      limitOf(account, keyOf(period, 'DEPOSIT_COUNT'))
    )
      return `${period.toLowerCase()} number of deposits`
  }
  return undefined
}
