import { compareShallow } from 'mobx'
import { useEffect } from 'react'
import { useWindowDimensions, View } from 'react-native'
import { carouselHeight, searchRows } from '@/cms/widgets/promotions/CarouselWidgetView'
import { WIDGET_TYPES } from '@/cms/widgets/WIDGET_TYPES'
import { getWidget, isUnsupported } from '@/cms/widgets/widgetRegistry'
import type { WidgetOnPage } from '@/cms/widgets/widgetRenderer'
import type { CarouselWidget, CmsWidgetModel, SportsWidget, TabsWidget, WidgetType } from '@/core'
import { hasOwnPage } from '@/core/cms/TabsWidget'
import { columnOf } from '@/platform/column'
import { EventsSkeleton } from '@/sports/lists/EventsSkeleton'
import { row, type ListRow } from '@/sports/lists/ListRow'
import { PartNotLoaded, useRetry } from '@/ui/feedback/NotLoaded'
import { Skeleton } from '@/ui/feedback/Skeleton'
import { AwaitingFeatures } from '@/ui/lazy/AwaitingFeatures'
import { createStyle, resolveValue } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'
import type { CmsPagePM } from './CmsPagePM'
import { isLobby, PageState } from './PageState'

type Place = Pick<WidgetOnPage<WidgetType>, 'route' | 'inline' | 'updateRoute'>

const isVisible = ({ height }: ListRow) => height !== 0

/** These only lead to content. */
const frames: string[] = [WIDGET_TYPES.TITLE, WIDGET_TYPES.TABS, WIDGET_TYPES.CASINO_FILTER]

const replacesRowsBelow = (widget: CmsWidgetModel): widget is TabsWidget =>
  widget.type === WIDGET_TYPES.TABS && Boolean((widget as TabsWidget).props.subRoutes)

/** The first tab is about to load its page, so it is too early to call this one empty. */
const opensOwnPage = ({ tabs: [first] }: TabsWidget) => first !== undefined && hasOwnPage(first.route)

/** Each title has a back button, so a run of equal ones would only push the content off the screen. */
const repeatsTitle = (widget: CmsWidgetModel, before: CmsWidgetModel | undefined) =>
  widget.type === WIDGET_TYPES.TITLE && before?.type === widget.type && compareShallow(before.props, widget.props)

/** The rows of some widgets. `hasContent` counts only what is below the tabs, where tabs replace that part. */
export function widgetRows(widgets: readonly CmsWidgetModel[], place: Place) {
  const rows: ListRow[] = []
  let hasContent = false
  for (const [position, widget] of widgets.entries()) {
    if (repeatsTitle(widget, widgets[position - 1])) continue
    const key = keyOf(widget)
    const own = rowsOf(key, widget, place)
    const isShown = own.some(isVisible)
    if (isShown && position) rows.push(...gap(key, '@cmsWidgetMarginTop'))
    rows.push(...own)
    if (isShown) rows.push(...gap(key, '@cmsWidgetMarginBottom'))
    if (replacesRowsBelow(widget)) hasContent = !place.inline && opensOwnPage(widget)
    else hasContent ||= isShown && !frames.includes(widget.type)
  }
  return { rows, hasContent }
}

function rowsOf(key: string, widget: CmsWidgetModel, place: Place): ListRow[] {
  const renderer = getWidget(widget)
  // The casino and the social pages register their widgets when they have started.
  if (!renderer)
    return isUnsupported(widget.type) ? [] : [row(`${key} waiting`, AwaitingFeatures, { Loading: EventsSkeleton })]
  // An event list shows its own loading and error states, and keeps its tabs.
  const isList = widget.type === WIDGET_TYPES.SPORTS
  const { initialized, failed, hasContent } = widget
  if (isList && !initialized) return withStarters(key, widget as SportsWidget, renderer(key, { widget, ...place }))
  // Shares its key with the content that replaces it, so that the list knows the size.
  if (!initialized) return [...searchRows(key, widget), row(key, WidgetPlaceholder, { widget })]
  if (failed && !isList && !hasContent) return [...searchRows(key, widget), row(key, PartNotLoaded, { of: widget })]
  const rows = renderer(key, { widget, ...place })
  return failed && !isList ? [row(`${key} refresh`, WidgetRefresher, { of: widget }, { height: 0 }), ...rows] : rows
}

