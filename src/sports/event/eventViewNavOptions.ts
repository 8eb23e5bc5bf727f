import type { RouteParams } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { core } from '@/core'
import type { NavOptions } from '@/ui/header/NavOptions'
import { eventOf } from './eventOf'

/** Header options of an event page; none while the event is unknown. */
export function eventViewNavOptions(params: RouteParams): NavOptions | undefined {
  const event = eventOf(params)
  if (!event) return undefined
  const { sport: activeSport, name, catName, compId, compName } = event
  if (Globals.Features('sportMenu.showInSportsViews')) return { activeSport }
  if (!Globals.Features('events.displayEventNameInEventViewHeader')) return { activeSport, title: '' }
  const competition = core.sports.tree.getNodeName(compId, compName)
  return { activeSport, title: name, subtitle: `${catName}, ${competition}` }
}
