import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import type { CarouselWidget, PromotionWidget } from '@/core'
import { isHidden } from './PromotionWidgetPM'

/** How long each slide shows. */
export const turnTime = 7000
const refreshTime = 1000

export const shownPromotions = ({ activePromotions }: CarouselWidget): PromotionWidget[] =>
  activePromotions.filter((promotion) => !isHidden(promotion))

/** A carousel's currently active promotions. */
export class CarouselWidgetPM {
  widget: CarouselWidget
  /** Changing it restarts the carousel. */
  carouselKey = 0
  activeCarouselItem = 0

  constructor({ widget }: { widget: CarouselWidget }) {
    this.widget = widget
    makeAutoObservable(this, { widget: observableRef, promotions: false }, { autoBind: true })
  }

  mount() {
    const timer = setInterval(this.refresh, refreshTime)
    return () => clearInterval(timer)
  }

  update({ widget }: { widget: CarouselWidget }): void {
    this.widget = widget
  }

  get promotions(): PromotionWidget[] {
    return shownPromotions(this.widget)
  }

  setActiveCarouselItem(position: number): void {
    this.activeCarouselItem = position
  }

  private refresh(): void {
    const key = this.widget.refreshActivePromotions()
    if (key === undefined) return
    runInAction(() => {
      this.carouselKey = key
      this.activeCarouselItem = 0
    })
  }
}
