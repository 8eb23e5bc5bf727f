import { dollars, type Account } from '@sandbox/world/accounts/Account'
import { totalCents, type Movement } from '@sandbox/world/accounts/money'

const winnings = new Set(['SETTLEMENT', 'UNSETTLEMENT', 'ODDS_BOOST_BONUS_WINNINGS'])

function betTotals(movements: readonly Movement[]) {
  const ofType = (...types: string[]) => movements.filter(({ type }) => types.includes(type))
  const won = ofType('SETTLEMENT').filter(({ game, cents, resultType }) => (game ? cents > 0 : resultType === 'WIN'))
  return {
    numberOfBets: ofType('STAKE').length,
    numberOfBetsWon: won.length,
    // A refunded stake was never played.
    amountPlayed: dollars(0 - totalCents(ofType('STAKE', 'REFUND'))),
    amountWon: dollars(totalCents(movements.filter(({ type }) => winnings.has(type)))),
  }
}

/** What happened to the cash wallet between two times, both inclusive, in dollars. Bonus money is left out. */
export function totalsOf(account: Account, from: number, to: number) {
  const cash = account.movements.filter(({ fundType }) => fundType === 'CASH')
  const within = cash.filter(({ at }) => at >= from && at <= to)
  const closing = (account.wallets.CASH ?? 0) - totalCents(cash.filter(({ at }) => at > to))
  return {
    opening: dollars(closing - totalCents(within)),
    closing: dollars(closing),
    deposited: dollars(totalCents(within.filter(({ type }) => type === 'DEPOSIT'))),
    // The money leaves when a withdrawal is requested, and returns when it is cancelled or rejected.
    withdrawn: dollars(0 - totalCents(within.filter(({ type }) => type.startsWith('WITHDRAWAL')))),
    sports: betTotals(within.filter(({ game }) => !game)),
    casino: betTotals(within.filter(({ game }) => game)),
    all: betTotals(within),
  }
}
