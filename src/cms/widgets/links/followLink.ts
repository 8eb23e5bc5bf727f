import { createContext } from 'react'
import { Globals } from '@/base/Globals'
import { contentRouteOf, openLink } from '@/base/webToAppRoute'
import { domainStore } from '@/config/domainStore'
import { openOutside } from '@/platform/links/openOutside'

const hasScheme = /^[a-z]+:/i

/** Set by a modal that stays when a link is followed: its text's links would open their pages beneath it. */
export const PageReader = createContext<((route: string) => void) | undefined>(undefined)

/**
 * Links to the operator's site open in the app, all others externally. A path without a host is ignored. `read` takes
 * the CMS pages.
 */
export function followLink(href: string, read?: (route: string) => void): void {
  if (!hasScheme.test(href)) return
  if (!domainStore.isWebsiteUrl(href)) return openOutside(href)
  const [, path, ...more] = href.split(Globals.language || '\n')
  const link = path === undefined || more.length ? href : path
  const route = read && contentRouteOf(link)
  if (route) read(route)
  else openLink(link)
}
