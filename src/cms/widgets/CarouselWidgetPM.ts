/*
 * Keeps a carousel's offers current while it is shown. `fetch` starts a timer that asks the widget
 * every second whether its active promotions have changed; if so, a new key and position 0 restart
 * the carousel. `dispose` has to follow, or the timer runs on.
 */
import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import type { CarouselWidget, PromotionWidget } from '@/core'
import { leadsToHiddenCasino } from './PromotionWidgetPM'

/** Each offer shows for so long. */
export const turnTime = 7000
const refreshTime = 1000

/** The offers of a carousel that are on at the moment. */
export class CarouselWidgetPM {
  widget: CarouselWidget
  /** Another one begins the carousel anew. */
  carouselKey = 0
  activeCarouselItem = 0
  private timer: ReturnType<typeof setInterval> | undefined = undefined

  constructor({ widget }: { widget: CarouselWidget }) {
    this.widget = widget
    // `autoBind` matters for `refresh`, which is handed to the timer without its object.
    makeAutoObservable<this, 'timer'>(
      this,
      { widget: observableRef, promotions: false, timer: false },
      { autoBind: true },
    )
  }

  fetch(): void {
    // A second call keeps the running timer, so there is never more than one to clear.
    this.timer ??= setInterval(this.refresh, refreshTime)
  }

  update({ widget }: { widget: CarouselWidget }): void {
    this.widget = widget
  }

  get promotions(): PromotionWidget[] {
    return this.widget.activePromotions.filter(
      ({ promotion: { data } }) => !leadsToHiddenCasino(data.buttonLink, data.linkUrl),
    )
  }

  setActiveCarouselItem(position: number): void {
    this.activeCarouselItem = position
  }

  dispose(): void {
    clearInterval(this.timer)
    // Lets a later `fetch` start a new timer, which `??=` would otherwise prevent.
    this.timer = undefined
  }

  private refresh(): void {
    const key = this.widget.refreshActivePromotions()
    // Without a new key the position stays, so the regular check does not throw the user back to
    // the first offer.
    if (key === undefined) return
    runInAction(() => {
      this.carouselKey = key
      this.activeCarouselItem = 0
    })
  }
}
