import { observable, runInAction } from 'mobx'
import type { ComponentType } from 'react'
import type { CmsWidgetModel, WidgetType } from '@/core'
import { sportsWidgetRows } from '@/sports/lists/sportsWidgetRows'
import { lazyView } from '@/ui/lazy/lazyView'
import { placeholder } from '@/ui/lazy/placeholder'
import { carouselRows } from './promotions/CarouselWidgetView'
import { TitleWidgetView } from './text/TitleWidgetView'
import { oneRow, type Renderer, type WidgetOnPage } from './widgetRenderer'

type AnyRenderer = Renderer<WidgetType>

/** Observable, so that a page that is already shown renders the widgets whose code arrives later. */
const registry = observable.map<string, AnyRenderer>({}, { deep: false })

const register = <T extends WidgetType>(type: T, renderer: Renderer<T>) =>
  runInAction(() => registry.set(type, renderer as AnyRenderer))

const placeholderOf = ({ widget }: { widget: Pick<CmsWidgetModel, 'estimatedHeight'> }) =>
  placeholder(widget.estimatedHeight)

/** A row that loads the renderer, and is then replaced by its rows. */
function loader<T extends WidgetType>(type: T, load: () => Promise<Renderer<T>>) {
  const Loader = lazyView<WidgetOnPage<T>>(
    async () => {
      register(type, await load())
      return () => null
    },
    { loading: placeholderOf },
  )
  return Object.assign(oneRow(Loader), { preload: Loader.preload })
}

// On most pages, but not on the home page's first screen.
const quickLinks = loader('quickLinks', async () => (await import('./links/QuickLinksWidgetView')).quickLinksRows)
const tabs = loader('tabs', async () => (await import('./tabs/TabsWidgetView')).tabsRows)

export const preloadCommonWidgets = () => Promise.all([quickLinks.preload(), tabs.preload()])

/** Registered by the casino and the social features when they start. */
type FeatureWidget =
  | 'casino'
  | 'casinoFilterBar'
  | 'chatRoom'
  | 'doubleRowWidget'
  | 'feeds'
  | 'heroWidget'
  | 'leaderboard'
  | 'recommended'

/** The CMS knows these, and this app doesn't draw them. */
const unsupported = ['leaguePageTabs', 'nativeLinks', 'popularLeagueLinks', 'sportsAndLeagues'] as const
export const isUnsupported = (type: string) => (unsupported as readonly string[]).includes(type)

const renderers: { [T in Exclude<WidgetType, FeatureWidget | (typeof unsupported)[number]>]: Renderer<T> } = {
  carousel: carouselRows,
  quickLinks,
  // One row per event, so that the page's list can virtualise them.
  sports: (key, { widget }) => sportsWidgetRows(key, widget),
  tabs,
  title: oneRow(TitleWidgetView),
  boostsSpecialsBets: loader(
    'boostsSpecialsBets',
    async () => (await import('./sports/BoostsSpecialsBetsWidgetView')).boostsRows,
  ),
  leagueSchedule: loader(
    'leagueSchedule',
    async () => (await import('./sports/LeagueScheduleWidgetView')).leagueScheduleRows,
  ),
  markdown: loader('markdown', async () => (await import('./text/MarkdownWidgetView')).markdownRows),
  promotion: loader('promotion', async () => (await import('./promotions/PromotionWidgetView')).promotionRows),
  richText: loader('richText', async () => (await import('./text/MarkdownWidgetView')).richTextRows),
  socialLinks: loader('socialLinks', async () => (await import('./links/SocialLinksWidgetView')).socialLinksRows),
  sportsMenu: loader('sportsMenu', async () => (await import('./sports/SportsMenuWidgetView')).sportsMenuRows),
  tree: loader('tree', async () => (await import('./sports/TreeWidgetView')).treeRows),
  videoLink: loader('videoLink', async () => (await import('./video/VideoLinkWidgetView')).videoLinkRows),
}

type Preload = () => Promise<unknown>

/** For the `start.ts` of a higher feature whose widget appears on content pages, and always shows something. */
export function registerWidget<T extends FeatureWidget>(
  type: T,
  load: () => Promise<ComponentType<WidgetOnPage<T>>>,
): Preload {
  const View = lazyView(load, { loading: placeholderOf })
  register(type, oneRow(View))
  return View.preload
}

/** Like `registerWidget`, for a widget that may be empty, or whose entries must be rows so that they are virtualised. */
export function registerListWidget<T extends FeatureWidget>(type: T, load: () => Promise<Renderer<T>>): Preload {
  const rows = loader(type, load)
  register(type, rows)
  return rows.preload
}

/** A widget's renderer; undefined for an unsupported type, and until the widget's feature has started. */
export const getWidget = ({ type }: Pick<CmsWidgetModel, 'type'>): AnyRenderer | undefined =>
  registry.get(type) ??
  (Object.hasOwn(renderers, type) ? (renderers[type as keyof typeof renderers] as AnyRenderer) : undefined)

/** Until then a row in the widget's place loads it. */
export const isCodeLoading = (widget: Pick<CmsWidgetModel, 'type'>): boolean => 'preload' in (getWidget(widget) ?? {})
