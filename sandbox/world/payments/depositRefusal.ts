import type { Account } from '@sandbox/world/accounts/Account'

const day = 24 * 60 * 60_000

const periods = [
  { name: 'daily', days: 1, sum: 'DAILY_DEPOSIT_LIMIT', count: 'DAILY_DEPOSIT_COUNT_LIMIT' },
  { name: 'weekly', days: 7, sum: 'WEEKLY_DEPOSIT_LIMIT', count: 'WEEKLY_DEPOSIT_COUNT_LIMIT' },
  { name: 'monthly', days: 30, sum: 'MONTHLY_DEPOSIT', count: 'MONTHLY_DEPOSIT_COUNT_LIMIT' },
]

export type Refused = readonly [errType: string, details: string]

/** Why the account may not deposit this much now. Asked at the request, and again when the customer pays. */
export function depositRefusal(account: Account, cents: number, now: number): Refused | undefined {
  if ((account.timeoutUntil ?? 0) > now || account.status !== 'ACTIVE')
    return ['error.funds.timeout', 'You are taking a time-out and cannot deposit.']
  if (account.registration.registrationStatus !== 'COMPLETED')
    return ['error.funds.account.unverified', 'Please verify your account first.']
  if (account.lifetimeLimitExceeded)
    return ['error.funds.lifetime.deposit.limit.exceeded', 'You have reached the lifetime deposit limit.']
  const limit = exceededLimit(account, cents, now)
  return limit ? ['error.funds.deposit.limit', `This deposit is above your ${limit}.`] : undefined
}

function exceededLimit(account: Account, cents: number, now: number): string | undefined {
  const limitOf = (wanted: string) =>
    Number(account.selfLimits.find(({ key, effectiveFrom }) => key === wanted && !effectiveFrom)?.value) || Infinity
  if (cents > limitOf('TRANSACTION_DEPOSIT_LIMIT') * 100) return 'limit for a single deposit'
  for (const { name, days, sum, count } of periods) {
    const earlier = account.movements.filter(({ type, at }) => type === 'DEPOSIT' && at > now - days * day)
    if (earlier.reduce((total, deposit) => total + deposit.cents, cents) > limitOf(sum) * 100)
      return `${name} deposit limit`
    if (earlier.length >= limitOf(count)) return `${name} number of deposits`
  }
  return undefined
}
