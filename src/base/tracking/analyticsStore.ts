/*
 * Joins the app to its third-party trackers by two paths. Actions go to core.analytics, which is
 * given the trackers' providers at the start; pages, views, properties and logins are emitted
 * straight to every tracker in the list. The providers share a kind of context that holds settings
 * and functions which ask the device or the session when called.
 */
import { makeAutoObservable } from 'mobx'
import { Platform } from 'react-native'
import type { RouteParams } from '@/base/appStore'
import { deepLinkHandler } from '@/base/deepLinkHandler'
import { domainStore } from '@/config/domainStore'
import { buildFeature } from '@/config/features'
import { core, type TrackingAction } from '@/core'
import { session } from '@/core/session'
import { devWarn } from '@/platform/devWarn'
import { crashReports } from '@/platform/errors/crashReports'
import { push } from '@/platform/push'
import { adTracking } from '@/platform/trackers/adTracking'
import { airship } from '@/platform/trackers/airship'
import { appsFlyer } from '@/platform/trackers/appsFlyer'
import { facebook } from '@/platform/trackers/facebook'
import { firebase } from '@/platform/trackers/firebase'
import { marketingCloud } from '@/platform/trackers/marketingCloud'
import { optimove } from '@/platform/trackers/optimove'
import { singular } from '@/platform/trackers/singular'
import type { Facts, TrackedEvents, TrackerContext } from '@/platform/trackers/TrackerRow'
import { openCampaign } from './openCampaign'
import { otherLevelsTracker } from './otherLevelsTracker'
import { segmentTracker } from './segmentTracker'
import { Tracker } from './Tracker'
import { xtremePushTracker } from './xtremePushTracker'

/** All third-party trackers. */
const trackers = [
  new Tracker(airship),
  new Tracker(appsFlyer),
  new Tracker(firebase),
  new Tracker(singular),
  new Tracker(facebook),
  segmentTracker,
  new Tracker(optimove),
  new Tracker(marketingCloud),
  xtremePushTracker,
  otherLevelsTracker,
]

/**
 * The call is made inside the try, so a service that throws at once is handled like one that
 * rejects. Without the await, a rejection would pass the catch.
 */
const orNothing = async <T>(ask: () => Promise<T>): Promise<T | undefined> => {
  try {
    return await ask()
  } catch (error) {
    devWarn('A service of the device did not answer a tracker', error)
    return undefined
  }
}

/** Sends app events to third-party trackers. */
class AnalyticsStore {
  private adTrackingAnswer: Promise<boolean> | undefined

  constructor() {
    // The stored promise is no state to observe. The binding is needed because contextOf and
    // allowsAdTracking are handed over as bare functions and still use this.
    makeAutoObservable<this, 'adTrackingAnswer'>(this, { adTrackingAnswer: false }, { autoBind: true })
  }

  /** Outside production, only when the build or a tester enables it. */
  get allowTracking(): boolean {
    return domainStore.isProd || buildFeature('tracking.allowTrackingDev') === true || domainStore.allowDevAnalytics
  }

  async start(): Promise<void> {
    crashReports.log('App mounted.')
    await core.analytics.start(this.allowTracking, 'NATIVE', async () =>
      trackers.map((tracker) => tracker.provider(this.contextOf)),
    )
  }

  track(action: TrackingAction | string, facts: Facts = {}, route?: string): void {
    core.analytics.track(action, facts, route)
  }

  /** A deposit, withdrawal or bet. Some services count only the bare action, so a brand can have that sent first. */
  trackAmount(action: TrackingAction | string, amount: number): void {
    // With the setting on, a deposit of 25 is tracked first without facts and then with amount 25.
    if (buildFeature('tracking.booleanTracking')) this.track(action)
    this.track(action, { amount })
  }

  /** Tracks a page by its web path. Route parameters can be anything, so only known primitive ones are sent. */
  trackScreen(route: string, params: RouteParams): void {
    // A parameter set to 0 or an empty text is kept; undefined drops out.
    const entries = trackedParams.flatMap((name) => (params[name] === undefined ? [] : [[name, params[name]]]))
    this.emit('page', route.split(/[?#]/)[0] ?? '', Object.fromEntries(entries))
  }

  /** Tracks the view in use, labelled with its owner's name. */
  setCurrentScreen(name: string, owner?: object): void {
    if (this.allowTracking) this.emit('view', name, owner?.constructor.name || 'undefinedScreenClass')
  }

  setUserProperty(name: string, value: string | number): void {
    // The number 0 passes this check and is sent as '0'.
    if (name && value !== '') this.emit('property', name, String(value))
  }

  afterLogin(email: string, accountId: string | number): void {
    this.emit('login', String(accountId), email)
  }

  /** Whether the customer allows ad tracking, or the system has no such question. Asked once, when it first matters. */
  private allowsAdTracking(): Promise<boolean> {
    // The promise is stored before it settles, so trackers asking at the same time share one
    // question. A failed request becomes undefined, counts as no, and is not repeated.
    this.adTrackingAnswer ??= orNothing(() => adTracking.service.requestPermission()).then(
      (answer) => answer === 'authorized' || answer === 'unavailable',
    )
    return this.adTrackingAnswer
  }

  private emit<Kind extends keyof TrackedEvents>(kind: Kind, ...news: TrackedEvents[Kind]): void {
    for (const tracker of trackers) tracker.emit(kind, ...news)
  }

  /**
   * The platform and isProd are fixed when the context is made. The currency is a function, so a
   * tracker reads the one of the current session at each call.
   */
  private contextOf(settings: Facts): TrackerContext {
    return {
      settings,
      platform: Platform.OS,
      isProd: domainStore.isProd,
      allowsAdTracking: this.allowsAdTracking,
      currency: () => session.currency,
      // Without permission the device is not asked for the id at all; the result is undefined, as
      // it is when the service fails.
      advertisingId: async () =>
        (await this.allowsAdTracking()) ? orNothing(() => adTracking.service.advertisingId()) : undefined,
      pushToken: () => orNothing(() => push.service.token()),
      openLink: deepLinkHandler.later(deepLinkHandler.handleOpenURL),
      openCampaign: deepLinkHandler.later(openCampaign),
    }
  }
}

/**
 * trackScreen sends these values as they are, so a name whose value can be private must not be
 * added.
 */
const trackedParams = ['sport', 'compId', 'compName', 'countryId', 'eventId', 'gameId', 'gameName', 'fallback'] as const

export const analyticsStore = new AnalyticsStore()
