// Build-time settings. Expo inlines only variables that are spelled out in full: no destructuring, no computed names.
// Anyone with the app can read the bundle, so never put a server secret here. The defaults are harmless: hosts that
// don't exist, and empty keys, which match nothing and enable nothing.

const settings = {
  /** "PROD" lists production environments first, "STAGING" opens the environment selector without a login. */
  buildMode: process.env.EXPO_PUBLIC_BUILD_MODE ?? 'PROD',
  /** Host of a sandbox server, which is then listed first; "same-origin" means the page's own host. */
  sandbox: process.env.EXPO_PUBLIC_SANDBOX ?? '',

  // Server hosts, without a scheme. A development API's host is its website's host prefixed with "app-".
  prodHost: process.env.EXPO_PUBLIC_PROD_HOST ?? 'app-sportsbook.velmora.example',
  prodWebHost: process.env.EXPO_PUBLIC_PROD_WEB_HOST ?? 'sportsbook.velmora.example',
  dev7WebHost: process.env.EXPO_PUBLIC_DEV7_WEB_HOST ?? 'dev7.velmora.example',
  hiddenHost: process.env.EXPO_PUBLIC_HIDDEN_HOST ?? 'hidden.velmora.example',
  dev10WebHost: process.env.EXPO_PUBLIC_DEV10_WEB_HOST ?? 'dev10.velmora.example',
  whiteLabelHost: process.env.EXPO_PUBLIC_WHITE_LABEL_HOST ?? 'white-label.velmora.example',
  /** Pages on this domain and its subdomains count as the operator's own. */
  developmentSite: process.env.EXPO_PUBLIC_DEVELOPMENT_SITE ?? '',

  // Hosts and URLs other than the sportsbook's.
  casinoProdHost: process.env.EXPO_PUBLIC_CASINO_PROD_HOST ?? '',
  casinoUatHost: process.env.EXPO_PUBLIC_CASINO_UAT_HOST ?? '',
  casinoStagingHost: process.env.EXPO_PUBLIC_CASINO_STAGING_HOST ?? '',
  idCheckHost: process.env.EXPO_PUBLIC_ID_CHECK_HOST ?? 'id-check.velmora.example',
  /** Base URL of relative image paths in CMS pages. */
  cdnUrl: process.env.EXPO_PUBLIC_CDN_URL ?? '',
  voidBridgeUrl: process.env.EXPO_PUBLIC_VOID_BRIDGE_URL ?? '',
  appStoreUrl: process.env.EXPO_PUBLIC_APP_STORE_URL ?? 'https://sportsbook.velmora.example/app',
  androidAppUrl: process.env.EXPO_PUBLIC_ANDROID_APP_URL ?? 'https://sportsbook.velmora.example',
  supportEmail: process.env.EXPO_PUBLIC_SUPPORT_EMAIL ?? 'support@velmora.example',

  // Pages that the footer's logos lead to. A logo without one is no link.
  regulatorUrl: process.env.EXPO_PUBLIC_REGULATOR_URL ?? '',
  disputeServiceUrl: process.env.EXPO_PUBLIC_DISPUTE_SERVICE_URL ?? '',
  helpOrganisationUrl: process.env.EXPO_PUBLIC_HELP_ORGANISATION_URL ?? '',
  selfExclusionSchemeUrl: process.env.EXPO_PUBLIC_SELF_EXCLUSION_SCHEME_URL ?? '',
  instagramUrl: process.env.EXPO_PUBLIC_INSTAGRAM_URL ?? '',
  facebookUrl: process.env.EXPO_PUBLIC_FACEBOOK_URL ?? '',
  twitterUrl: process.env.EXPO_PUBLIC_TWITTER_URL ?? '',

  // Payment providers.
  /** The hosts, separated by commas, from which checkout scripts may load. Their subdomains count too. */
  checkoutScriptHosts: process.env.EXPO_PUBLIC_CHECKOUT_SCRIPT_HOSTS ?? 'checkout.velmora.example',
  /**
   * A second host of the web build, where the providers' checkouts run. They must share nothing with the app's own. The
   * iOS app offers Apple Pay only with one.
   */
  checkoutHost: process.env.EXPO_PUBLIC_CHECKOUT_HOST ?? '',
  /** A third one, for the support chats: their scripts must not reach a checkout either. */
  chatHost: process.env.EXPO_PUBLIC_CHAT_HOST ?? '',
  payperHost: process.env.EXPO_PUBLIC_PAYPER_HOST ?? 'payper.velmora.example',
  venmoHost: process.env.EXPO_PUBLIC_VENMO_HOST ?? 'venmo.velmora.example',
  interacHost: process.env.EXPO_PUBLIC_INTERAC_HOST ?? 'interac.velmora.example',
  paysafeCashUrl: process.env.EXPO_PUBLIC_PAYSAFE_CASH_URL ?? 'https://cash.velmora.example/pos',
  atmMapUrl: process.env.EXPO_PUBLIC_ATM_MAP_URL ?? 'https://atm.velmora.example/en/map/',

  // Postal address lookup services. They default to the app's own server.
  addressFindUrl: process.env.EXPO_PUBLIC_ADDRESS_FIND_URL ?? '',
  addressRetrieveUrl: process.env.EXPO_PUBLIC_ADDRESS_RETRIEVE_URL ?? '',
  placesUrl: process.env.EXPO_PUBLIC_PLACES_URL ?? '',

  /** Verifies the signature of app patches. Without it no patch is applied. */
  patchPublicKey: process.env.EXPO_PUBLIC_PATCH_KEY ?? '',

  /** The deep link name by which identity checks return to the app. */
  deepLink: process.env.EXPO_PUBLIC_DEEPLINK ?? '',

  // The service that detects a device's state before login. Not called without a key.
  geolocationPreCheckUrl: process.env.EXPO_PUBLIC_GEOCOMPLY_PRECHECK_URL ?? '',
  geolocationPreCheckKey: process.env.EXPO_PUBLIC_GEOCOMPLY_PRECHECK_KEY ?? '',
  geolocationPreCheckSecret: process.env.EXPO_PUBLIC_GEOCOMPLY_PRECHECK_SECRET ?? '',

  // Keys of third-party services.
  segmentKeyIos: process.env.EXPO_PUBLIC_SEGMENT_KEY_IOS ?? '',
  segmentKeyAndroid: process.env.EXPO_PUBLIC_SEGMENT_KEY_ANDROID ?? '',
  singularKey: process.env.EXPO_PUBLIC_SINGULAR_KEY ?? '',
  singularSecret: process.env.EXPO_PUBLIC_SINGULAR_SECRET ?? '',
  scoreboardKey: process.env.EXPO_PUBLIC_SCOREBOARD_KEY ?? '',
  zendeskKey: process.env.EXPO_PUBLIC_ZENDESK_KEY ?? '',
  adaHandle: process.env.EXPO_PUBLIC_ADA_HANDLE ?? 'dorvane',
  /** The LiveChat licence under which the support bot hands a customer to an agent. */
  adaHandoffLicence: process.env.EXPO_PUBLIC_ADA_HANDOFF_LICENCE ?? '12345678',

  // Credentials of the hidden environment selector. When empty, nothing unlocks it.
  selectorUserName: process.env.EXPO_PUBLIC_SELECTOR_USER_NAME ?? '',
  selectorPassword: process.env.EXPO_PUBLIC_SELECTOR_PASSWORD ?? '',
}

// Expo types every variable as `any`, which would spread into the feature tree.
export const buildSettings: Record<keyof typeof settings, string> = settings
