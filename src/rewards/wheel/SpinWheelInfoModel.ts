/*
 * Gives the panel of one bet its view of spinWheelStore. Only the bet id and the terms switch are
 * kept here; the rest is read from the store by that id, so a change there shows at once.
 */
import { makeAutoObservable } from 'mobx'
import { spinWheelStore } from './spinWheelStore'

export class SpinWheelInfoModel {
  showTerms = false
  private betId: number

  constructor({ betId }: { betId: number }) {
    this.betId = betId
    makeAutoObservable(this, {}, { autoBind: true })
  }

  fetch(): void {
    if (!this.spinWheel) void spinWheelStore.loadWheelSections(this.betId)
  }

  update({ betId }: { betId: number }): void {
    // An update with the same id must not start another load.
    if (betId === this.betId) return
    this.betId = betId
    this.fetch()
  }

  get spinWheel() {
    return spinWheelStore.betWheelMap.get(this.betId)
  }

  get isLoading(): boolean {
    return spinWheelStore.isLoading(this.betId)
  }

  get isShowRewards(): boolean {
    return spinWheelStore.isUnspun(this.betId)
  }

  /** The terms of what this bet won, else those of the wheel. */
  get terms(): string {
    return spinWheelStore.wonBonusMap.get(this.betId)?.description?.conditionsUrl || 'spin-wheel-terms'
  }

  onSpinWheelClick(): void {
    void spinWheelStore.openModal(this.betId)
  }

  toggleTerms(): void {
    this.showTerms = !this.showTerms
  }
}
