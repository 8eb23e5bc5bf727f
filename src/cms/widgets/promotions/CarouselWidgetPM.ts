import { makeAutoObservable, observableRef } from 'mobx'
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

  constructor({ widget }: { widget: CarouselWidget }) {
    this.widget = widget
    makeAutoObservable(this, { widget: observableRef, promotions: false }, { autoBind: true })
  }

  mount() {
    const timer = setInterval(() => this.widget.refreshActivePromotions(), refreshTime)
    return () => clearInterval(timer)
  }

  update({ widget }: { widget: CarouselWidget }): void {
    this.widget = widget
  }

  /** Changing it restarts the carousel, also when a reload of the page has found the change. */
  get carouselKey(): number {
    return this.widget.changes
  }

  get promotions(): PromotionWidget[] {
    return shownPromotions(this.widget)
  }
}
