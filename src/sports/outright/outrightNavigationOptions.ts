import type { RouteParams } from '@/base/appStore'
import { eventOf } from '@/sports/event/eventOf'
import type { NavOptions } from '@/ui/header/NavOptions'

/** Header options of an outright's page. */
export function outrightNavigationOptions(params: RouteParams): NavOptions {
  const { sport = '', name = '', compName = '' } = eventOf(params) ?? {}
  return { activeSport: sport, title: name, subtitle: compName }
}