/** A list starts to load when its top or its skeleton is near the viewport: a fast scroll can stop past the top. */
function withStarters(key: string, widget: SportsWidget, rows: ListRow[]): ListRow[] {
  const skeleton = widget.events.length ? undefined : rows.at(-1)
  const draw = () => (
    <>
      <WidgetStarter widget={widget} />
      {skeleton?.draw()}
    </>
  )
  return [
    row(`${key} start`, WidgetStarter, { widget }, { height: 0 }),
    ...rows.map((each) => (each === skeleton ? { ...each, draw } : each)),
  ]
}

/** A brand may set margins between widgets. */
function gap(key: string, token: '@cmsWidgetMarginTop' | '@cmsWidgetMarginBottom'): ListRow[] {
  const height = Number(resolveValue(token))
  return height ? [row(`${key} ${token}`, View, { style: { height } }, { height })] : []
}

export function pageRows(pm: CmsPagePM): ListRow[] {
  const { widgets, route, inline, updateRoute } = pm
  const { rows, hasContent } = widgetRows(widgets, { route, inline, updateRoute })
  return hasContent || !rows.length ? rows : [...rows, row(`state ${route}`, StateRow, { pm })]
}

/** The states are drawn for a dark page, and the casino's is light. */
function StateRow({ pm }: { pm: CmsPagePM }) {
  return (
    <ThemedView style={pm.page || pm.request.hasFailed ? styles.state : undefined}>
      <PageState pm={pm} />
    </ThemedView>
  )
}

const keys = new WeakMap<CmsWidgetModel, string>()
let known = 0

/** A stable key, so that a widget keeps its views when it moves or the page around it changes. */
function keyOf(widget: CmsWidgetModel): string {
  const key = keys.get(widget) ?? `${widget.type} ${++known}`
  keys.set(widget, key)
  return key
}

/** Widgets scrolled past in less time than this do not load. */
const loadDelay = 200

/** Loads a widget once it is near the viewport. */
function WidgetStarter({ widget }: { widget: CmsWidgetModel }) {
  useEffect(() => {
    const timer = setTimeout(() => void widget.initialize(), loadDelay)
    return () => clearTimeout(timer)
  }, [widget])
  return null
}

/** What could not be refreshed stays on the page, and is read again from there. */
function WidgetRefresher(failed: { of: CmsWidgetModel }) {
  useRetry(failed)
  return null
}

/** Reserves space for a widget that is still loading. */
function WidgetPlaceholder({ widget }: { widget: CmsWidgetModel }) {
  const column = columnOf(useWindowDimensions().width)
  const isCarousel = widget.type === WIDGET_TYPES.CAROUSEL
  const hasShape = isCarousel || widget.type === WIDGET_TYPES.PROMOTION
  const height = isCarousel ? carouselHeight(widget as CarouselWidget, column) : widget.estimatedHeight
  return (
    <ThemedView style={[styles.place, { height }]}>
      <WidgetStarter widget={widget} />
      {hasShape && <Skeleton style={[styles.shape, isLobby(widget.route) && styles.lightShape]} />}
    </ThemedView>
  )
}

const styles = createStyle({
  place: { paddingHorizontal: 8, paddingTop: 8, paddingBottom: 14 },
  shape: { flex: 1 },
  lightShape: { backgroundColor: '@casinoGameImageBackground' },
  state: { margin: 8, borderRadius: 6, backgroundColor: '@black' },
})
