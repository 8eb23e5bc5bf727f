/*
 * Finds the label under which a transaction is listed. The type selects a text name, directly or
 * through a function that looks at the row; the translation of that name then has its gaps tidied,
 * and a withdrawal gets its brand appended. The store's search matches against this same label.
 */
import { Globals } from '@/base/Globals'
import { capitalised } from '@/ui/format/texts'
import type { TransactionRecord } from './processTransactions'

/** What follows "transactions.type." in a text's key. */
type TextName = string

/**
 * Any fundsType other than CASH, a missing one included, takes the bonus name.
 */
const inCash = (cash: TextName, bonus: TextName) => (row: TransactionRecord) =>
  row.fundsType === 'CASH' ? cash : bonus

/**
 * The order decides: "Freebet" in the description wins over a gameId, and a gameId over "Cashout".
 * Both words are matched with their case.
 */
function settlementText({ description, gameId }: TransactionRecord): TextName {
  if (description.includes('Freebet')) return 'freebet_winnings'
  if (gameId) return 'game_winnings'
  return description.includes('Cashout') ? 'cashout' : 'winnings'
}

const texts = new Map<string, TextName | ((row: TransactionRecord) => TextName)>(
  Object.entries({
    STAKE: ({ gameId }: TransactionRecord) => (gameId ? 'game_stake' : 'stake'),
    SETTLEMENT: settlementText,
    FREEBET_STAKE: 'freebet_stake',
    WINNINGS_BONUS: 'bonus_winnings',
    ODDS_BOOST_BONUS_WINNINGS: 'odds_boost',
    REFUND_TAX_ON_WINNINGS: 'tax_refund',
    CHIPS_BUY: 'chips_bought',
    CHIPS_SELL: 'chips_sold',
    DEPOSIT: 'deposit',
    BONUS_DEPOSIT: 'deposit',
    FREEBET_AWARDED: 'freebet_awarded',
    DEPOSIT_BONUS: 'deposit_bonus',
    RELEASE_BONUS: 'bonus_released',
    WITHDRAWAL_CANCELLED: 'withdrawal_cancelled',
    WITHDRAWAL_FAILURE: 'withdrawal_cancelled',
    WITHDRAWAL_REJECTED: 'withdrawal_cancelled',
    WITHDRAWAL_SUBMITTED: 'withdrawal_completed',
    WITHDRAWAL_COMPLETED: 'withdrawal_completed',
    BONUS_CANCELLED: inCash('bonus_given_up', 'bonus_cancelled'),
    BONUS_EXECUTED: inCash('bonus_unblocked', 'bonus_executed'),
    BONUS_EXPIRY: inCash('bonus_money_unblocked', 'bonus_expired'),
    GOODWILL: 'goodwill',
  }),
)

/** "Stake: Gulls @ Miners", "Withdrawal pending: VISA". A type without a text of its own shows as words. */
export function transactionTypeText(row: TransactionRecord): string {
  const { type, description, additionalInfo: info } = row
  const entry = texts.get(type)
  const name = typeof entry === 'function' ? entry(row) : entry
  // WITHDRAWAL_PENDING has no entry above, so it shows as these words: "Withdrawal pending".
  const words = capitalised(type.toLowerCase().replaceAll('_', ' '))
  const params = { description, event: info.event, code: info.bonusCode || info.paymentBrand }
  const text = name ? Globals.translate(`transactions.type.${name}`, words, params) : words
  // A missing event or code would leave a gap or a dangling colon.
  const tidy = text.replaceAll(/ +(?=[ :])/g, '').replace(/(:| -)? $/, '')
  // A type spelled WITHDRAWL does not contain WITHDRAWAL and gets no brand here.
  return type.includes('WITHDRAWAL') && info.withdrawalBrand ? `${tidy}: ${info.withdrawalBrand}` : tidy
}
