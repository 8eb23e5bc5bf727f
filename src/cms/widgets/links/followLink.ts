import { createContext } from 'react'
import { contentRouteOf, openLink } from '@/base/webToAppRoute'

const hasScheme = /^[a-z]+:/i

/** Set by a modal that stays when a link is followed: its text's links would open their pages beneath it. */
export const PageReader = createContext<((route: string) => void) | undefined>(undefined)

/**
 * Links to the operator's site open in the app, all others externally. A path without a host is ignored. `read` takes
 * the CMS pages.
 */
export function followLink(href: string, read?: (route: string) => void): void {
  if (!hasScheme.test(href)) return
  const route = read && contentRouteOf(href)
  if (route) read(route)
  else openLink(href)
}
