import type { RouteParams } from '@/base/appStore'
import { eventOf } from '@/sports/event/eventOf'
import type { NavOptions } from '@/sports/event/eventViewNavOptions'

/** What stands above the page of an outright. */
export function outrightNavigationOptions(params: RouteParams): NavOptions {
  const { sport = '', name = '', compName = '' } = eventOf(params) ?? {}
  return { activeSport: sport, title: name, subtitle: compName }
}
