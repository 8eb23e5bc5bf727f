import type { Account, FundType } from '@sandbox/world/accounts/Account'
import type { PlacedBet } from './model'

/** What a wallet has paid for a bet, in cents. */
export interface Fund {
  fundType: FundType
  cents: number
}

/** They pay for sports bets in this order. Casino money and free bets cannot. */
const sportsWallets: readonly FundType[] = ['CASH', 'BONUS_DEPOSIT', 'BONUS_WINNINGS', 'BONUS']

/** The wallets that pay, the active one first. Undefined if they hold less than that. */
export function fundsFor({ wallets, activeFundsType }: Account, cents: number): Fund[] | undefined {
  if (!cents) return [{ fundType: 'CASH', cents }]
  if (!sportsWallets.includes(activeFundsType)) return undefined
  let left = cents
  const funds: Fund[] = []
  for (const fundType of new Set([activeFundsType, ...sportsWallets])) {
    const paid = Math.min(left, Math.max(0, wallets[fundType] ?? 0))
    if (paid) funds.push({ fundType, cents: paid })
    left -= paid
  }
  return left ? undefined : funds
}

export const isOfBonus = ({ fundType }: Fund): boolean => fundType !== 'CASH'

/** Splits what a bet returns by what each wallet has paid. */
export function sharesOf({ funds, paid }: PlacedBet, cents: number): (Fund & { share: number })[] {
  let left = cents
  return funds.map((fund, i) => {
    const share = i === funds.length - 1 ? left : Math.round((cents * fund.cents) / paid)
    left -= share
    return { ...fund, share }
  })
}
