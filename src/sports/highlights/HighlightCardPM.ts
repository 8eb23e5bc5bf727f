import { Globals } from '@/base/Globals'
import type { EventNode, MarketNode, SelectionNode } from '@/core'
import { SUBSCRIPTION_TYPES } from '@/net/SUBSCRIPTION_TYPES'
import { openCompetition } from '@/sports/lists/openSport'
import { openEvent } from '@/sports/row/openEvent'
import { priceLines } from '@/sports/row/priceLines'
import { displayTime, isSameDay } from '@/ui/format/displayTime'

export interface HighlightCardProps {
  event: EventNode
  /** The type of the market whose prices the card shows. */
  keyMarket: string | undefined
}

/** A card's model. Plain getters over the live node, so that a market that arrives later shows. */
export class HighlightCardPM {
  readonly event: EventNode
  readonly keyMarket: string | undefined

  constructor({ event, keyMarket }: HighlightCardProps) {
    this.event = event
    this.keyMarket = keyMarket
  }

  get market(): MarketNode | undefined {
    if (!this.keyMarket) return undefined
    const offered = this.event.markets.filter(({ type, isLeftOver }) => type === this.keyMarket && !isLeftOver)
    return offered.find(({ isMostBalanced }) => isMostBalanced) ?? offered[0]
  }

  /** Beside the participants, in their display order. A side that was taken off leaves its place empty. */
  get lines(): readonly (SelectionNode | undefined)[] {
    const { market } = this
    return market?.isDisplayed ? priceLines(market) : []
  }

  get selections(): SelectionNode[] {
    return this.lines.filter((selection) => selection !== undefined)
  }

  get participants(): [string, string] {
    return [this.event.participantA, this.event.participantB]
  }

  get status(): 'live' | 'today' | 'future' | '' {
    if (this.event.isInplay) return 'live'
    const [start, now] = [displayTime(this.event.eventTime), displayTime()]
    if (isSameDay(start, now)) return 'today'
    return start.isAfter(now) ? 'future' : ''
  }

  get dateText(): string {
    switch (this.status) {
      case 'live':
        return Globals.translate('widget.highlights.live')
      case 'today':
        return Globals.translate('widget.highlights.today')
      case 'future':
        return displayTime(this.event.eventTime).format('dddd Do')
      default:
        return ''
    }
  }

  get UStime(): string {
    return this.event.isInplay ? '' : displayTime(this.event.eventTime).format('h:mm A')
  }

  get isLive(): boolean {
    return this.event.inplay
  }

  get competition(): string {
    return this.event.competition?.name ?? ''
  }

  fetch = (): void => {
    this.event.subscribe(SUBSCRIPTION_TYPES.keyMarket)
  }

  onGoToEvent = (): void => {
    openEvent(this.event)
  }

  onGoToCompetition = (): void => {
    const { sport, catName, compId, compName } = this.event
    openCompetition({ id: compId, name: compName, sport, catName })
  }
}
