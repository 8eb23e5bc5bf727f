/*
 * Gives types to feature paths whose values the layers cannot show, and exists only for the
 * compiler. `FeaturePath` joins these keys with the paths found in the merged layers, and
 * `FeatureValue` looks a path up here first, so a type declared here wins over the one inferred
 * from a layer. It adds `undefined` when no layer sets the path, which forces callers to handle a
 * missing value. Declaring a path neither sets it nor checks what arrives at run time.
 */
import type { ImageSourcePropType } from 'react-native'

/**
 * The long form of a tracker's entry under `tracking`; a bare boolean is the short one.
 */
interface TrackerSettings {
  /**
   * Optional, so a tracker may be listed with its settings and without a decision on whether it
   * runs.
   */
  enabled?: boolean
  /** Loads the vendor's module. */
  package?: () => Promise<object>
  /**
   * Other settings have no common shape. They read as `unknown`, so code must narrow one before
   * using it, while the two members above keep their own types.
   */
  [setting: string]: unknown
}

/**
 * Shared by the custom links and the mini main links of the footer.
 */
interface FooterLinkEntry {
  /** A translation key. */
  text: string
  /**
   * Any string compiles here, so a misspelt route is not caught by the type.
   */
  route: string
}

/**
 * Shared by four footer lists: `igamingLogo`, `logos`, `partners` and `payments`. A new required
 * member would have to be added to the entries of all four.
 */
interface FooterLogoEntry {
  /**
   * Text only, unlike `footer.images`, which also takes an image source.
   */
  img: string
  /**
   * An entry without it is valid, so code that draws the logo must cope with having nothing to
   * open.
   */
  url?: string
  locale?: string
}

/**
 * The types of feature paths that no layer of this build sets (the server or another brand does), and of those whose
 * default does not show the type, such as an empty list. Add a path to its group, in alphabetical order.
 */
export interface DeclaredFeatures {
  // Account
  'account.bonuses.shortNames': boolean
  'account.cashBalanceAsTotal': boolean
  'account.layout.v2': boolean
  'account.layout.v3': boolean
  'account.personalDetails.connex': boolean
  'account.secretKey': string
  'account.transactions.filterLosingBets': boolean
  'account.transactions.hideTabs': boolean
  'account.transactions.reverse': boolean
  'account.transactions.v2': boolean
  /**
   * A path without a dot is a member at the root of the tree.
   */
  customerEmail: string
  /**
   * A list of records, although the name suggests a single string. The members are `unknown` and
   * need narrowing.
   */
  defaultAvatarImageName: Record<string, unknown>[]
  'messages.orderDescending': boolean
  'tabs.v2': boolean
  'transactionsHistory.fundTypes': string

  // App shell
  dravi: boolean
  /**
   * Holds text, not a flag, although its name reads like one.
   */
  fixTimeZone: string
  'globals.font': string
  /**
   * An image source as React Native defines it: a bundled asset or an object with a `uri`. A bare
   * URL string does not fit.
   */
  loadingGif: ImageSourcePropType
  logoV1: boolean
  showLocalDate: boolean
  /**
   * The map is one value. No pattern is declared for its entries, so take one from the map instead
   * of reading a longer path, unless a layer sets that path.
   */
  timeZoneOverride: Record<string, string>
  updateAvailableModalV2: boolean

  // Betslip
  'betslip.alwaysShowSubTabs': boolean
  'betslip.babBetFreebetShow': boolean
  'betslip.hideBetslipMenuDetails': boolean
  'betslip.hideHeader': boolean
  'betslip.mainTabs': ('slip' | 'open' | 'settled' | 'cashout')[]
  'betslip.removeSuspendedMarketsButton': boolean
  'betslip.showCurrencySymbolInPlaceHolder': boolean
  'betslip.suspendedDesign': boolean
  'betslip.tabs': ('slip' | 'open' | 'settled' | 'cashout')[]
  'betslip.v3': boolean

