import type { CmsPageReply, WidgetProps, WidgetRecord, WidgetType } from '@/core/wire/wireCms'

/** Heights in points, to avoid layout shift when content loads. Text widgets size themselves. */
const heights: Partial<Record<WidgetType, number>> = {
  carousel: 170,
  promotion: 256,
  quickLinks: 88,
  tabs: 44,
  title: 44,
  sports: 420,
  boostsSpecialsBets: 260,
  tree: 300,
  leagueSchedule: 300,
  sportsMenu: 460,
  casinoFilterBar: 44,
  heroWidget: 240,
  doubleRowWidget: 320,
  casino: 220,
}
const screenHeight = 900

export function widget<T extends WidgetType>(type: T, props: WidgetProps<T>, height = heights[type]): WidgetRecord {
  return { type, props, ...(height && { estimatedHeight: height }) } as WidgetRecord
}

/** One widget per row, plus skeletons of the same size for the first screenful. */
export function pageOf(served: string, widgets: readonly WidgetRecord[]): CmsPageReply {
  const skeleton: CmsPageReply['skeleton'] = []
  let height = 0
  for (const [position, { type, estimatedHeight = 160 }] of widgets.entries()) {
    if (height >= screenHeight) break
    height += estimatedHeight
    skeleton.push({ key: `${type}${position}`, width: '100%', height: estimatedHeight })
  }
  return { served, rows: widgets.map((each) => [each]), skeleton }
}
