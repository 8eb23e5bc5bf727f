import { action, makeObservable, observable } from 'mobx'
import { Globals } from '@/base/Globals'
import { betBuilderStore } from '@/betslip/betBuilderStore'
import { ClassicBet } from '@/betslip/bets/ClassicBet'
import { classicBets } from '@/betslip/bets/classicBets'
import type { TeaserBet } from '@/betslip/bets/TeaserBet'
import type { FreeBet } from '@/betslip/bonuses/FreeBet'
import { core } from '@/core'
import { toCents } from '@/core/bets/returns'
import { currencySymbol, formatAmount } from '@/core/money'
import { accountStore } from '@/session/account/accountStore'
import { PropsModel } from '@/ui/binding/PropsModel'
import { isValidNumber, nextAmountText, numberText } from '@/ui/format/amountText'

export interface BetStakeInputProps {
  /** Without one, the field stakes all singles at once. */
  bet?: ClassicBet | TeaserBet | undefined
  /** The bet's name, for screen readers. */
  name: string
  systemBet?: boolean
  hideWinnings?: boolean
  isSPBet?: boolean
  /** Counts only without a bet. */
  disabled?: boolean
  /** Shows a stake that was set elsewhere as it was given ("20"), not with cents. */
  isPlain?: boolean
}

export const stakeTextInputConstants = { textInputPlaceholder: '0.00' }

/** The stake lives on the bet. The field adds only what is being typed, such as "0." or "12.". */
export class BetStakeInputPM extends PropsModel<BetStakeInputProps> {
  private typed: string | undefined = undefined
  /** Layout v2 empties the field on focus; the stake stays until something is typed or the field is left. */
  private isEmptied = false

  constructor(props: BetStakeInputProps) {
    super(props)
    makeObservable<this, 'typed' | 'isEmptied'>(this, {
      typed: observable,
      isEmptied: observable,
      validateChange: action,
      onFocus: action,
      onBlur: action,
      onMaxStakeRequest: action,
    })
  }

  private get bet() {
    return this.props.bet
  }

  private get freeBet(): FreeBet | undefined {
    const chosen = this.bet instanceof ClassicBet ? this.bet.selectedFreeBet : undefined
    return chosen?.type === 'Freebet' ? chosen : undefined
  }

  get editable(): boolean {
    if (Globals.Features('betslip.disableChangeFreeBetValue')) return true
    return this.bet ? !this.freeBet : !this.props.disabled
  }

  get inputValue(): string {
    if (this.bet && !this.editable) return Globals.Features('betslip.v2') ? String(this.freeBet?.amount || '') : ''
    if (this.isEmptied) return ''
    const stake = this.bet ? this.bet.stake : core.betslip.singlesStake
    if (this.typed !== undefined && toCents(numberText(this.typed)) === toCents(stake)) return this.typed
    if (!toCents(stake)) return ''
    return this.props.isPlain ? stake : formatAmount(stake)
  }

  get inputPlaceholder(): string {
    if (!Globals.Features('betslip.stakeInputPlaceholder')) return ''
    const symbol = Globals.Features('betslip.showCurrencySymbolInPlaceHolder') ? currencySymbol() : ''
    return symbol + stakeTextInputConstants.textInputPlaceholder
  }

  get winnings(): string {
    return this.bet ? formatAmount(this.bet.totalReturns) : classicBets.estimatedReturns
  }

  get maxStakeBtnAvailable(): boolean {
    const hasMax = this.bet instanceof ClassicBet && !this.props.systemBet && !betBuilderStore.building
    return hasMax && this.editable && Boolean(accountStore.account) && Globals.Features('betslip.maxBtn')
  }

  validateChange = (entered: string): void => {
    const text = numberText(entered)
    if (!isValidNumber(text)) return
    this.typed = nextAmountText(entered, text)
    this.isEmptied = false
    this.commit(text)
  }

  onFocus = (): void => {
    this.isEmptied = this.editable && Globals.Features('betslip.v2')
  }

  onBlur = (): void => {
    if (this.isEmptied) this.commit('')
    this.isEmptied = false
    this.typed = undefined
  }

  /** The typed stake stays unless the server names a maximum. A failure shows under the bet. */
  onMaxStakeRequest = async (): Promise<void> => {
    // On phones the field keeps the focus during the press, and must not hide the maximum.
    this.isEmptied = false
    if (this.bet instanceof ClassicBet) await core.betslip.setMaxAllowedStake(this.bet.bet)
  }

  private commit(text: string): void {
    for (const bet of this.bet ? [this.bet] : classicBets.singleBets) bet.setTotalStake(text)
  }
}