  // Casino
  'casino.fullHeight': boolean
  'casino.liveClock': boolean
  /**
   * A pattern key: any ending compiles, even one with further dots, such as
   * `casino.ogsDomains.a.b`. The compiler cannot catch a misspelt ending here, but the value still
   * includes `undefined` for an ending that no layer sets.
   */
  [path: `casino.ogsDomains.${string}`]: string
  'casino.pragmaticLive.dev.casinoId': string
  'casino.pragmaticLive.dev.url': string
  'casino.pragmaticLive.prod.casinoId': string
  'casino.pragmaticLive.prod.url': string
  'casino.reloadingProviders': string[]
  'casino.searchEnabled': boolean
  /**
   * Stands at the root of the tree, not under `casino`, so overriding the `casino` branch does not
   * touch it.
   */
  excludeIosCasino: boolean

  // Content pages
  'footer.additionalText': string
  'footer.additionalText2': string
  'footer.additionalTextRef': string
  'footer.igamingLogo': FooterLogoEntry[]
  /**
   * The two forms need different handling: test for a string before passing the value on as an
   * image source.
   */
  [path: `footer.images.${string}`]: ImageSourcePropType | string
  'footer.links.customLinks': FooterLinkEntry[]
  'footer.links.miniMainLinks': FooterLinkEntry[]
  'footer.logo': boolean
  'footer.logos': FooterLogoEntry[]
  'footer.partners': FooterLogoEntry[]
  'footer.payments': FooterLogoEntry[]
  'footer.social': { name: string; url: string; local?: string }[]
  'footer.splitLinks': boolean
  'footer.useFooterByQuickLinksByFooterGrouped': boolean
  'images.footer': ImageSourcePropType | string
  'quickLinks.v2': boolean
  /**
   * One list for each name after the prefix. The list may be empty as far as the type says, so
   * check its length before taking a first or last item.
   */
  [path: `routing.gradient.${string}`]: string[]
  'tabs.socialTabDifferentStyle': boolean
  'trendingNews.api': string

  // Help and chat
  'account.helpCenterUrl': string
  'livechat.ada.scriptUrl': string
  'livechat.five9.enabled': boolean
  'livechat.five9.profiles': string
  'livechat.five9.tenant': string
  'livechat.five9.url': string
  'livechat.livechatinc.color': string
  /** A setting that holds only digits arrives as a number. */
  'livechat.livechatinc.id': string | number
  'livechat.zendesk.url': string
  'livechat.livechatinc.scriptUrl': string
  'livechat.zendesk.scriptUrl': string

  // Identity checks
  'account.externalRegistration': boolean
  'verifyButton.border': boolean

  // My bets

  // Navigation
  'bottomMenu.biggerIcons': boolean
  'bottomMenu.casinoLinks': string[]
  'bottomMenu.v3': boolean
  'drawerMenu.additionalProductItems': string[]
  'drawerMenu.closeIcon': boolean
  'header.drawerMenuRight': boolean
  'header.showCenteredTopLogo': boolean
  'header.useFirstLetter': boolean
  'header.v2': boolean
  'sportMenu.betLocal': boolean
  /**
   * The variable part is in the middle, so `sportMenu.icons.custom.soccer.icon` matches, while
   * `sportMenu.icons.small` keeps its own boolean type.
   */
  [path: `sportMenu.icons.custom.${string}.icon`]: ImageSourcePropType
  /**
   * A separate path from the icon's: either may be set without the other, and a reader has to
   * handle an icon that has no width.
   */
  [path: `sportMenu.icons.custom.${string}.width`]: number
  'sportMenu.icons.small': boolean
  'sportMenu.labelUppercaseSmallFont': boolean
  'sportMenu.maxWidthLabelRow': boolean
  'sportMenu.showScrollArrow': boolean

  // Payments: deposit
  'account.deposit.enableCloseButton': boolean
  'account.deposit.enableDefaultSuccessMessage': boolean
  'account.deposit.methodListForSavedDeposit': string[]
  'account.deposit.modalCloseNavigation': string
  'account.deposit.skipAccountUnverified': boolean
  'account.deposit.V2': boolean
  'tracking.appsFlyer.firstDeposit': boolean

  // Payments: withdrawal
  'account.withdrawal.closedLoop.ETAUrl': string
  'account.withdrawal.closedLoop.faqUrl': string
  'account.withdrawal.methodImagesColorOverlay': boolean
  'account.withdrawal.noAlert': boolean
  'account.withdrawal.typeOverride': Partial<Record<string, string>>
  'account.withdrawal.useOneGatewayDifferentMethod': Partial<Record<string, string>>
  'account.withdrawal.v2': boolean

