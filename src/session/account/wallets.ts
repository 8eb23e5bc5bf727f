import { Globals } from '@/base/Globals'
import type { FeaturePath } from '@/config/featureTypes'
import type { Wallet } from '@/core/wire/wireSession'

/** Fund types that a market may disable, with their feature flag. All others always count. */
const switches = new Map<string, FeaturePath>([
  ['CASH', 'cashWallet'],
  ['CARD', 'cardWallet'],
  ['BANKIT', 'bankitWallet'],
  ['BONUS', 'bonusWallet'],
  ['BONUS_WINNINGS', 'bonusWallet'],
  ['BONUS_DEPOSIT', 'bonusWallet'],
])

export function offeredWallets(wallets: readonly Wallet[]): Wallet[] {
  return wallets.filter(({ fundType }) => {
    const feature = switches.get(fundType)
    return !feature || Boolean(Globals.Features(feature))
  })
}

/** The balance of a fund type's first wallet, even one that the sums exclude. */
export const singleBalance = (wallets: readonly Wallet[], fundType: string): number =>
  wallets.find((wallet) => wallet.fundType === fundType)?.balance ?? 0

/** The sum over the given fund types, or over all. */
export function summedBalance(wallets: readonly Wallet[], fundTypes?: readonly string[]): number {
  const leftOut = Globals.Features('account.wallet.notIncludeInAvailableBalance') ?? []
  return wallets
    .filter(({ fundType }) => !leftOut.includes(fundType) && (fundTypes?.includes(fundType) ?? true))
    .reduce((sum, { balance }) => sum + (balance || 0), 0)
}

export const totalCredit = (wallets: readonly Wallet[]): number =>
  wallets.reduce((sum, { creditLimit }) => sum + (creditLimit || 0), 0)
