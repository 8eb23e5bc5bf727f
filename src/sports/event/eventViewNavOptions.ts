import type { RouteParams } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { core } from '@/core'
import type { NavOptions } from '@/ui/header/NavOptions'
import { eventOf } from './eventOf'

/** Header options of an event page. Its body has the way back only where the sports slider is the header. */
export function eventViewNavOptions(params: RouteParams): NavOptions | undefined {
  const event = eventOf(params)
  const hasSlider = Globals.Features('sportMenu.showInSportsViews')
  if (!event) return hasSlider ? undefined : { title: '' }
  const { sport: activeSport, name, catName, compId, compName } = event
  if (hasSlider) return { activeSport }
  if (!Globals.Features('events.displayEventNameInEventViewHeader')) return { activeSport, title: '' }
  const competition = core.sports.tree.getNodeName(compId, compName)
  return { activeSport, title: name, subtitle: `${catName}, ${competition}` }
}
