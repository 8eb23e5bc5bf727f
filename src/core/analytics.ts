/*
 * Turns a fixed list of action names into event strings once, when the module loads, and passes
 * them on to the trackers that a loader supplies. Calling start stores the permission and, once
 * the loader resolves, the providers, before it initialises the enabled ones; track can therefore
 * forward while an init is still pending. Until permission and providers are both there, actions
 * are dropped, not queued. Provider calls go through quietly, which turns a throw or a rejection
 * into a warning.
 */
import { devWarn } from '@/platform/devWarn'

const names = [
  'navigate',
  'sportClicked',
  'ingameClicked',
  'promotionsClicked',
  'menuClicked',
  'loginClicked',
  'homeJoinNow',
  'loginSubmitted',
  'loginJoinnow',
  'loginSuccess',
  'joinnowExit',
  'joinnowSubmitted',
  'registerSubmitted',
  'registerError',
  'registerSuccess',
  'registerVerifyId',
  'placebetClicked',
  'placebetSuccessSport',
  'deposit',
  'firstDeposit',
  'withdraw',
  'casinoGameOpen',
] as const

type ActionName = (typeof names)[number]

export interface TrackingAction {
  action: string
}

export interface TrackingProvider {
  name: string
  enabled: unknown
  store?: unknown
  init?(): Promise<boolean>
  track?(event: string, data?: object): void
  trackNavigation?: unknown
  trackNav?(screen: string): void
}

/** Actions counted per sport. The caller replaces the placeholder with the sport code. */
const bySport = new Set<ActionName>(['sportClicked', 'placebetSuccessSport'])

/**
 * 'homeJoinNow' becomes 'home_join_now', and 'sportClicked' becomes 'sport_clicked_{SPORT}'.
 */
const textOf = (name: ActionName) =>
  name.replace(/[A-Z]/g, (letter) => `_${letter.toLowerCase()}`) + (bySport.has(name) ? '_{SPORT}' : '')

const actions = Object.fromEntries(names.map((name) => [name, { action: textOf(name) }])) as Record<
  ActionName,
  TrackingAction
>

/** A failing tracker must affect neither the others nor the customer. */
async function quietly(provider: TrackingProvider, work: () => unknown): Promise<void> {
  try {
    await work()
  } catch (error) {
    devWarn(`The tracker ${provider.name} failed`, error)
  }
}

/** Outside production, tracking is opt-in. */
let isAllowed = false

export const analytics = {
  actions,
  trackingProviders: [] as TrackingProvider[],

  async start(allowTracking: boolean, _platform: 'NATIVE', loader: () => Promise<TrackingProvider[]>): Promise<void> {
    isAllowed = allowTracking
    const providers = await loader()
    analytics.trackingProviders = providers
    // Since quietly catches a failing init, one bad tracker does not make Promise.all reject
    // before the others are done.
    await Promise.all(
      providers.filter(({ enabled }) => enabled).map((provider) => quietly(provider, () => provider.init?.())),
    )
  },

  /** Forwards an action. A per-sport action is passed as its string. */
  track(action: TrackingAction | string, data?: object, route?: string): void {
    if (!isAllowed) return
    const text = typeof action === 'string' ? action : action.action
    for (const provider of analytics.trackingProviders) {
      // Read again for each action, so a provider can switch itself off after start.
      if (!provider.enabled) continue
      void quietly(provider, () => provider.track?.(text, data))
      // The route goes out in addition to the plain event, and only to providers that ask for
      // navigation.
      if (text === actions.navigate.action && provider.trackNavigation && route !== undefined)
        void quietly(provider, () => provider.trackNav?.(route))
    }
  },
}
