import type { Visit } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { pageOf } from '@/base/routeTable'
import { core } from '@/core'
import { eventOf } from '@/sports/event/eventOf'
import { titleOf } from './routes'

/** "responsible-gaming" is "Responsible gaming" and "MyBetsView" is "My bets". An id says nothing. */
function sentence(name: string): string {
  const words = name
    .replace(/^\d+$|_VIEW$|View$/, '')
    .replaceAll(/[-_]|(?=[A-Z][a-z])/g, ' ')
    .trim()
    .toLowerCase()
  return words.charAt(0).toUpperCase() + words.slice(1)
}

/** What the browser calls the page in its tab, its history and its bookmarks; empty for the home page. */
export function pageTitle({ routeName, params, route }: Visit): string {
  const name = route.replace(/\?.*/, '').replace(/.*\//, '')
  if (name === 'home') return ''
  const info = Globals.Features('footer.links.mainLinks').find((link) => link.route === route)
  return (
    titleOf(pageOf(routeName)) ||
    eventOf(params)?.name ||
    core.sports.tree.getNodeName(String(params.countryId ?? params.compId ?? '')) ||
    (info && Globals.translate(info.text)) ||
    Globals.translate(`sport.name.${params.sport ?? name}`.toLowerCase(), sentence(name))
  )
}
