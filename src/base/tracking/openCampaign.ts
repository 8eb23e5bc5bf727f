import { Globals } from '@/base/Globals'

/** Opens an ad campaign's target. The attribution service sends it as an object or as JSON. */
export function openCampaign(data: unknown): void {
  const value = String(recordOf(data)?.deep_link_value)
  if (value === 'promotions') Globals.navigate('CMS', { route: 'promotions', fallback: 'home' })
  else Globals.navigate(value === 'sports' ? 'ALL_SPORTS' : 'POPULAR')
}

function recordOf(data: unknown): { deep_link_value?: unknown } | null | undefined {
  if (typeof data !== 'string') return data as object
  try {
    return JSON.parse(data)
  } catch {
    return undefined
  }
}
