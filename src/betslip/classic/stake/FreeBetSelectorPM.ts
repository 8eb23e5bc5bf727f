import { action, makeObservable, observable } from 'mobx'
import { Globals } from '@/base/Globals'
import type { ClassicBet } from '@/betslip/bets/ClassicBet'
import type { FreeBet } from '@/betslip/bonuses/FreeBet'
import { usesIdCheck } from '@/betslip/classic/classicSlots'
import { registrationProgress } from '@/session/account/registrationProgress'
import { PropsModel } from '@/ui/binding/PropsModel'

interface FreeBetSelectorProps {
  item: ClassicBet
  /** The bet's name, for screen readers. */
  name: string
}

const noBonus = -1

/** The bonus picker of all layouts. A bonus that another bet has attached is not among the bet's own. */
export class FreeBetSelectorPM extends PropsModel<FreeBetSelectorProps> {
  private hasPicked = false

  constructor(props: FreeBetSelectorProps) {
    super(props)
    makeObservable<this, 'hasPicked'>(this, { hasPicked: observable, onChangeFreeBet: action })
  }

  private get isV2(): boolean {
    return Globals.Features('betslip.v2')
  }

  get selected(): FreeBet | undefined {
    return this.props.item.selectedFreeBet
  }

  get value(): number {
    return this.selected?.accountBonusId ?? noBonus
  }

  /** The attached one is listed even when it no longer applies, so that it shows and can be taken off. */
  get freeBets(): readonly FreeBet[] {
    const { freeBets, odds } = this.props.item
    const offered = freeBets.filter(
      ({ bonus, bonusData }) => this.isV2 || (!bonus.freebet?.releaseRestricted && (bonusData?.minOdds ?? 0) <= odds),
    )
    const { selected, value } = this
    return selected && !offered.some(({ accountBonusId }) => accountBonusId === value)
      ? [...offered, selected]
      : offered
  }

  get isShown(): boolean {
    const isUnverified = usesIdCheck() && !registrationProgress.accountVerified
    return this.freeBets.length > 0 && (this.isV2 || !isUnverified)
  }

  get items(): readonly { label: string; value: number }[] {
    const bonuses = this.freeBets.map((bonus) => ({ label: bonus.freeBetDescription, value: bonus.accountBonusId }))
    return [{ label: this.noBonusLabel, value: noBonus }, ...bonuses].filter(({ label }) => label)
  }

  private get noBonusLabel(): string {
    if (!this.isV2) return Globals.translate('betslip.special_free_bet_bonus_available')
    return this.hasPicked || this.selected ? Globals.translate('freebet.empty_bonus.label') : 'Select a Reward'
  }

  get selectedFreebetType(): string {
    return this.selected ? this.selected.subType || this.selected.type : ''
  }

  onChangeFreeBet = (value: number | string): void => {
    const { item } = this.props
    this.hasPicked = true
    item.selectFreeBet(Math.max(0, Number(value)))
    // Where a free bet locks the field, a stake typed earlier would be placed unseen.
    const replacesStake = this.isV2 || !Globals.Features('betslip.disableChangeFreeBetValue')
    if (replacesStake && item.selectedFreeBet?.type === 'Freebet') item.setTotalStake('')
  }
}
