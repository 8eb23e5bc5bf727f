import { untracked } from 'mobx'
import { Globals } from '@/base/Globals'
import type { EventNode, KeyMarket, MarketNode } from '@/core'
import { groupsBy } from '@/core/groupsBy'
import { displayTime, getDate } from '@/ui/format/displayTime'

export interface EventsSectionProps {
  section: { title: string; data: readonly EventNode[] }
  /** Index of the section in its list. */
  compIndex?: number
  groupByDay?: boolean | undefined
  /** Columns for all rows, overriding each sport's own. */
  marketTypes?: readonly KeyMarket[] | undefined
  /** A vertical list; else a horizontal one. */
  verticalLayout?: boolean | undefined
  hideHeader?: boolean | undefined
  hideFooter?: boolean | undefined
  hideSubtitle?: boolean | undefined
  hideDateHeader?: boolean | undefined
  headerHighlighted?: boolean | undefined
  footerText?: string | undefined
  loadMore?: (() => void) | undefined
}

export interface DayGroup {
  /** Soonest first. */
  data: EventNode[]
  /** The day, where the section is grouped by days. */
  subTitle: string
  keyMarkets: readonly KeyMarket[] | undefined
}

/** One section of an event list, split into groups. */
export class DayGroupedEventsPM {
  constructor(readonly props: EventsSectionProps) {}

  get data(): DayGroup[] {
    const { section, groupByDay } = this.props
    if (!section.data.length) return []
    if (!groupByDay) return [this.groupOf(section.data, '')]
    const days = groupsBy(section.data, ({ eventTime }) => displayTime(eventTime).format('DD/MM/YYYY'))
    return days.map(([, events]) => this.groupOf(events, dayText(events)))
  }

  /** The market that names the columns of the first group. */
  get keyMarket(): MarketNode | undefined {
    const [group] = this.data
    const type = group?.keyMarkets?.[0]?.type
    return group?.data[0]?.displayedMarkets.find((market) => market.type === type)
  }

  abbreviation(type: string): string {
    const table = Globals.Features('abbreviations') ?? {}
    return Object.hasOwn(table, type) ? (table[type] ?? type) : type
  }

  private groupOf(events: readonly EventNode[], subTitle: string): DayGroup {
    const { Sport } = events[0] ?? {}
    const chosen = this.props.marketTypes?.filter(({ sport }) => sport === Sport?.code)
    return {
      // Untracked, or the list would be re-sorted on every score change.
      data: untracked(() => events.toSorted((a, b) => a.eventTime - b.eventTime)),
      subTitle,
      keyMarkets: chosen?.length ? chosen : Sport?.keyMarkets,
    }
  }
}

function dayText(events: readonly EventNode[]): string {
  const time = events.find(({ eventTime }) => eventTime)?.eventTime
  if (!time) return ''
  const pattern = Globals.Features('events.eventsHeaderDateFormatOverride')
  return pattern ? displayTime(time).format(pattern) : getDate(time)
}
