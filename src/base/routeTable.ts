import type { EventNode } from '@/core'

/** Checks a value from a link or from storage. Undefined when it does not fit. */
type Param<T> = (value: unknown) => T | undefined

const text: Param<string> = (value) => (typeof value === 'string' ? value : undefined)
const id: Param<string | number> = (value) => (typeof value === 'number' ? value : text(value))
const flag: Param<boolean> = (value) => (value ? true : undefined)
const oneOf =
  <const T extends string>(...values: T[]): Param<T> =>
  (value) =>
    values.find((each) => each === value)
/** Only the app's own code can pass it: never a link, and it does not survive a reload. */
const internal =
  <T>(): Param<T> =>
  () =>
    undefined

interface Route {
  /** Whether a visitor must log in first. `appStore.navigate` enforces it; screens and menus don't check. */
  login: boolean | ((webPath: string) => boolean)
  required?: Record<string, Param<unknown>>
  optional?: Record<string, Param<unknown>>
}

/** Every page accepts these. */
const common = {
  /** The page's web path. */
  route: text,
  sport: text,
  title: text,
  /** Which of the page's tabs is open. */
  tab: text,
  /** The page beneath keeps its live data. */
  sameRoute: internal<boolean>(),
}

const competition = { compName: text, catName: text }

/** The pages of games and races. Some CMS pages have them too. */
const sportsRoutes = {
  POPULAR: { login: false },
  ALL_SPORTS: { login: false },
  COUPONS_VIEW: { login: false },
  ALL_VIEW: { login: false },
  CMS_SPORTS_VIEW: { login: false },
  DETAILED_EVENT_VIEW: { login: false, required: { eventId: id }, optional: { event: internal<EventNode>() } },
  OUTRIGHT_VIEW: { login: false, required: { eventId: id }, optional: { outright: internal<EventNode>() } },
  COUNTRY: { login: false, required: { countryId: id } },
  COMPETITION: { login: false, required: { compId: id }, optional: { ...competition, outrights: internal<boolean>() } },
  RACING_COMPETITION: { login: false, required: { compId: id }, optional: { ...competition, eventId: id } },
} satisfies Record<string, Route>

/** One that waits for the customer's next step. */
export interface UnfinishedWithdrawal {
  transRef: string
  gateway: string
  amount: number
}

/** The account and payment pages. */
const accountRoutes = {
  /**
   * With `claimRedirect`, the `code` in the query of `link` is the bonus code. `card` is the id of the saved card to
   * choose, empty for a new one.
   */
  DEPOSIT_VIEW: { login: true, optional: { claimRedirect: flag, link: text, card: text } },
  DEPOSIT_CONFIRM: { login: true },
  DEPOSIT_FAIL: { login: true },
  WITHDRAWAL_VIEW: { login: true, optional: { unfinished: internal<UnfinishedWithdrawal>() } },
  PROMOTIONS_VIEW: { login: true, optional: { claimRedirect: flag, link: text } },
  ACCOUNT_OVERVIEW: { login: true },
  ACCOUNT_PREFERENCES: { login: true },
  ACCOUNT_DETAILS: { login: true, optional: { updateModal: internal<boolean>() } },
  WIN_LOSS_STATEMENT: { login: true },
  ACCOUNT_SETTINGS: { login: true },
  SPORT_TRANSACTIONS: { login: true },
  MIGRATED_TRANSACTIONS: { login: true },
  HISTORICAL_TRANSACTIONS: { login: true },
  CHANGE_PASSWORD: { login: true },
  VERIFY: { login: true },
  COMMUNICATION: { login: true },
  SECURITY: { login: true },
  MESSAGES_VIEW: { login: true },
  ACCOUNT_EXCLUSIONS_HISTORY_VIEW: {
    login: true,
    optional: { viewRedirect: internal<boolean>(), openBetslipTab: oneOf('open', 'settled') },
  },
  ACCOUNT_EXCLUSIONS_VIEW: { login: true },
  ACCOUNT_CLOSURE: { login: true },
  NOTIFICATIONS: { login: true },
  HISTORY_VIEW: { login: true },
  BANK_VIEW: { login: true },
  SAFER_GAMBLING: { login: true, optional: { page: text } },
  MARKETING_PREFERENCES: { login: true },
  MANAGE_CARDS: { login: true },
  ADA_CHAT: { login: false },
  AUTHENTICATION: { login: true },
  HELP: { login: false },
  SELF_EXCLUSION: { login: true },
  AccountSettings: { login: true },
} satisfies Record<string, Route>

