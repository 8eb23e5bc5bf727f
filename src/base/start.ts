/*
 * Connects the stores of this layer: maintenance checks go to `appStatusStore`, and navigation and
 * screen tracking to `analyticsStore`.
 */
import { domainStore } from '@/config/domainStore'
import { core } from '@/core'
import { appStatusStore } from './appStatusStore'
import { trackNavigation, trackScreen } from './appStore'
import { onBooted } from './lifecycle'
import { analyticsStore } from './tracking/analyticsStore'

export function start(): void {
  domainStore.maintenance = {
    check: () => void appStatusStore.isSiteInMaintenanceMode(),
    clearOverride: () => appStatusStore.setOverrideMaintenanceMode(false),
  }
  trackNavigation.fill((routeName) => analyticsStore.track(core.analytics.actions.navigate, {}, routeName))
  trackScreen.fill(analyticsStore.trackScreen)
  // `onBooted` replays, so analytics would start even if the boot had finished before this line.
  onBooted.add(analyticsStore.start)
}
