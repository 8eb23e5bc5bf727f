import type { BoostedBets, EventNode, MarketNode, SelectionNode } from '@/core'
import { openEvent } from '@/sports/row/openEvent'

/** One featured bet. Plain getters over the live market, so that the card observes it. */
export class BoostsSpecialsBetPM {
  constructor(
    readonly market: MarketNode,
    private path: BoostedBets['path'],
  ) {}

  /** The selection that the page names, else the market's first. */
  get selection(): SelectionNode | undefined {
    const { selections } = this.market
    const id = this.path.selection?.id
    return id ? selections.find((selection) => selection.id === id) : selections[0]
  }

  get isDisplayed(): boolean {
    return this.market.isDisplayed && (this.selection?.isDisplayed ?? false)
  }

  get event(): EventNode | undefined {
    return this.market.parent
  }

  get title(): string {
    return this.event?.name ?? ''
  }

  /** "Yes" adds nothing to the market's name. */
  get subTitle(): string {
    const name = this.selection?.name ?? 'Yes'
    return name === 'Yes' ? this.market.name : `${name} - ${this.market.name}`
  }

  onEventClick = (): void => {
    if (this.event) openEvent(this.event)
  }
}
