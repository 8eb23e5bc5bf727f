import { reaction } from 'mobx'
import { Globals } from '@/base/Globals'
import { buildFeature } from '@/config/features'
import type { TrackingProvider } from '@/core'
import { session } from '@/core/session'
import { devWarn } from '@/platform/devWarn'
import { withoutSecrets } from '@/platform/errors/withoutSecrets'
import type { Handler, Facts, TrackedEvents, TrackerContext, TrackerRow } from '@/platform/trackers/TrackerRow'

interface Running<Sdk> {
  sdk: Sdk
  context: TrackerContext
}

/**
 * Runs one tracker row: loads the vendor's module if enabled and present, and forwards the events that it handles. A
 * disabled or missing tracker does nothing, and its errors never propagate.
 */
export class Tracker<Sdk extends object> {
  private settle: (running: Running<Sdk> | undefined) => void = () => {}
  /** Resolves to undefined without a module. Events sent before the start wait for it. */
  private readonly running = new Promise<Running<Sdk> | undefined>((resolve) => (this.settle = resolve))

  constructor(private readonly row: TrackerRow<Sdk>) {}

  get isOn(): boolean {
    const { name, serverMaySwitch } = this.row
    const feature = this.row.feature ?? (`tracking.${name}.enabled` as const)
    return Boolean(serverMaySwitch ? Globals.Features(feature) : buildFeature(feature))
  }

  /** This tracker as a provider for the client core's analytics. */
  provider(contextOf: (settings: Facts) => TrackerContext): TrackingProvider {
    const { name, action, navigation, serverMaySwitch } = this.row
    return {
      name,
      enabled: serverMaySwitch || this.isOn,
      store: this,
      init: () => this.start(contextOf),
      ...(action && { track: (event, facts) => this.emit('action', event, { ...facts }) }),
      ...(navigation && { trackNavigation: true, trackNav: (routeName) => this.emit('navigation', routeName) }),
    }
  }

  emit<Kind extends keyof TrackedEvents>(kind: Kind, ...news: TrackedEvents[Kind]): void {
    const handler = this.row[kind] as Handler<Sdk, Kind> | undefined
    if (handler) this.use((sdk, context) => handler(sdk, withoutSecrets(news) as TrackedEvents[Kind], context))
  }

  /** For calls specific to this service. */
  use(work: (sdk: Sdk, context: TrackerContext) => unknown): void {
    if (!this.isOn) return
    this.running
      .then((running) => running && work(running.sdk, running.context))
      .catch((error: unknown) => devWarn(`The tracker ${this.row.name} failed`, error))
  }

  /** Runs once per process. False when the tracker is off or its module is missing. */
  private async start(contextOf: (settings: Facts) => TrackerContext): Promise<boolean> {
    const { name, nativeModule, open, start } = this.row
    const entry = buildFeature('tracking')[name]
    const settings = typeof entry === 'object' ? entry : {}
    const context = contextOf(settings)
    let running: Running<Sdk> | undefined
    try {
      const module = nativeModule ? nativeModule() : await settings.package?.()
      const sdk = module && (open ? open(module, context) : (module as Sdk))
      if (!sdk) return false
      await start?.(sdk, context)
      running = { sdk, context }
    } finally {
      this.settle(running)
    }
    reaction(
      () => session.accountId,
      (accountId) => this.emit('customer', accountId),
      { fireImmediately: true },
    )
    return true
  }
}
