/*
 * Checks how raw account rows become the records of the history: which rows are dropped, how tax
 * is merged, how bet ids and groups are found, and what text a row gets. Most cases go through the
 * processed helper, which adds a partner row and returns the row under test, or undefined if it
 * was dropped.
 */
import type { TransactionRow } from '@/net/replies/account'
import { installTexts } from '@/test/installTexts'
import { processTransactions } from './processTransactions'
import { transactionTypeText } from './transactionTypeText'

// The expected texts are real wording such as 'Sold Chips', so the translations have to be in
// place before the first test.
beforeAll(installTexts)

let lastId = 0
/**
 * Rows share linkRef '7' unless told otherwise, so two default rows are partners. The overrides
 * come last, and an explicit undefined removes a default, as the rows without an id below rely on.
 */
const row = (type: string, more: Partial<TransactionRow> = {}): TransactionRow => ({
  id: ++lastId,
  type,
  linkRef: '7',
  amount: 5,
  balance: 100,
  fundsType: 'CASH',
  fundType: 'CASH',
  processed: false,
  ...more,
})

/** One row after processing, with a partner so that it passes the link filter. */
const processed = (type: string, more?: Partial<TransactionRow>) =>
  processTransactions([row(type, more), row('RESERVE')]).find((each) => each.type === type)

// The lone STAKE goes, while the DEPOSIT may stand alone. The fee has no partner under linkRef 3
// but points to the deposit by '2', text against number. BONUS shares linkRef 2 with the deposit,
// yet points to 9 and is dropped. The last two rows show that a pair passes without ids.
test('a row needs a partner, unless it is a deposit', () => {
  const rows = [
    row('STAKE', { linkRef: 1 }),
    row('DEPOSIT', { linkRef: 2 }),
    row('DEPOSIT_FEE', { linkRef: 3, linkedTransactionId: '2' }),
    row('BONUS', { linkRef: 2, linkedTransactionId: 9 }),
    row('SETTLEMENT', { linkRef: 4, id: undefined }),
    row('RESERVE', { linkRef: 4, id: undefined }),
  ]
  const shown = ['DEPOSIT', 'DEPOSIT_FEE', 'SETTLEMENT', 'RESERVE']
  expect(processTransactions(rows).map(({ type }) => type)).toEqual(shown)
})

// The helper supplies a partner, so the link filter cannot be the reason why these rows are
// missing.
test.each<[string, Partial<TransactionRow>]>([
  ['STAKE', { amount: 0, balance: 0 }],
  ['STAKE', { description: 'NYX Balance Update' }],
  ['STAKE', { description: 'Nyx round', balance: 0 }],
  ['BONUS_EXPIRY', { fundsType: 'BONUS_WINNINGS' }],
  ['BONUS_EXECUTED', { amount: -5 }],
  ['DEPOSIT_BONUS', { description: 'Qualified Deposit Bonus' }],
])('bookkeeping is dropped: %s %j', (type, more) => expect(processed(type, more)).toBeUndefined())

test('tax is folded into its settlement: by bet for sports, by play for the casino', () => {
  // The bet id equals that of the sports bet on purpose: only the application type and the play id
  // tell the two apart.
  const casino = { betId: 8, extPlayId: 'p', additionalInfo: '{"applicationType":"CASINO"}' }
  const balanceInfo = { withdrawal: 100.1, reserve: 3 }
  // The third settlement has bet id 0, like two of the tax rows, and must still get no tax. The
  // fourth finds its tax because both transaction ids end in 345, which gives 30 - 5 = 25.
  const [sports, game, untaxed, packed] = processTransactions([
    row('SETTLEMENT', { betId: 8, amount: 50.1, balanceInfo }),
    row('SETTLEMENT', { ...casino, amount: 20 }),
    row('SETTLEMENT', { betId: 0 }),
    row('SETTLEMENT', { betId: 0, transactionId: '-12-345', amount: 30 }),
    row('TAX_ON_WINNINGS', { betId: 8, amount: -12.2 }),
    row('TAX_ON_WINNINGS', { betId: 0, extPlayId: 'p', amount: -4 }),
    row('TAX_ON_WINNINGS', { betId: 0, transactionId: '-13-345', amount: -5 }),
  ])
  // The numbers are compared exactly, so 50.1 - 12.2 must come out as 37.9 without a
  // floating-point remainder. The tax lowers the withdrawable balance too, and leaves the reserve
  // at 3.
  expect(sports).toMatchObject({ amount: 37.9, taxOnWinnings: -12.2, balanceInfo: { withdrawal: 87.9, reserve: 3 } })
  expect([game!.amount, untaxed!.taxOnWinnings, packed!.amount]).toEqual([16, undefined, 25])
})

