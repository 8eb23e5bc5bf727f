import { observable, runInAction } from 'mobx'
import type { ComponentType } from 'react'
import type {
  BoostsWidget,
  CarouselWidget,
  CmsWidgetModel,
  LeagueScheduleWidget,
  PromotionWidget,
  QuickLinksWidget,
  SportsMenuWidget,
  SportsWidget,
  TabsWidget,
  TreeWidget,
  WidgetType,
} from '@/core'
import { row, type ListRow } from '@/sports/lists/ListRow'
import { sportsWidgetRows } from '@/sports/lists/sportsWidgetRows'
import { lazyView } from '@/ui/lazy/lazyView'
import { CarouselWidgetView } from './promotions/CarouselWidgetView'
import { TitleWidgetView } from './text/TitleWidgetView'

interface OwnModels {
  boostsSpecialsBets: BoostsWidget
  carousel: CarouselWidget
  leagueSchedule: LeagueScheduleWidget
  promotion: PromotionWidget
  quickLinks: QuickLinksWidget
  sports: SportsWidget
  sportsMenu: SportsMenuWidget
  tabs: TabsWidget
  tree: TreeWidget
}

/** What every widget gets from its page. */
export interface WidgetOnPage<T extends WidgetType> {
  widget: T extends keyof OwnModels ? OwnModels[T] : CmsWidgetModel<T>
  /** The route of the page, or of the inline tab's page. */
  route: string
  /** The content below the tabs belongs to a tab's page. */
  inline: boolean
  updateRoute: (route: string, inline?: boolean, suffix?: string) => unknown
}

type Renderer<T extends WidgetType> = (key: string, props: WidgetOnPage<T>) => ListRow[]
type AnyRenderer = Renderer<WidgetType>

/** Most widgets are one row of the page. */
const oneRow =
  <Props extends object>(View: ComponentType<Props>) =>
  (key: string, props: Props) => [row(key, View, props)]

/** Rarely used widgets load lazily. */
const later = <Props extends object>(load: () => Promise<ComponentType<Props>>) => oneRow(lazyView(load))

// On most pages, but not on the home page's first screen.
const QuickLinksWidgetView = lazyView(async () => (await import('./links/QuickLinksWidgetView')).QuickLinksWidgetView)
const TabsWidgetView = lazyView(async () => (await import('./tabs/TabsWidgetView')).TabsWidgetView)

export const preloadCommonWidgets = () => Promise.all([QuickLinksWidgetView.preload(), TabsWidgetView.preload()])

const renderers: { [T in WidgetType]?: Renderer<T> } = {
  carousel: oneRow(CarouselWidgetView),
  quickLinks: oneRow(QuickLinksWidgetView),
  // One row per event, so that the page's list can virtualise them.
  sports: (key, { widget }) => sportsWidgetRows(key, widget),
  tabs: oneRow(TabsWidgetView),
  title: oneRow(TitleWidgetView),
  boostsSpecialsBets: later(
    async () => (await import('./sports/BoostsSpecialsBetsWidgetView')).BoostsSpecialsBetsWidgetView,
  ),
  leagueSchedule: later(async () => (await import('./sports/LeagueScheduleWidgetView')).LeagueScheduleWidgetView),
  markdown: later(async () => (await import('./text/MarkdownWidgetView')).MarkdownWidgetView),
  promotion: later(async () => (await import('./promotions/PromotionWidgetView')).PromotionWidgetView),
  richText: later(async () => (await import('./text/MarkdownWidgetView')).RichTextWidgetView),
  socialLinks: later(async () => (await import('./links/SocialLinksWidgetView')).SocialLinksWidgetView),
  sportsMenu: later(async () => (await import('./sports/SportsMenuWidgetView')).SportsMenuWidgetView),
  tree: later(async () => (await import('./sports/TreeWidgetView')).TreeWidgetView),
  videoLink: later(async () => (await import('./video/VideoLinkWidgetView')).VideoLinkWidgetView),
}

/** Observable, so that a page that is already shown renders the widgets of a feature that starts later. */
const registry = observable.map(Object.entries(renderers) as [string, AnyRenderer][], { deep: false })

/** For the `start.ts` of a higher feature whose widgets appear on content pages. */
export function registerWidget<T extends WidgetType>(
  type: T,
  load: () => Promise<ComponentType<WidgetOnPage<T>>>,
): void {
  runInAction(() => registry.set(type, later(load) as AnyRenderer))
}

/** Like `registerWidget`, for a long list whose entries must be rows of the page, so that they are virtualised. */
export function registerListWidget<T extends WidgetType>(type: T, load: () => Promise<Renderer<T>>): void {
  registerWidget(type, async () => {
    const renderer = await load()
    runInAction(() => registry.set(type, renderer as AnyRenderer))
    return () => null
  })
}

/** A widget's renderer; undefined for an unsupported type. */
export const getWidget = ({ type }: Pick<CmsWidgetModel, 'type'>): AnyRenderer | undefined => registry.get(type)
