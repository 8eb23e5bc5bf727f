import { Globals } from '@/base/Globals'
import { onLink } from '@/base/lifecycle'
import { membersOf } from '@/core/wire/checks'
import { parseJson } from '@/core/wire/parseJson'

/** Opens an ad campaign's target. The attribution service sends it as an object or as JSON. */
export function openCampaign(data: unknown): void {
  const value = String(membersOf(typeof data === 'string' ? parseJson(data) : data).deep_link_value)
  void onLink.run()
  if (value === 'promotions') Globals.navigate('CMS', { route: 'promotions', fallback: 'home' })
  else Globals.navigate(value === 'sports' ? 'ALL_SPORTS' : 'POPULAR')
}