// Only a bet id of 0 is looked up in the transaction id: the part after the second dash, or the
// digits after 999 in the long form. A real id such as 77 is kept, and undefined stays undefined.
test.each([
  [0, '-12-345', 345],
  [0, '999123456789012345', 123456789012345],
  [0, '12345', 0],
  [0, '-12', undefined],
  [77, '-12-345', 77],
  [undefined, '12345', undefined],
])('bet id %s with transaction id %s is %s', (betId, transactionId, expected) =>
  expect(processed('STAKE', { betId, transactionId })!.betId).toBe(expected),
)

// The same rgsId moves a stake to the casino but leaves a refund with the bets. An empty group
// means that no rule matched.
test.each<[string, Partial<TransactionRow>, string]>([
  ['STAKE', { rgsId: 'x' }, 'casino'],
  ['REFUND', { rgsId: 'x' }, 'bets'],
  ['GOODWILL', {}, 'deposit'],
  ['PAYOUT', {}, ''],
  ['DEPOSIT_PENDING', {}, ''],
  ['DEPOSIT_PENDING', { description: 'IlixiumDeposit' }, 'deposit'],
])('%s %j is in the group "%s"', (type, more, group) => expect(processed(type, more)!.typeGroup).toBe(group))

test('a pending cash deposit is found by its payment method', () => {
  // The payment's reference is the number 7 and the row's is the text '7', and they must still
  // match. Without this second list the row would have no group, as the table above shows.
  const [deposit] = processTransactions([row('DEPOSIT_PENDING')], [{ linkedTransRef: 7, paymentMethod: 'PAYSAFECASH' }])
  expect(deposit!.typeGroup).toBe('deposit')
})

/**
 * Here additionalInfo is an object, while other cases pass it as JSON text; both forms have to be
 * understood.
 */
const paidBy = (gateway: string) => ({ additionalInfo: { WithdrawAdditionalInfo: { gateway, paymentBrand: 'VISA' } } })

test('only an unprocessed withdrawal through a gateway that allows it can be cancelled', () => {
  // The cases differ from the first in one point each: the gateway, then the processed flag.
  const cases = [paidBy('PAYSAFE'), paidBy('BRAINTREE'), { ...paidBy('PAYSAFE'), processed: true }]
  expect(cases.map((more) => processed('WITHDRAWAL_PENDING', more)!.isCancellable)).toEqual([true, false, false])
})

const onGame = { additionalInfo: JSON.stringify({ selections: [{ event: 'A @ B' }], bonusCode: 'FREE5' }) }

// Broken JSON must not throw: an unreadable description is shown as it is, and unreadable
// additional info leaves the bare 'Stake'. For a cancelled bonus the fundsType decides the
// wording, and the default is CASH.
test.each<[string, Partial<TransactionRow>, string]>([
  ['STAKE', onGame, 'Stake: A @ B'],
  ['STAKE', { ...onGame, gameId: 'g', description: '{"message":"Reels"}' }, 'Gaming Bet: Reels'],
  ['STAKE', { gameId: 'g', description: '{broken' }, 'Gaming Bet: {broken'],
  ['STAKE', { additionalInfo: '{"selections":7' }, 'Stake'],
  ['SETTLEMENT', { ...onGame, description: 'Freebet' }, 'Free Bet FREE5 winnings: A @ B'],
  ['SETTLEMENT', { ...onGame, description: 'Cashout' }, 'Cashout Winnings: A @ B'],
  ['FREEBET_AWARDED', {}, 'Free Bet awarded'],
  ['CHIPS_SELL', {}, 'Sold Chips'],
  ['BONUS_CANCELLED', onGame, 'Bonus Money Cancelled by Player'],
  ['BONUS_CANCELLED', { ...onGame, fundsType: 'BONUS' }, 'Deposit Bonus FREE5 Cancelled'],
  ['WITHDRAWAL_PENDING', paidBy('PAYSAFE'), 'Withdrawal pending: VISA'],
])('%s %j reads "%s"', (type, more, text) => expect(transactionTypeText(processed(type, more)!)).toBe(text))
