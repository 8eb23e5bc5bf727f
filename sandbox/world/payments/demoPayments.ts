/*
 * Fills four demo accounts with saved payment methods, and gives two of them a withdrawal under
 * review as well. The methods go straight to `SavedMethods.add`, which neither looks for
 * duplicates nor sends a push, so a second run would add them all again.
 */
import type { Account } from '@sandbox/world/accounts/Account'
import type { Accounts } from '@sandbox/world/accounts/Accounts'
import { note } from '@sandbox/world/accounts/money'
import { withdrawalMethods } from './methods'
import type { Withdrawal } from './model'
import type { Payments } from './Payments'
import { displayNameOf } from './SavedMethods'
import { ledgerRowOf } from './Withdrawals'

/**
 * Amounts are in cents, so 90,000 is $900. The hidden and the blocked card are stored too, but
 * `usable` leaves them out.
 */
const cards = [
  { type: 'CARD', displayName: '411111******1111', defaultForDeposits: true, deposited: 90_000, withdrawn: 10_000 },
  { type: 'PUSH_DEBIT', displayName: '400005******5556', deposited: 45_000, withdrawn: 5_000 },
  { type: 'CREDIT', displayName: '555555******4444', deposited: 20_000 },
  // Never used for a deposit, so a withdrawal to it is refused.
  { type: 'CREDIT', displayName: '510510******5100' },
  { type: 'CARD', displayName: '401288******1881', hidden: true, deposited: 2_500 },
  { type: 'CARD', displayName: '422222******2220', blocked: true, deposited: 5_000 },
]
const otherTypes = ['PAYPAL', 'PAYPAL_PUSH', 'VENMO', 'VENMO_PUSH', 'ATM_CASH', 'VIPPREFERRED', 'SKRILL', 'PAYNEARME']

export function giveDemoPayments(accounts: Accounts, payments: Payments, now: number) {
  for (const account of accounts.all) {
    if (!['alex', 'layouts', 'heavy', 'bonus'].includes(account.username)) continue
    for (const card of cards) payments.saved.add(account, card)
    for (const type of otherTypes)
      payments.saved.add(account, { type, displayName: displayNameOf(account, type), deposited: 5_000 })
    if (['alex', 'layouts'].includes(account.username)) givePendingWithdrawal(account, payments, now)
  }
}

/** It has no due time, so that it can always be cancelled. The demo balances already exclude it. */
function givePendingWithdrawal(account: Account, payments: Payments, now: number) {
  const cents = 7_500
  const method = withdrawalMethods[0]!
  const withdrawal = payments.book.add<Withdrawal>({
    purpose: 'withdrawal',
    account,
    cents,
    method,
    gateway: method.gateway,
    status: 'PENDING',
    awaitsDetermination: false,
    requestId: '',
  })
  // Assigned afterwards because `add` sets the state to `open` and the time to now. The row below
  // then takes the same time, three hours back.
  Object.assign(withdrawal, { state: 'pending', createdAt: now - 3 * 60 * 60_000 })
  note(account, {
    ...ledgerRowOf(withdrawal, withdrawal.createdAt),
    cents: -cents,
    withdrawable: -cents,
    reserve: cents,
  })
  // Matches the 7,500 cents that a later refund or payout takes out of the reserve again.
  account.reserve += cents
}
