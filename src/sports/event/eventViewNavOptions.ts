import type { RouteParams } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { core } from '@/core'
import { eventOf } from './eventOf'

export interface NavOptions {
  /** Marked in the sport slider. */
  activeSport: string
  /** Of the bar with the way back. None: there is no such bar. */
  title?: string
  subtitle?: string
}

/** What stands above the page of an event. Nothing while the event is not known. */
export function eventViewNavOptions(params: RouteParams): NavOptions | undefined {
  const event = eventOf(params)
  if (!event) return undefined
  const { sport: activeSport, name, catName, compId, compName } = event
  if (Globals.Features('sportMenu.showInSportsViews')) return { activeSport }
  if (!Globals.Features('events.displayEventNameInEventViewHeader')) return { activeSport, title: '' }
  const competition = core.sports.tree.getNodeName(compId, compName)
  return { activeSport, title: name, subtitle: `${catName}, ${competition}` }
}
