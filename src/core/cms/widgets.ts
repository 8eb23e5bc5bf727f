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

/** Widget classes, for screens that create their own. */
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

/** Types not listed here need only their settings. */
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
