import type { ComponentType } from 'react'
import { appStore, type RouteParams, type Visit } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { pageOf, type PageName, type PageProps } from '@/base/routeTable'
import type { TranslationKey } from '@/brand/translations/TextKey'
import { CompetitionScreen, ContentScreen, CountryScreen, HomeScreen, SportScreen } from '@/cms/pages/ContentScreens'
import type { FeaturePath } from '@/config/featureTypes'
import { eventViewNavOptions } from '@/sports/event/eventViewNavOptions'
import { outrightNavigationOptions } from '@/sports/outright/outrightNavigationOptions'
import type { NavOptions } from '@/ui/header/NavOptions'
import { lazyView } from '@/ui/lazy/lazyView'

export type Screen = ComponentType<{ params: RouteParams }>

interface Group {
  /** The sport slider shows above the pages while this feature is on. */
  sliderFeature?: FeaturePath
  /** Shown above the titles of all pages. */
  headline?: TranslationKey
  /** Set to false to disable the swipe-back gesture. */
  backSwipe?: false
  /** Pages have no header while this feature is on. */
  plainFeature?: FeaturePath
}

interface Page<Props extends { params: object }> {
  group: keyof typeof groups
  /** The header's title. A page without one has no header, or renders its own. */
  title?: TranslationKey | (() => string)
  /** The root page of a section; its header has no back button. */
  isTop?: true
  /** Bundled with the shell. */
  screen?: ComponentType<Props>
  /** Loads the screen when it is first opened. */
  load?: () => Promise<ComponentType<Props>>
  /** What the standard header shows and where its back button leads, when that depends on the parameters. */
  navOptions?: (params: Props['params']) => NavOptions | undefined
  /** Replaces the standard header. Wrap it in `lazyView` to keep it out of the first load. */
  header?: ComponentType<Props>
}

/** The title comes from the latest navigation's parameters, if the caller knew it. */
function competitionTitle(): string {
  const { compName, sport } = appStore.params
  return compName ? String(compName) : sport ? Globals.translate(`sport.name.${sport.toLowerCase()}`) : ''
}

export const groups = {
  Home: { sliderFeature: 'sportMenu.display.home' },
  HomeSports: { sliderFeature: 'sportMenu.display.sport', backSwipe: false },
  Selections: { sliderFeature: 'sportMenu.showInSportsViews', backSwipe: false },
  Account: { headline: 'header.overview.account', plainFeature: 'account.layout.v2' },
  Country: {},
  Competition: { sliderFeature: 'sportMenu.display.sport' },
  RacingCompetition: {},
  LiveChat: {},
  MyBets: {},
  BetSwap: {},
  Social: {},
  AccountSettingsStack: {},
  AuthenticationStack: {},
} satisfies Record<string, Group>

