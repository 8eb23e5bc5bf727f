import { Globals } from '@/base/Globals'
import type { EventGroup, EventNode, KeyMarket } from '@/core'
import { usesPriceGrid } from '@/sports/row/EventRow'
import { lazyView } from '@/ui/lazy/lazyView'
import { placeholder } from '@/ui/lazy/placeholder'
import { DayGroupedEventsPM, type DayGroup, type EventsSectionProps } from './DayGroupedEventsPM'
import { EventListRow, type EventListRowProps } from './EventListRow'
import { recycledRow, row, type ListRow } from './ListRow'
import type { SelectableSport } from './SelectedSportPM'
import { SportSelector } from './SportSelector'

const HorizontalEvents = lazyView(async () => (await import('./HorizontalEvents')).HorizontalEvents, {
  loading: placeholder(170),
})

// Only brands with the older layouts have headers around the rows.
const headers = () => import('./sectionHeaders')
const SportSectionHeader = lazyView(async () => (await headers()).SportSectionHeader, { loading: placeholder(44) })
const MarketsHeaderV2 = lazyView(async () => (await headers()).MarketsHeaderV2, { loading: placeholder(32) })
const OddsHeader = lazyView(async () => (await headers()).OddsHeader, { loading: placeholder(16) })
const SubTitle = lazyView(async () => (await headers()).SubTitle, { loading: placeholder(32) })
const SectionFooter = lazyView(async () => (await headers()).SectionFooter, { loading: placeholder(44) })

export interface EventsListProps extends Omit<EventsSectionProps, 'section' | 'compIndex'> {
  events?: readonly EventNode[] | undefined
  /** The caller's own sections; used instead of `events`. */
  groups?: readonly EventGroup[] | undefined
  header?: ListRow | undefined
  sports?: readonly SelectableSport[] | undefined
  sport?: string | undefined
  showTabs?: boolean | undefined
  tabType?: string | undefined
  onSportChange?: ((code?: string) => void) | undefined
  /** Shown while there are no events. */
  placeholder?: ListRow
}

/** An event list as rows of the enclosing page, so that the page stays one virtualised list. */
export function eventsListRows(key: string, props: EventsListProps): ListRow[] {
  const { groups, events = [], header, showTabs } = props
  const sections = groups ?? [{ title: '', data: [...events] }]
  const rows = header ? [header] : []
  if (showTabs) {
    const { tabType: type, sports = [], sport: activeSport, onSportChange } = props
    rows.push(row(`${key} sports`, SportSelector, { type, sports, activeSport, onSportChange }))
  }
  if (!sections.some(({ data }) => data.length)) return props.placeholder ? [...rows, props.placeholder] : rows
  for (const [compIndex, section] of sections.entries()) {
    const isLast = compIndex === sections.length - 1
    const loadMore = isLast ? props.loadMore : undefined
    rows.push(...sectionRows(`${key} ${compIndex}`, { ...props, section, compIndex, loadMore }))
  }
  return rows
}

function sectionRows(key: string, props: EventsSectionProps): ListRow[] {
  const pm = new DayGroupedEventsPM(props)
  const groups = pm.data
  const rows: ListRow[] = []
  const { section, hideHeader, hideFooter, compIndex, headerHighlighted: isHighlighted } = props
  if (!usesPriceGrid() && !hideHeader) {
    const topBordered = Boolean(Globals.Features('events.markets.topBorderedHeader')) && compIndex !== 0
    rows.push(row(`${key} header`, SportSectionHeader, { section, title: section.title, isHighlighted, topBordered }))
  }
  // Without columns there is no price to show.
  const keyMarkets = groups[0]?.keyMarkets
  if (keyMarkets)
    for (const [place, group] of groups.entries()) {
      const groupKey = `${key} ${place}`
      rows.push(...groupHeaders(groupKey, pm, group, place))
      const loadMore = place === groups.length - 1 ? props.loadMore : undefined
      rows.push(...eventRows(groupKey, { ...props, loadMore }, group, keyMarkets))
    }
  const sport = section.data[0]?.sport
  if (sport && !hideFooter && Globals.Features('events.markets.eventFooter'))
    rows.push(row(`${key} footer`, SectionFooter, { sport, text: props.footerText }))
  return rows
}

function groupHeaders(key: string, pm: DayGroupedEventsPM, group: DayGroup, place: number): ListRow[] {
  const [firstEvent] = group.data
  if (!pm.props.verticalLayout || !firstEvent) return []
  const rows: ListRow[] = []
  if (!usesPriceGrid() && place === 0 && Globals.Features('events.markets.marketsHeaderV2'))
    rows.push(row(`${key} markets`, MarketsHeaderV2, { firstEvent }))
  if (Globals.Features('events.markets.marketsOddsheaderVisible')) {
    const titles = (pm.keyMarket?.selections ?? []).map(({ type }) => pm.abbreviation(type))
    rows.push(row(`${key} odds`, OddsHeader, { titles }))
  }
  return rows
}

/** The next page is requested this many rows before the end. */
const rowsAhead = 5
/** And at the end, for one who jumps there by a key or the scroll bar. */
const asksForMore = (place: number, { length }: readonly unknown[]) =>
  place === Math.max(0, length - rowsAhead) || place === length - 1

function eventRows(
  key: string,
  { verticalLayout, hideSubtitle, hideDateHeader, marketTypes, loadMore }: EventsSectionProps,
  { data, subTitle }: DayGroup,
  keyMarkets: readonly KeyMarket[],
): ListRow[] {
  const hasPriceGrid = usesPriceGrid()
  const isOnTop = Boolean(Globals.Features('events.markets.subtitleOnTop'))
  const [first] = data
  const dayTitle = hideDateHeader ? undefined : subTitle
  const topTitle = dayTitle || first?.competition?.name || first?.compName
  const head = { data, showMarketData: true, markets: keyMarkets }
  // The price grid doesn't show it, and a new element would render every row again at each refresh. Rows that stand side
  // by side have nothing above them, so each has the titles of its prices.
  const subtitleMarket =
    hasPriceGrid || hideSubtitle || (isOnTop && verticalLayout) ? undefined : (
      <SubTitle {...head} title={isOnTop ? topTitle : dayTitle} showHorizontalSubHeader={!first?.isVerticalDisplayed} />
    )

  const events = data.map((event, place): EventListRowProps => ({
    event,
    // The grid uses each event's sport's columns, unless the customer has chosen one.
    keyMarkets: hasPriceGrid ? marketTypes : keyMarkets,
    showHeader: event.compName !== data[place - 1]?.compName,
    detailedDate: hideDateHeader,
    subtitleMarket,
    isFirst: place === 0,
    isLast: place === data.length - 1,
    onNearEnd: asksForMore(place, data) ? loadMore : undefined,
  }))
  if (!verticalLayout) return [row(`${key} events`, HorizontalEvents, { events })]

  const rows = events.map((props) => {
    const { event, showHeader, isFirst } = props
    // The list expects a row to be as high as the others of its kind.
    return recycledRow(`${key} ${event.id}`, `event ${event.sport} ${showHeader} ${isFirst}`, EventListRow, props)
  })
  if (!hasPriceGrid && isOnTop && !hideSubtitle && first)
    rows.unshift(row(`${key} title`, SubTitle, { ...head, title: topTitle, showHorizontalSubHeader: true }))
  return rows
}
