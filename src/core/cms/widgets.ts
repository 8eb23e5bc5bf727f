import type { WidgetRecord, WidgetType } from '@/core/wire/wireCms'
import { BoostsWidget } from './BoostsWidget'
import { CarouselWidget } from './CarouselWidget'
import { CmsWidgetModel } from './CmsWidgetModel'
import { LeagueScheduleWidget } from './LeagueScheduleWidget'
import { PromotionWidget } from './PromotionWidget'
import { QuickLinksWidget } from './QuickLinksWidget'
import { SportsMenuWidget } from './SportsMenuWidget'
import { SportsWidget } from './SportsWidget'
import { TabsWidget } from './TabsWidget'
import { TreeWidget } from './TreeWidget'

/** Classes of widgets, for screens that build one of their own. */
export const widgets = {
  CmsWidgetModel,
  PromotionWidget,
  CarouselWidget,
  SportsWidget,
  LeagueScheduleWidget,
  TreeWidget,
  QuickLinksWidget,
  TabsWidget,
  SportsMenuWidget,
  BoostsWidget,
}

/** A type without a class of its own needs nothing but its settings. */
const classOfType = {
  promotion: PromotionWidget,
  carousel: CarouselWidget,
  sports: SportsWidget,
  leagueSchedule: LeagueScheduleWidget,
  tree: TreeWidget,
  quickLinks: QuickLinksWidget,
  tabs: TabsWidget,
  sportsMenu: SportsMenuWidget,
  boostsSpecialsBets: BoostsWidget,
}

type WidgetClass = new (...given: ConstructorParameters<typeof CmsWidgetModel>) => CmsWidgetModel

export function createWidget({ type, props, estimatedHeight }: WidgetRecord, route: string): CmsWidgetModel {
  const known = (classOfType as Partial<Record<WidgetType, unknown>>)[type] as WidgetClass | undefined
  return new (known ?? CmsWidgetModel)(props, type, route, estimatedHeight)
}