/** Every page with its parameters. Its screen and header are in `app/router/routes.ts`, which needs a row for each. */
const routeTable = {
  /** `fallback` is served when the CMS has no page of that path. */
  CMS: {
    login: (webPath) => webPath.toLowerCase().includes('/social'),
    required: { route: text },
    optional: { fallback: text },
  },
  ...sportsRoutes,
  CASINO_GAME_LAUNCHER: { login: true, required: { gameId: id }, optional: { gameName: text } },
  /** `id` is that of a combination of selections. */
  LiveChat: { login: true, optional: { id } },
  MyBetsView: { login: true },
  BetSwapAdView: { login: true },
  SocialProfile: { login: true, required: { accountId: id }, optional: { betId: id } },

  ...accountRoutes,
  PASSWORD_RESET: { login: false },
} satisfies Record<string, Route>

export type PageName = keyof typeof routeTable

export const pageNames = Object.keys(routeTable) as PageName[]

/** Names of groups and of the app's frame, and the page that each opens. */
const aliases = {
  Home: 'POPULAR',
  MainStack: 'POPULAR',
  Sports: 'POPULAR',
  HomeSports: 'CMS_SPORTS_VIEW',
  Selections: 'DETAILED_EVENT_VIEW',
  Account: 'ACCOUNT_OVERVIEW',
  Country: 'COUNTRY',
  Competition: 'COMPETITION',
  RacingCompetition: 'RACING_COMPETITION',
  MyBets: 'MyBetsView',
  BetSwap: 'BetSwapAdView',
  Social: 'SocialProfile',
  AccountSettingsStack: 'AccountSettings',
  AuthenticationStack: 'PASSWORD_RESET',
} as const satisfies Record<string, PageName>

type Alias = keyof typeof aliases
export type RouteName = PageName | Alias

type RowOf<Name extends RouteName> = (typeof routeTable)[Name extends Alias ? (typeof aliases)[Name] : Name]
type Values<Params> = { [Key in keyof Params]: Params[Key] extends Param<infer T> ? T : never }

export type ParamsOf<Name extends RouteName> = Partial<Values<typeof common>> &
  (RowOf<Name> extends { required: infer Params } ? Values<Params> : unknown) &
  (RowOf<Name> extends { optional: infer Params } ? Partial<Values<Params>> : unknown)

/** A route that opens without parameters: the type for menus and tables. */
export type RouteWithoutParams = {
  [Name in RouteName]: RowOf<Name> extends { required: object } ? never : Name
}[RouteName]

/** What the screen of that page gets. */
export interface PageProps<Name extends PageName> {
  params: ParamsOf<Name>
}

export const isRouteName = (name: string): name is RouteName =>
  Object.hasOwn(routeTable, name) || Object.hasOwn(aliases, name)

export const pageOf = (name: RouteName): PageName =>
  Object.hasOwn(aliases, name) ? aliases[name as Alias] : (name as PageName)

export const isSportsPage = (name: RouteName): boolean => Object.hasOwn(sportsRoutes, pageOf(name))
/** A customer has no use for it: a login leaves it. */
export const isForVisitors = (name: RouteName): boolean => pageOf(name) === 'PASSWORD_RESET'
export const isAccountPage = (name: RouteName): boolean => Object.hasOwn(accountRoutes, pageOf(name))

export function needsLogin(name: RouteName, webPath = ''): boolean {
  const { login }: Route = routeTable[pageOf(name)]
  return typeof login === 'function' ? login(webPath) : login
}

/** The route's own parameters among values from outside. Undefined when a required one is missing or malformed. */
export function readParams(name: RouteName, given: Record<string, unknown>): Record<string, unknown> | undefined {
  const { required = {}, optional }: Route = routeTable[pageOf(name)]
  const params: Record<string, unknown> = {}
  for (const [key, read] of Object.entries({ ...common, ...optional, ...required })) {
    const value = read(given[key])
    if (value !== undefined) params[key] = value
    else if (Object.hasOwn(required, key)) return undefined
  }
  return params
}
