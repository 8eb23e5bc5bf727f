import { reaction } from 'mobx'
import { LazyAppRoot } from '@/app/shell/lazyRoots'
import { appStatusStore } from '@/base/appStatusStore'
import { appStore } from '@/base/appStore'
import { connectivityStore } from '@/base/connectivityStore'
import { Globals, type TextParams } from '@/base/Globals'
import { onBooted, onBootLoad } from '@/base/lifecycle'
import { detectJurisdiction } from '@/base/sessionSteps'
import { webToAppRoute } from '@/base/webToAppRoute'
import { buildSettings } from '@/brand/buildSettings'
import { defaultOddsFormat } from '@/config/defaultOddsFormat'
import { domainStore } from '@/config/domainStore'
import { buildFeature } from '@/config/features'
import { core } from '@/core'
import { localeStore } from '@/i18n/localeStore'
import { segmentStore } from '@/net/segmentStore'
import { watchOrientation } from '@/platform/orientation'
import { storage } from '@/platform/storage'
import { headerStrips } from '@/session/account/headerStrips'
import { expectedCustomer } from '@/session/login/expectedCustomer'
import { followAppState } from './appState'
import { BootSequence } from './BootSequence'
import { followSleep } from './followSleep'
import { prefetchHome } from './homePage'
import { logoutAfterKill } from './killCheck'

const translate = (key: string, params?: TextParams) => localeStore.translate(key, params)

/** Later stages read what earlier ones have loaded. */
export const bootSequence = new BootSequence([
  [{ name: 'logout after a kill', run: logoutAfterKill }],
  [{ name: 'jurisdiction', run: () => (domainStore.multipleLocations ? detectJurisdiction() : undefined) }],
  [
    { name: 'texts', run: () => localeStore.init(buildFeature('american') === true) },
    { name: 'segment settings', run: loadSettings },
  ],
  [{ name: 'client core', run: startCore }],
  [
    { name: 'home page', run: prefetchHome },
    // Runs the shell's code while the core waits for its first replies.
    { name: 'frame', run: loadFrame },
    { name: 'data for the frame', run: () => onBootLoad.run() },
  ],
])

/** Those of the customer who is about to return: they decide on the first page, and even on the header's height. */
async function loadSettings(): Promise<void> {
  const [token] = await Promise.all([expectedCustomer.look(), headerStrips.read()])
  // The server may refuse a session that has ended.
  await segmentStore.fetch(token).catch((error: unknown) => {
    if (!token) throw error
    return segmentStore.fetch()
  })
}

async function startCore(): Promise<void> {
  await core.init({
    navigate: (url, params) => webToAppRoute(url, params?.fallback),
    domain: domainStore.domain,
    features: () => appStore.liveFeatures,
    translate: (key, params) => translate(key, params) ?? '',
    priceFormat: defaultOddsFormat(),
    locale: () => segmentStore.segment,
    deviceType: 'mobile_native',
    brandCode: segmentStore.brandCode,
    brand: segmentStore.brandCode,
    channel: segmentStore.channelCode,
    channelId: () => segmentStore.channelId,
    segment: segmentStore.cmsCode,
    layoutSegment: segmentStore.forLayoutSegmentCode,
    amazonS3Url: segmentStore.amazonS3Url,
    endpoints: { voidBridge: buildSettings.voidBridgeUrl, cdn: buildSettings.cdnUrl },
  })
  core.storage.storage = storage
}

async function loadFrame(): Promise<void> {
  await LazyAppRoot.preload()
  if (!LazyAppRoot.isLoaded()) throw new Error('The code of the frame is missing')
}

/** The streams are the first to notice an outage, and the last to notice that it is over. */
function followBreaks(): void {
  core.sportWS.onConnected = () => void core.sports.tree.update()
  // Also from Wi-Fi to mobile data, without a moment offline.
  reaction(
    () => connectivityStore.connectionType,
    (type, before) => before && type !== 'none' && core.reconnect(),
  )
  reaction(
    () => core.sportWS.isConnected() && appStatusStore.isInMaintenanceMode,
    (mayBeOver) => mayBeOver && appStatusStore.isSiteInMaintenanceMode(),
  )
  reaction(
    () => appStatusStore.isInMaintenanceMode,
    (isClosed) => !isClosed && [core.sportWS, core.accountWS].forEach(({ socket }) => socket.wake()),
  )
}

/** Runs once per process, and completes as soon as the network and the server allow. */
export async function boot(): Promise<void> {
  followBreaks()
  await bootSequence.run()
  Globals.install({
    codes: segmentStore,
    texts: translate,
    language: localeStore.locale,
    oddsType: defaultOddsFormat(),
  })
  localeStore.localeToCountry(localeStore.locale)
  watchOrientation(appStore.onOrientationDidChange)
  followAppState()
  followSleep()
  appStore.completeBoot()
  void onBooted.run()
}
