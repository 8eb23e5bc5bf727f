import { Globals } from '../../base/Globals'
import { webToAppRoute } from '../../base/webToAppRoute'
import { domainStore } from '../../config/domainStore'
import { openOutside } from '../../platform/openOutside'

/** Links to the operator's site open the page in the app. A path without a site leads nowhere. */
export function followLink(href: string): void {
  if (!href.startsWith('http')) return
  if (!domainStore.isWebsiteUrl(href)) return openOutside(href)
  const [, path, ...more] = href.split(Globals.language || '\n')
  webToAppRoute(path === undefined || more.length ? href : path)
}
