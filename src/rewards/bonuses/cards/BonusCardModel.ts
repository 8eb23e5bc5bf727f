import { makeAutoObservable, observableRef, reaction } from 'mobx'
import { appStore } from '@/base/appStore'
import { toEntitlement, type BonusInput } from '@/rewards/bonuses/bonusInput'
import { bonusCardData } from './bonusCardData'

interface BonusCardProps {
  bonusData: BonusInput
  /** The narrower size, for a sideways strip. */
  scrollable?: boolean
  /** Opens the details at once. */
  popup?: boolean
  /** The details have closed. */
  onClose?: () => void
}

export class BonusCardModel {
  showPopup: boolean

  constructor(public props: BonusCardProps) {
    this.showPopup = props.popup ?? false
    makeAutoObservable(this, { props: observableRef }, { autoBind: true })
  }

  get bonusCardData() {
    return bonusCardData(toEntitlement(this.props.bonusData))
  }

  mount() {
    // A card in a modal belongs to no page, so a navigation would not dispose it.
    return reaction(() => appStore.navigationCounter, this.closePopup)
  }

  update(props: BonusCardProps): void {
    this.props = props
  }

  dispose(): void {
    this.closePopup()
  }

  openPopup(): void {
    this.showPopup = true
  }

  closePopup(): void {
    if (!this.showPopup) return
    this.props.onClose?.()
    this.showPopup = false
  }
}