/** Every page by route name. A row without a screen belongs to a feature that is not built yet. */
export const pages: { [Name in PageName]: Page<PageProps<Name>> } = {
  POPULAR: { group: 'Home', screen: HomeScreen },
  CMS: { group: 'Home', screen: ContentScreen },
  ALL_SPORTS: {
    group: 'Home',
    load: async () => (await import('@/navigation/sportMenu/AllSportsScreen')).AllSportsScreen,
  },

  COUPONS_VIEW: {
    group: 'HomeSports',
    load: async () => (await import('@/cms/widgets/OutrightCouponsView')).OutrightCouponsScreen,
  },
  ALL_VIEW: {
    group: 'HomeSports',
    load: async () => (await import('@/navigation/sportMenu/SportCategoriesScreen')).SportCategoriesScreen,
  },
  CASINO_GAME_LAUNCHER: { group: 'HomeSports' },
  CMS_SPORTS_VIEW: { group: 'HomeSports', screen: SportScreen },

  DETAILED_EVENT_VIEW: {
    group: 'Selections',
    load: async () => (await import('@/sports/event/EventDetailView')).EventDetailView,
    navOptions: eventViewNavOptions,
  },
  OUTRIGHT_VIEW: {
    group: 'Selections',
    load: async () => (await import('@/sports/outright/OutrightScreen')).OutrightScreen,
    navOptions: outrightNavigationOptions,
  },
  COUNTRY: { group: 'Country', screen: CountryScreen },
  COMPETITION: {
    group: 'Competition',
    title: competitionTitle,
    screen: CompetitionScreen,
  },
  RACING_COMPETITION: {
    group: 'RacingCompetition',
    header: lazyView(
      async () => (await import('@/navigation/competition/CompetitionHeaderSwitch')).CompetitionHeaderSwitch,
    ),
    load: async () => (await import('@/sports/tree/RacingCompetitionScreen')).RacingCompetitionScreen,
  },
  LiveChat: { group: 'LiveChat' },
  MyBetsView: { group: 'MyBets', load: async () => (await import('@/mybets/screen/MyBetsScreen')).MyBetsScreen },
  BetSwapAdView: { group: 'BetSwap', load: async () => (await import('@/mybets/betSwap/BetSwapScreen')).BetSwapScreen },
  SocialProfile: { group: 'Social' },

  DEPOSIT_VIEW: { group: 'Account', title: 'header.deposit' },
  DEPOSIT_CONFIRM: { group: 'Account', title: 'header.deposit' },
  DEPOSIT_FAIL: { group: 'Account', title: 'header.deposit' },
  WITHDRAWAL_VIEW: { group: 'Account', title: 'header.wallet_menu.withdrawal' },
  PROMOTIONS_VIEW: {
    group: 'Account',
    title: 'header.user_menu.my_bonuses',
    navOptions: () => ({ backRoute: 'ACCOUNT_OVERVIEW', inAccountOverview: true }),
    load: async () => (await import('@/rewards/bonuses/MyBonusesScreen')).MyBonusesScreen,
  },
  ACCOUNT_OVERVIEW: { group: 'Account', title: 'header.overview.overview', isTop: true },
  ACCOUNT_PREFERENCES: { group: 'Account', title: 'account.title.preferences' },
  ACCOUNT_DETAILS: { group: 'Account', title: 'header.overview.my_details' },
  WIN_LOSS_STATEMENT: { group: 'Account', title: 'header.user_menu.win_loss_statement' },
  ACCOUNT_SETTINGS: { group: 'Account', title: 'header.overview.my_details' },
  SPORT_TRANSACTIONS: { group: 'Account', title: 'account.title.transactions' },
  MIGRATED_TRANSACTIONS: { group: 'Account', title: 'account.title.transactions' },
  HISTORICAL_TRANSACTIONS: { group: 'Account', title: 'header.overview.historical_transactions' },
  CHANGE_PASSWORD: { group: 'Account', title: 'header.overview.change_password' },
  VERIFY: {
    group: 'Account',
    title: 'header.overview.account_verification',
    load: async () => (await import('@/registration/identity/DocumentUpload')).AccountVerificationScreen,
  },
  COMMUNICATION: { group: 'Account', title: 'header.overview.communication' },
  SECURITY: { group: 'Account', title: 'header.overview.account_security' },
  MESSAGES_VIEW: {
    group: 'Account',
    title: 'page.messages',
    navOptions: () => ({ backRoute: 'ACCOUNT_OVERVIEW', inAccountOverview: true }),
    load: async () => (await import('@/account/messages/MessagesScreen')).MessagesScreen,
  },
  ACCOUNT_EXCLUSIONS_HISTORY_VIEW: {
    group: 'Account',
    title: 'self_exclusion.limit_history',
    load: async () => (await import('@/safer-gambling/history/LimitsHistoryScreen')).LimitsHistoryScreen,
    navOptions: ({ viewRedirect, openBetslipTab }) => ({
      backRoute: viewRedirect ? undefined : 'ACCOUNT_OVERVIEW',
      inAccountOverview: true,
      openBetslipTab,
    }),
  },
  ACCOUNT_EXCLUSIONS_VIEW: {
    group: 'Account',
    title: 'header.overview.account_exclusions',
    navOptions: () => ({ backRoute: 'ACCOUNT_OVERVIEW', inAccountOverview: true }),
    load: async () => (await import('@/safer-gambling/limits/AccountExclusionsScreen')).AccountExclusionsScreen,
  },
  ACCOUNT_CLOSURE: { group: 'Account', title: 'page.account_closure' },
  NOTIFICATIONS: {
    group: 'Account',
    title: 'page.notifications',
    load: async () => (await import('@/account/messages/NotificationsScreen')).NotificationsScreen,
  },
  HISTORY_VIEW: { group: 'Account', title: 'page.history' },
  BANK_VIEW: { group: 'Account', title: 'page.bank' },
  SAFER_GAMBLING: {
    group: 'Account',
    title: 'header.user_menu.responsible_gaming',
    load: async () => (await import('@/safer-gambling/frame/SaferGamblingScreen')).SaferGamblingScreen,
  },
  MARKETING_PREFERENCES: { group: 'Account', title: 'page.marketing_preferences' },
  MANAGE_CARDS: { group: 'Account', title: 'page.manage_cards' },
  ADA_CHAT: { group: 'Account', title: 'header.user_menu.chat' },
  AUTHENTICATION: { group: 'Account', title: 'header.overview.authentication' },
  HELP: { group: 'Account', title: 'headerBar.help' },
  SELF_EXCLUSION: {
    group: 'Account',
    title: 'header.overview.selfExclusion',
    navOptions: () => ({ backRoute: 'ACCOUNT_OVERVIEW', inAccountOverview: true }),
    load: async () => (await import('@/safer-gambling/exclusion/SelfExclusionScreen')).SelfExclusionScreen,
  },

  /** The page of ACCOUNT_EXCLUSIONS_VIEW without a header. */
  AccountSettings: {
    group: 'AccountSettingsStack',
    load: async () => (await import('@/safer-gambling/limits/AccountExclusionsScreen')).AccountExclusionsScreen,
  },
  /** Placeholders for modals whose features are not built yet. */
  search: { group: 'Home', title: 'faq_help.search' },
  PASSWORD_RESET: {
    group: 'AuthenticationStack',
    title: 'header.overview.reset_password',
    load: async () => (await import('@/session/login/PasswordResetScreen')).PasswordResetScreen,
  },
}

/** Without the parameter types, which `navigate` has checked by the time a page renders. */
export const rowOf = (name: PageName) => pages[name] as Page<{ params: RouteParams }>

export function titleOf(name: PageName): string | undefined {
  const { title } = rowOf(name)
  return typeof title === 'string' ? Globals.translate(title as string) : title?.()
}

export const groupOf = (name: PageName): Group => groups[pages[name].group]

/** A mounted page's identity: its name and key. */
export const mountKey = ({ routeName, key }: Pick<Visit, 'routeName' | 'key'>) => `${pageOf(routeName)} ${key}`
