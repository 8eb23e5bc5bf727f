import type { Visit } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { pageOf } from '@/base/routeTable'
import { core } from '@/core'
import { eventOf } from '@/sports/event/eventOf'
import { titleOf } from './routes'

/** "responsible-gaming" is "Responsible gaming". */
const sentence = (name: string) =>
  name.charAt(0).toUpperCase() +
  name
    .slice(1)
    .replaceAll(/[-_]|(?=[A-Z][a-z])/g, ' ')
    .toLowerCase()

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
