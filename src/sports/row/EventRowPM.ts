import dayjs from 'dayjs'
import { Globals } from '@/base/Globals'
import { analyticsStore } from '@/base/tracking/analyticsStore'
import { otherLevelsTracker } from '@/base/tracking/otherLevelsTracker'
import type { EventNode, KeyMarket, MarketNode } from '@/core'
import { serverNow } from '@/core/serverTime'
import { displayTime, isSameDay } from '@/ui/format/displayTime'
import { shortenText } from '@/ui/format/texts'
import { openEvent } from './openEvent'
import { columnsOf, headingsOf } from './priceLines'

interface EventRowProps {
  event?: EventNode | undefined
  /** The columns of the list. */
  keyMarkets?: readonly KeyMarket[] | undefined
  detailedDate?: boolean | undefined
  /** Only the first key market is shown. */
  customMarkets?: boolean | undefined
}

/** A row's model. Plain getters over the live node, so that observers track it. */
export class EventRowPM {
  constructor(readonly props: EventRowProps) {}

  get market(): MarketNode | undefined {
    return this.props.keyMarkets?.length ? this.markets[0] : undefined
  }

  /** The titles of the columns. */
  get keyMarkets(): readonly KeyMarket[] {
    const { event, keyMarkets } = this.props
    return event ? headingsOf(event, keyMarkets) : []
  }

  /** One for each title of the list, so that a filter or a missing market leaves no price under a wrong one. */
  get markets(): readonly (MarketNode | undefined)[] {
    const { event, customMarkets } = this.props
    if (!event) return []
    const columns = columnsOf(event, this.keyMarkets)
    return customMarkets ? columns.slice(0, 1) : columns
  }

  get showClock(): boolean {
    return this.props.event?.isInplay ?? false
  }

  get noClock(): boolean {
    const { event } = this.props
    if (event?.sport === 'AMERICAN_FOOTBALL' && !Globals.Features('markets.inPlayTime')) return true
    return event?.noClock ?? false
  }

  get date(): string {
    const { event, detailedDate } = this.props
    if (!event) return ''
    if (!detailedDate && !Globals.Features('events.eventRowDateDisplay.headerRight.displayed'))
      return displayTime(event.eventTime).format(
        Globals.Features('events.eventRowDateDisplay.footer.format') ?? 'h:mm A',
      )
    // "Local" is the brand's fixed zone, not the device's.
    const inZone = Globals.Features('showLocalDate') ? displayTime : dayjs
    const start = inZone(event.eventTime)
    const day = isSameDay(start, inZone(serverNow())) ? '' : start.format('MMM DD, ')
    return `${day}${start.format('h:mm a')} | ${shortenText(event.compName, 20)}`
  }

  onMarketsClick = (): void => {
    const { event } = this.props
    if (!event) return
    analyticsStore.setCurrentScreen('EventDetailView')
    otherLevelsTracker.registerEvent('browse', { Category: 'Events', SubCategory: event.name })
    openEvent(event)
  }
}
