import { action } from 'mobx'
import { Globals } from '@/base/Globals'
import { openBetslip } from '@/base/modalSlots'
import type { TranslationKey } from '@/brand/translations/TextKey'
import type { FeatureValue } from '@/config/featureTypes'
import { formatMoney } from '@/core/money'
import { loginStore } from '@/session/login/loginStore'
import { PropsModel } from '@/ui/binding/PropsModel'
import { accountStore } from './accountStore'

export interface WalletMenuProps {
  /** Closes the modal that holds the menu. */
  closeMenu: () => void
  /** Anchored to the betslip's balance instead of the header's. */
  isBetslip?: boolean
}

export interface WalletOption {
  label: string
  /** The fund type to select; undefined when these funds can't be selected. */
  value?: string
}

interface Tile {
  feature: keyof FeatureValue<'header.balances'>
  amount: 'totalBalance' | 'withdrawalBalance' | 'bonusBalance' | 'gameBonusBalance'
  label?: TranslationKey
  isBonus?: true
}

const tiles: readonly Tile[] = [
  { feature: 'showTotalBalance', amount: 'totalBalance' },
  { feature: 'withdrawalBalance', amount: 'withdrawalBalance', label: 'header.wallet_menu.withdrawable' },
  { feature: 'bonusBalance', amount: 'bonusBalance', label: 'header.bonus', isBonus: true },
  { feature: 'gameBonusBalance', amount: 'gameBonusBalance', label: 'header.wallet_menu.casinoBonus', isBonus: true },
  { feature: 'sportsbookBonus', amount: 'bonusBalance', label: 'header.wallet_menu.sportsbookBonus', isBonus: true },
]

const wallets = [
  { feature: 'cashWallet', name: 'CASH', amount: 'cashBalance' },
  { feature: 'cardWallet', name: 'CARD', amount: 'cardBalance' },
  { feature: 'bankitWallet', name: 'BANKIT', amount: 'bankitBalance' },
] as const

export class WalletMenuPM extends PropsModel<WalletMenuProps> {
  get name(): string {
    return (this.props.isBetslip ? accountStore.account?.name : accountStore.preferredUsername) ?? ''
  }

  get balances(): { amount: string; label: string; isBonus: boolean }[] {
    const namesOwnMoney = Globals.Features('account.walletViewDropDown.withdrawalBalanceLabel')
    return tiles
      .filter(({ feature }) => Globals.Features(`header.balances.${feature}`))
      .map(({ amount, label, isBonus = false }) => ({
        amount: formatMoney(accountStore[amount], { spaced: true }),
        label: label && (isBonus || namesOwnMoney) ? Globals.translate(label) : '',
        isBonus,
      }))
  }

  /** The wallets that the customer can bet from. */
  get options(): WalletOption[] {
    if (!accountStore.account) return []
    return wallets
      .filter(({ feature }) => Globals.Features(feature))
      .map(({ name, amount }) => ({ label: `${name} - ${formatMoney(accountStore[amount])}`, value: name }))
  }

  get bonusOption(): WalletOption | undefined {
    if (!accountStore.account || !Globals.Features('bonusWallet')) return undefined
    return { label: `BONUS - ${formatMoney(accountStore.bonusBalance)}` }
  }

  deposit = action((): void => {
    this.props.closeMenu()
    if (this.props.isBetslip) openBetslip() // The betslip is open, so this closes it.
    Globals.navigate('DEPOSIT_VIEW')
  })

  logout = loginStore.onLogout

  setActiveWallet = action((fundType: string): void => {
    this.props.closeMenu()
    void accountStore.updateActiveWallet(fundType)
  })
}