  // Registration
  'google.apiKey': string
  'regEx.customCityRegEx': RegExp | string | false
  'regEx.customStreetRegEx': RegExp | string | false
  'registration.addressAutocomplete.apiKey.dev': string
  'registration.addressAutocomplete.apiKey.prod': string
  'registration.areaCodeValidator': number[]
  'registration.autocompleteAddressField': string
  'registration.confirmPageFields': string[]
  'registration.countryList': { name: string; code2: string }[] | undefined
  'registration.customDisabledFieldNames': string[]
  'registration.customTitle': boolean
  'registration.disabledFieldNames': string[]
  'registration.excludedFields': string[]
  'registration.existingUserText.displayedLink': string
  'registration.fieldsWithDisclaimer': string[]
  'registration.hiddenFields': string[]
  'registration.informativeText': boolean
  'registration.mandatoryOccupationData': boolean
  'registration.maxStep': number
  'registration.offerTC': boolean
  'registration.phoneCountryCode': string
  'registration.phoneNumberOfDigits': number | false
  'registration.postalCodeStatesRules': Partial<Record<string, string[]>>
  'registration.showRG': boolean
  'registration.showTitle': boolean
  'registration.stepCounter': boolean
  'registration.validateOntarioPostCode': boolean
  'registration.validatePostalWithState': boolean
  'responsibleGaming.registration': boolean

  // Rewards

  // Safer gambling
  'account.accountExclusions.betCountLimitText': boolean
  'account.accountExclusions.betTransactionLimitText': boolean
  'account.accountExclusions.depositCountLimitText': boolean
  'account.accountExclusions.lossLimitText': boolean
  'account.selfLimits.useNewValueObjectInLimits': boolean
  'connexMessage.enabled.limits': boolean
  'connexMessage.enabled.selfExclusions': boolean
  'registration.existingUserText.link': string
  'responsibleGaming.burger': boolean
  'responsibleGaming.connexLink': string
  'responsibleGaming.details': boolean
  'responsibleGaming.extraLogo': ImageSourcePropType
  'responsibleGaming.footer': boolean
  'responsibleGaming.myDetails': boolean
  'responsibleGaming.useTranslationMessage': boolean

  // Session
  'account.showPopUpAfterInactivity': boolean
  /**
   * A type test relies on no layer setting this path: it expects `undefined` in the value's type.
   * Once a layer sets it, that test no longer compiles.
   */
  customerName: string
  'login.igologo': boolean
  /** The URL of a film that plays behind the login form. */
  'videos.login': string

  // Social
  'sendbird.dateFormat': string
  'sendbird.dev.id': string
  'sendbird.dev.sendbirdKey': string
  'sendbird.prod.id': string
  'sendbird.prod.sendbirdKey': string

  // Sports
  abbreviations: Record<string, string>
  /**
   * Needed beside the map above, because the bare path has no dot and does not match this pattern.
   * It lets code read one entry directly, as in `abbreviations.D`.
   */
  [path: `abbreviations.${string}`]: string
  'events.defaultTab': string
  'events.displayPriceInNewRow': boolean
  'events.enableBiggerThanThousandFontSize': boolean
  'events.eventRow.showScoreKeys': boolean
  'events.hasDefaultFlag': boolean
  'events.markets.customCorrectScoreMarket': boolean
  'events.markets.customGoalScorerMarket': boolean
  'events.markets.customOverUnderMarket': boolean
  'events.markets.highlightWager': boolean
  'events.markets.layoutV2': boolean
  'events.markets.marketsHeaderV2': boolean
  'events.markets.marketsOddsheaderVisible': boolean
  'events.selectionWithoutTick': boolean
  'events.threeColumnDisplayShortLabels': boolean
  'highlights.showTeamLogos': string[]
  'highlights.v2': boolean
  /**
   * At the root, separate from `events.markets.layoutV2`; setting one does not set the other.
   */
  oddsLayoutV2: boolean
  statsScore: boolean

  // Tracking
  tracking: Partial<Record<string, boolean | TrackerSettings>>
  /**
   * Fits the long form only. A tracker given as a bare boolean has no `enabled` beneath it, so
   * code that accepts both forms must look at the entry itself.
   */
  [path: `tracking.${string}.enabled`]: boolean
}
