// One customer's money, for the journeys of all platforms. The figures are worked out by hand, not by the app's maths.

export const life = {
  username: 'jose',
  deposit: 80,
  stake: '12.35',
  /** +150 when the bet is placed. */
  price: 2.5,
  laterPrice: 1.5,
  /** 12.35 × 2.5 / 1.5 × 0.95 = 19.554 */
  cashOut: '19.55',
  /** Its "Big win" plays a $1 round that pays $1500. */
  game: 'Copper Canyon',
  withdrawal: '250.75',
  depositLimit: '100',
}

export const balanceAfter = {
  registration: '$0.00',
  deposit: '$80.00',
  bet: '$67.65',
  cashOut: '$87.20',
  game: '$1,586.20',
  withdrawal: '$1,335.45',
}

/** Every row of the history, newest first. */
export const historyWithBetOn = (event: string) => [
  { type: 'Withdrawal approved: DEBIT', amount: '$0.00', cash: balanceAfter.withdrawal },
  { type: 'Withdrawal pending: DEBIT', amount: '-$250.75', cash: balanceAfter.withdrawal },
  { type: `Game Winnings - ${life.game}`, amount: '$1,500.00', cash: balanceAfter.game },
  { type: `Gaming Bet: ${life.game}`, amount: '-$1.00', cash: '$86.20' },
  { type: `Cashout Winnings: ${event}`, amount: '$19.55', cash: balanceAfter.cashOut },
  // A new customer's first bet of $10 or more earns it.
  { type: 'Free Bet BET10 awarded', amount: '$50.00', cash: balanceAfter.bet },
  { type: `Stake: ${event}`, amount: '-$12.35', cash: balanceAfter.bet },
  { type: 'Deposit: DEBIT', amount: '$80.00', cash: balanceAfter.deposit },
]

/** Reads a row of the history from its text. */
export function readHistoryRow(text: string) {
  const [, type, amount, cash] = /^(.*?)(-?\$[\d,.]+)Date: .*Cash (\S+) · Reserved/.exec(text) ?? []
  return { type, amount, cash }
}
