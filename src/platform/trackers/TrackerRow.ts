export type Facts = Readonly<Record<string, unknown>>

/** What a tracker may know about the app. */
export interface TrackerContext {
  /** The brand's settings for this tracker. */
  settings: Facts
  /** "ios", "android" or "web". */
  platform: string
  isProd: boolean
  /** Asks the customer, so only a tracker that can recognise the device may call it. */
  allowsAdTracking(): Promise<boolean>
  /** The account's currency. */
  currency(): string
  advertisingId(): Promise<string | undefined>
  pushToken(): Promise<string | undefined>
  /** Follows a link delivered by the service. */
  openLink(link: string): void
  /** Opens the target of an ad campaign. */
  openCampaign(data: unknown): void
}

/** The tracked events and their arguments. */
export interface TrackedEvents {
  /** The customer's id, empty for a visitor. Sent after start-up and on every change. */
  customer: [accountId: string]
  /** A manual login. */
  login: [accountId: string, email: string]
  /** One of the actions that the client core lists. */
  action: [name: string, facts: Facts]
  /** A page opens: its route name and, separately, its web path. */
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
 * One third-party tracking service, with a handler for each event that it wants. The vendor's SDK is not part of this
 * app: a brand loads it through the `package` setting, or ships it as a native module.
 */
export interface TrackerRow<Sdk extends object> extends Handlers<Sdk> {
  name: string
  /** The feature that enables it, if not "tracking.{name}.enabled". */
  feature?: 'analytics.otherLevels' | 'analytics.xtremePush'
  /** Server settings may toggle it too, not only the build. */
  serverMaySwitch?: true
  nativeModule?: () => Sdk | undefined
  /** Creates the client from the vendor's module, if the module itself is not the client. */
  open?(module: object, context: TrackerContext): Sdk | undefined
  /** Once, when the module has loaded. */
  start?(sdk: Sdk, context: TrackerContext): unknown
}
