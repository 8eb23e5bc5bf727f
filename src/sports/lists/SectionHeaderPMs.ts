/*
 * Works out the texts, heights and price columns of the headers in an event list. Both classes
 * hold nothing but their props and compute each value when it is read. They judge a whole group by
 * its first event, so the events of a group are expected to be alike in sport and layout.
 */
import { Globals } from '@/base/Globals'
import type { EventNode, KeyMarket } from '@/core'
import { exceptionMarket, marketExceptionTitle, swapSelections } from '@/sports/event/marketExceptions'

export interface SportSectionHeaderProps {
  section: { data: readonly EventNode[] }
  title?: string
  isHighlighted?: boolean | undefined
  topBordered?: boolean
}

export class SportSectionHeaderPM {
  constructor(readonly props: SportSectionHeaderProps) {}

  get sport(): string {
    return this.props.section.data[0]?.sport ?? ''
  }

  /**
   * An empty title falls through to the sport's name; without events both are empty.
   */
  get text(): string {
    return this.props.title || (this.sport && Globals.translate(`sport.name.${this.sport.toLowerCase()}`))
  }
}

export interface SubTitleProps {
  data: readonly EventNode[] | null
  title?: string | undefined
  showMarketData?: boolean
  markets: readonly KeyMarket[]
  showHorizontalSubHeader?: boolean
}

export const subTitleHeights = { title: 30, titleAndRest: 34, full: 57 }

/** The market name and price column titles of a group of events. */
export class SubTitlePM {
  constructor(readonly props: SubTitleProps) {}

  get isVertical(): boolean {
    return this.props.data?.[0]?.isVerticalDisplayed ?? false
  }

  get marketData(): KeyMarket | undefined {
    // A market passed in wins over the first one of the event's sport.
    return this.props.markets[0] ?? this.props.data?.[0]?.Sport?.keyMarkets[0]
  }

  /** "M#45.5" appends the line, unless the name already contains it. */
  get marketName(): string | undefined {
    const { marketData } = this
    if (!marketData) return undefined
    const { type, name, subtype = '' } = marketData
    if (exceptionMarket(type)) return marketExceptionTitle(type)
    // "M#45.5" splits into "" and "45.5", so "Total" becomes "Total 45.5". A line of one
    // character, as in "M#3", is left out.
    const line = subtype.split('M#')[1] ?? ''
    return line.length > 1 && !name.includes(line) ? `${name} ${line}` : name
  }

  get hasTitle(): boolean {
    return Boolean(Globals.Features('events.markets.subtitleOnTop') && this.props.title)
  }

  /** In vertical lists, market names sit next to the title ("V1") or in their own row ("V2"). */
  get hasMarketRow(): boolean {
    return this.isVertical && Globals.Features('events.verticalHeaderType') === 'V2'
  }

  get headerHeight(): number {
    // Without a title the height is 30, whatever else applies. With one it is 57 if column titles
    // or a market row join it, otherwise 34.
    if (!this.hasTitle) return subTitleHeights.title
    const hasColumns = Boolean(this.marketData && !this.isVertical && this.props.showHorizontalSubHeader)
    return hasColumns || this.hasMarketRow ? subTitleHeights.full : subTitleHeights.titleAndRest
  }

  /** Selection types from left to right, matching the rows' prices. */
  get columns(): string[] {
    const { marketData } = this
    if (!marketData) return []
    // `toSorted` makes a copy, so neither the sort nor `reverse` touches the market's own
    // selections.
    const types = marketData.selections.toSorted((a, b) => a.col - b.col).map(({ type }) => type)
    return swapSelections(marketData.sport) && !marketData.isOU ? types.reverse() : types
  }
}
