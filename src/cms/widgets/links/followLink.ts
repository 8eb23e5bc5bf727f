import { Globals } from '@/base/Globals'
import { openLink } from '@/base/webToAppRoute'
import { domainStore } from '@/config/domainStore'
import { openOutside } from '@/platform/links/openOutside'

const hasScheme = /^[a-z]+:/i

/** Links to the operator's site open in the app, all others externally. A path without a host is ignored. */
export function followLink(href: string): void {
  if (!hasScheme.test(href)) return
  if (!domainStore.isWebsiteUrl(href)) return openOutside(href)
  const [, path, ...more] = href.split(Globals.language || '\n')
  openLink(path === undefined || more.length ? href : path)
}
