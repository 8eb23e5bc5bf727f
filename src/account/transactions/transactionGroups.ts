export const transactionGroupTypes = {
  ALL: 'all',
  DEPOSIT: 'deposit',
  WITHDRAWAL: 'withdrawal',
  BETS: 'bets',
  CHIP: 'chip',
  BONUS: 'bonus',
  REFUND: 'refund',
  CASINO: 'casino',
  COMMISSION: 'commission',
} as const

export type TransactionGroup = (typeof transactionGroupTypes)[keyof typeof transactionGroupTypes]

/** The tab that shows gaming sessions in place of transactions. */
export const sessionHistory = 'sessionhistory'

export const excludedTransactionTypes = 'WITHDRAWAL_SUBMITTED,RECONCILIATION'

/** The types that the newer history service is asked for. "WITHDRAWL" is a type of its own. */
export const TRANSACTION_FILTERS: Readonly<Record<string, string | undefined>> = {
  CASINO: 'STAKE,SETTLEMENT,UNSETTLEMENT,WINNINGS_BONUS,REFUND_TAX_ON_WINNINGS,REFUND',
  WITHDRAWAL:
    'WITHDRAWL,WITHDRAWAL_CANCELLED,WITHDRAWAL_PENDING,WITHDRAWAL_COMPLETED,WITHDRAWAL_FAILURE,WITHDRAWAL_APPROVAL_REQUIRED,WITHDRAWAL_APPROVED,WITHDRAWAL_REJECTED,FINANCE_CORRECTION_WITHDRAWAL,INTERNATIONAL_WITHDRAWAL,INTERNATIONAL_WITHDRAWAL_FEE',
  DEPOSIT:
    'DEPOSIT_PENDING,DEPOSIT,DEPOSIT_RESERVE,DEPOSIT_EXPIRED,DEPOSIT_FAILED,DEPOSIT_FEE,BONUS_DEPOSIT,PAYMENT_FEE,FINANCE_CORRECTION_DEPOSIT,EXCHANGE_SETTLE,PLACE_ORDER,GOODWILL',
  BONUS:
    'DEPOSIT_BONUS,BONUS,BONUS_EXPIRY,BONUS_CANCELLED,BONUS_EXECUTED,RELEASE_BONUS,GOODWILL,BONUS_MARKETING,FREEBET_STAKE,FREEBET_AWARDED,CREDIT_CORRECTION,ODDS_BOOST_BONUS_WINNINGS',
}

/** A type that is not listed has no group, and no tab shows it. */
const typesByGroup: readonly (readonly [TransactionGroup, string])[] = [
  ['commission', 'SELL_COMMISSION BUY_COMMISSION'],
  ['bets', 'STAKE SETTLEMENT UNSETTLEMENT REFUND_TAX_ON_WINNINGS WINNINGS_BONUS REFUND'],
  ['deposit', 'DEPOSIT DEPOSIT_FAILED DEPOSIT_FEE DEPOSIT_EXPIRED BONUS_DEPOSIT PAYMENT_FEE GOODWILL'],
  ['deposit', 'FINANCE_CORRECTION_DEPOSIT'],
  ['withdrawal', 'WITHDRAWL WITHDRAWAL_CANCELLED WITHDRAWAL_PENDING WITHDRAWAL_COMPLETED WITHDRAWAL_FAILURE'],
  ['withdrawal', 'WITHDRAWAL_APPROVED WITHDRAWAL_REJECTED FINANCE_CORRECTION_WITHDRAWAL'],
  ['withdrawal', 'INTERNATIONAL_WITHDRAWAL INTERNATIONAL_WITHDRAWAL_FEE'],
  ['chip', 'CHIPS_SELL CHIPS_BUY'],
  ['bonus', 'DEPOSIT_BONUS BONUS BONUS_EXPIRY BONUS_CANCELLED BONUS_EXECUTED RELEASE_BONUS BONUS_MARKETING'],
  ['bonus', 'FREEBET_STAKE FREEBET_AWARDED FREEBET_EXPIRED CREDIT_CORRECTION ODDS_BOOST_BONUS_WINNINGS'],
  ['refund', 'CHARGEBACK AFFILIATE_PROGRAM CORRECTION'],
]

const groups = new Map(typesByGroup.flatMap(([group, types]) => types.split(' ').map((type) => [type, group] as const)))

/** Deposits that stay pending for long. Others settle within seconds and would only flicker through the list. */
const slowDeposit = /OfflineDeposit|MuchBetter|paramountDeposit|PaypereDeposit|IlixiumDeposit/

export function groupOf(type: string, description: string, paymentMethod = '', rgsId?: unknown): TransactionGroup | '' {
  if (type === 'DEPOSIT_PENDING')
    return slowDeposit.test(description) || paymentMethod.includes('PAYSAFECASH') ? 'deposit' : ''
  const group = groups.get(type) ?? ''
  return group === 'bets' && rgsId && type !== 'REFUND' ? 'casino' : group
}
