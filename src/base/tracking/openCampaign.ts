import type { RouteParams } from '@/base/appStore'
import { Globals } from '@/base/Globals'

const pages: Readonly<Record<string, [routeName: string, params?: RouteParams]>> = {
  promotions: ['CMS', { route: 'promotions', fallback: 'home' }],
  sports: ['ALL_SPORTS'],
}

/** Opens what an advertisement was about. The attribution service tells it as a record or as its JSON text. */
export function openCampaign(data: unknown): void {
  const value = String(recordOf(data)?.deep_link_value)
  const [routeName, params = {}] = (Object.hasOwn(pages, value) && pages[value]) || ['POPULAR']
  Globals.navigate(routeName, { ...params })
}

function recordOf(data: unknown): { deep_link_value?: unknown } | null | undefined {
  if (typeof data !== 'string') return data as object
  try {
    return JSON.parse(data)
  } catch {
    return undefined
  }
}
