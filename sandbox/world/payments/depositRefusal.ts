import type { Account } from '@sandbox/world/accounts/Account'
import { exceededDepositLimit } from '@sandbox/world/accounts/limitChecks'
import { isTimedOut } from '@sandbox/world/accounts/limits'

export type Refused = readonly [errType: string, details: string]

/**
 * Why the account may not deposit this much now, besides the deposits that are on their way. Asked at the request, and
 * again when the customer pays.
 */
export function depositRefusal(
  account: Account,
  cents: number,
  now: number,
  awaited: readonly { cents: number }[] = [],
): Refused | undefined {
  if (isTimedOut(account, now) || account.status !== 'ACTIVE')
    return ['error.funds.timeout', 'You are taking a time-out and cannot deposit.']
  if (account.registration.registrationStatus !== 'COMPLETED')
    return ['error.funds.account.unverified', 'Please verify your account first.']
  if (account.lifetimeLimitExceeded)
    return ['error.funds.lifetime.deposit.limit.exceeded', 'You have reached the lifetime deposit limit.']
  const limit = exceededDepositLimit(account, cents, now, awaited)
  return limit ? ['error.funds.deposit.limit', `This deposit is above your ${limit}.`] : undefined
}
