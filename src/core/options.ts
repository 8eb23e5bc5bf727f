/** What the app passes to `core.init`. Before that, every member is there and empty. */
export const options = {
  /** Opens a web path of the app. */
  navigate: (_url: string, _params?: { fallback?: string }): void => {},
  /** Host of every request and socket, with its port if any, without a scheme. */
  domain: '',
  /** The feature tree, read anew each time, as the server can change it at login. */
  features: (): Record<string, unknown> => ({}),
  translate: (_key: string, _params?: Record<string, unknown>): string => '',
  priceFormat: '',
  /** The segment's locale, with which bets are placed and listed. Read anew each time, as a login can change it. */
  locale: (): string => '',
  /** The same for the sales channel. */
  channelId: (): number => 0,
  deviceType: '',
  brandCode: '',
  brand: '',
  channel: '',
  segment: '',
  layoutSegment: '',
  amazonS3Url: '',
  endpoints: { voidBridge: '', cdn: '' },
}

export type CoreOptions = typeof options

/** The features that the core reads. It lies below the app's configuration, so it lists them itself. */
type CoreFeature =
  | 'betslip.disableQuickBetslip'
  | 'betslip.fullCoverBets'
  | 'betslip.maxNumberSelections'
  | 'betslip.priceChangeAcceptedAsDefault'
  | 'casino.searchNameFilters'
  | 'currency'
  | 'dateFormat'
  | 'defaults.baseOddsFormat'
  | 'events.priceBlockWithTeamNames'
  | 'events.swapSports'
  | 'events.verticalDisplaySports'
  | 'odds.americanRoundDown'

/** The feature at a dotted path; undefined when any segment is missing. */
export function feature(path: CoreFeature): unknown {
  let value: unknown = options.features()
  for (const name of path.split('.')) {
    if (typeof value !== 'object' || value === null || !Object.hasOwn(value, name)) return undefined
    value = (value as Record<string, unknown>)[name]
  }
  return value
}

/** Whether the list at this path contains the sport. */
export function featureLists(path: CoreFeature, sport: string): boolean {
  const list = feature(path)
  return Array.isArray(list) && list.includes(sport)
}
