import { computed } from 'mobx'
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

/** A widget's rows. With nothing to show it has none, or only rows of height 0, so that the page can tell. */
export type Renderer<T extends WidgetType> = (key: string, props: WidgetOnPage<T>) => ListRow[]

/** Most widgets are one row, while they have content. */
export const oneRow =
  <Props extends object>(View: ComponentType<Props>, hasContent: (props: Props) => unknown = () => true) =>
  (key: string, props: Props): ListRow[] =>
    // Computed, so that the page renders again only when the answer changes.
    computed(() => Boolean(hasContent(props))).get() ? [row(key, View, props)] : []
