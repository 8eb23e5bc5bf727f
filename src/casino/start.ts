/*
 * Connects the casino to the rest of the app: it fills the slots through which other code opens,
 * reads, sets and clears the search, and ties page changes, logout and socket events to the
 * casino's stores. None of this is undone here, so a second call to `start` would add its
 * reactions and listeners again.
 */
import { reaction } from 'mobx'
import { appStore } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { onLogout } from '@/base/lifecycle'
import { openCasinoSearch } from '@/base/modalSlots'
import { routeSection } from '@/base/routeSection'
import { casinoSearchText, clearCasino, searchCasino } from '@/cms/widgets/casinoSlots'
import { casino } from '@/core/casino/casino'
import { favourites } from '@/core/casino/favourites'
import { accountStreamingEvents } from '@/net/eventNames'
import { segmentStore } from '@/net/segmentStore'
import { WebSocketEventEmitter } from '@/net/WebSocketEventEmitter'
import { devWarn } from '@/platform/devWarn'
import { CasinoModule } from '@/platform/nativeModules/casinoModule'
import { storage } from '@/platform/storage'
import { accountStore } from '@/session/account/accountStore'
import { casinoStore } from './casinoStore'
import { casinoGameLaunch } from './game/CasinoGameLaunchPM'
import { registerCasinoViews } from './registerCasinoViews'

const favouritesKey = 'gameIds'

export function start(): void {
  registerCasinoViews()
  openCasinoSearch.fill(() => casinoStore.toggleSearchAllModal(true))
  casinoSearchText.fill(() => casino.searchFilter)
  searchCasino.fill((text) => void (casino.searchFilter = text))
  clearCasino.fill(casinoStore.clearCasino)
  casinoGameLaunch.mount()
  // Runs on later changes only, not for the visit that is current at startup.
  reaction(() => appStore.visit.opening, onPageChange)
  onLogout.add(() => casino.casinoGames.setRecentlyPlayedGames([]))

  // The storage must be set before the read below, which depends on it.
  favourites.setStorage(
    (text) => storage.setItem(favouritesKey, text),
    () => storage.getItem(favouritesKey),
  )
  void favourites.readFromStorage()

  const bus = WebSocketEventEmitter.getInstance()
  bus.on(accountStreamingEvents.W2G_TAX_EVENT, casinoStore.onW2GEventSocketStream)
  if (Globals.Features('casino.loadingProgressBar'))
    CasinoModule.addListener('DownloadProgress', casinoStore.setInprogressValues)
  if (Globals.Features('casino.jackpot.enabled')) {
    bus.on(accountStreamingEvents.JACKPOT_WS, casinoStore.jackpotSocketStream)
    // The tracked value is false outside the casino and otherwise a string of brand and currency,
    // so a change of either runs the controller again with true. Leaving the casino passes false.
    reaction(
      () => routeSection.isCasino && `${segmentStore.brandCode} ${accountStore.currency}`,
      (subscription) => casinoStore.jackpotSubscribeController(subscription !== false),
      { fireImmediately: true },
    )
  }
}

function onPageChange(): void {
  casinoStore.clearCasino()
  // A catalogue with no games yet is not loaded from here; this only refreshes one that already
  // has some.
  if (appStore.route.startsWith('/casino') && casino.casinoGames.count)
    casino.init().catch((error: unknown) => devWarn('The catalogue of games was not refreshed', error))
}
