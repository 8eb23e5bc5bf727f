export type Facts = Readonly<Record<string, unknown>>

/** What a tracker may know of the app that it runs in. */
export interface TrackerContext {
  /** The brand's settings of this tracker. */
  settings: Facts
  /** "ios", "android" or "web". */
  platform: string
  isProd: boolean
  /** The customer lets advertisers recognise their device. */
  adTracking: boolean
  /** Of the customer's account. */
  currency(): string
  advertisingId(): Promise<string | undefined>
  /** The name of this device for messages. */
  pushToken(): Promise<string | undefined>
  /** Follows a link that the service has brought into the app. */
  openLink(link: string): void
  /** Opens what an advertisement was about. */
  openCampaign(data: unknown): void
}

/** What happens in the app, and what is told of it. */
export interface TrackedEvents {
  /** Who the customer is, empty for a visitor: told after the start, and at every change. */
  customer: [accountId: string]
  /** A customer has logged in by hand. */
  login: [accountId: string, email: string]
  /** One of the actions that the client core lists. */
  action: [name: string, facts: Facts]
  /** A page opens: its route name, and apart from that its web path. */
  navigation: [routeName: string]
  page: [path: string, params: Facts]
  /** A part of the app is in use. */
  view: [name: string, owner: string]
  property: [name: string, value: string]
}

export type Handler<Sdk, Kind extends keyof TrackedEvents> = (
  sdk: Sdk,
  news: TrackedEvents[Kind],
  context: TrackerContext,
) => unknown
type Handlers<Sdk> = { [Kind in keyof TrackedEvents]?: Handler<Sdk, Kind> }

/**
 * One outside service that hears of what happens in the app, as far as its row has an ear for it. The vendor's module is
 * no part of this app: a brand that uses the service loads it with the `package` of its settings, or has it as a native
 * module in its shell.
 */
export interface TrackerRow<Sdk extends object> extends Handlers<Sdk> {
  name: string
  /** The feature that switches it on, where that is not "tracking.{name}.enabled". */
  feature?: 'analytics.otherLevels' | 'analytics.xtremePush'
  /** The operator's settings may switch it too, not only the build. */
  serverMaySwitch?: true
  nativeModule?: () => Sdk | undefined
  /** Makes what is talked to out of the vendor's module, where that is not the module itself. */
  open?(module: object, context: TrackerContext): Sdk | undefined
  /** Once, when the module has loaded. */
  start?(sdk: Sdk, context: TrackerContext): unknown
}
