// What a build is told from outside. Expo writes the values into the bundle, and finds only names that stand here in
// full: no destructuring, no computed names. Everything in a bundle can be read by whoever has the app, so a setting
// is no place for a secret of the operator's servers.
// The defaults are harmless: hosts that exist nowhere, and empty keys, which match nothing and switch nothing on.

const settings = {
  /** "PROD" lists production environments first, "STAGING" opens the environment selector without a login. */
  buildMode: process.env.EXPO_PUBLIC_BUILD_MODE ?? 'PROD',
  /** Host of a sandbox operator, which then comes first in the list; "same-origin" is the host of the page itself. */
  sandbox: process.env.EXPO_PUBLIC_SANDBOX ?? '',

  // The operator's hosts, without a scheme. A development API has its web site's host with "app-" in front.
  prodHost: process.env.EXPO_PUBLIC_PROD_HOST ?? 'app-sportsbook.velmora.example',
  prodWebHost: process.env.EXPO_PUBLIC_PROD_WEB_HOST ?? 'sportsbook.velmora.example',
  dev7WebHost: process.env.EXPO_PUBLIC_DEV7_WEB_HOST ?? 'dev7.velmora.example',
  hiddenHost: process.env.EXPO_PUBLIC_HIDDEN_HOST ?? 'hidden.velmora.example',
  dev10WebHost: process.env.EXPO_PUBLIC_DEV10_WEB_HOST ?? 'dev10.velmora.example',
  whiteLabelHost: process.env.EXPO_PUBLIC_WHITE_LABEL_HOST ?? 'white-label.velmora.example',
  /** Pages of this domain and of those below it count as the operator's own. */
  developmentSite: process.env.EXPO_PUBLIC_DEVELOPMENT_SITE ?? '',

  // Hosts and addresses beside the sportsbook.
  casinoProdHost: process.env.EXPO_PUBLIC_CASINO_PROD_HOST ?? '',
  casinoUatHost: process.env.EXPO_PUBLIC_CASINO_UAT_HOST ?? '',
  casinoStagingHost: process.env.EXPO_PUBLIC_CASINO_STAGING_HOST ?? '',
  idCheckHost: process.env.EXPO_PUBLIC_ID_CHECK_HOST ?? 'id-check.velmora.example',
  /** Base of relative picture paths in content pages. */
  cdnUrl: process.env.EXPO_PUBLIC_CDN_URL ?? '',
  voidBridgeUrl: process.env.EXPO_PUBLIC_VOID_BRIDGE_URL ?? '',
  appStoreUrl: process.env.EXPO_PUBLIC_APP_STORE_URL ?? 'https://sportsbook.velmora.example/app',
  androidAppUrl: process.env.EXPO_PUBLIC_ANDROID_APP_URL ?? 'https://sportsbook.velmora.example',
  supportEmail: process.env.EXPO_PUBLIC_SUPPORT_EMAIL ?? 'support@velmora.example',

  // Services that look up postal addresses. Without one the operator's own host is asked.
  addressFindUrl: process.env.EXPO_PUBLIC_ADDRESS_FIND_URL ?? '',
  addressRetrieveUrl: process.env.EXPO_PUBLIC_ADDRESS_RETRIEVE_URL ?? '',
  placesUrl: process.env.EXPO_PUBLIC_PLACES_URL ?? '',

  /** Proves that a patch of the app comes from the operator. Without it none is applied. */
  patchPublicKey: process.env.EXPO_PUBLIC_PATCH_KEY ?? '',

  /** Name by which identity checks lead back to the app. */
  deepLink: process.env.EXPO_PUBLIC_DEEPLINK ?? '',

  // The service that finds a device's state before login. Without a key it is not asked.
  geolocationPreCheckUrl: process.env.EXPO_PUBLIC_GEOCOMPLY_PRECHECK_URL ?? '',
  geolocationPreCheckKey: process.env.EXPO_PUBLIC_GEOCOMPLY_PRECHECK_KEY ?? '',
  geolocationPreCheckSecret: process.env.EXPO_PUBLIC_GEOCOMPLY_PRECHECK_SECRET ?? '',

  // Keys of outside services.
  segmentKeyIos: process.env.EXPO_PUBLIC_SEGMENT_KEY_IOS ?? '',
  segmentKeyAndroid: process.env.EXPO_PUBLIC_SEGMENT_KEY_ANDROID ?? '',
  singularKey: process.env.EXPO_PUBLIC_SINGULAR_KEY ?? '',
  singularSecret: process.env.EXPO_PUBLIC_SINGULAR_SECRET ?? '',
  scoreboardKey: process.env.EXPO_PUBLIC_SCOREBOARD_KEY ?? '',
  zendeskKey: process.env.EXPO_PUBLIC_ZENDESK_KEY ?? '',
  /** Mixed into the account PIN. */
  accountPinKey: process.env.EXPO_PUBLIC_ACCOUNT_PIN_KEY ?? '',

  // Opens the hidden environment selector. Empty: no input opens it.
  selectorUserName: process.env.EXPO_PUBLIC_SELECTOR_USER_NAME ?? '',
  selectorPassword: process.env.EXPO_PUBLIC_SELECTOR_PASSWORD ?? '',
}

// Expo types every variable as `any`, which would spread into the feature tree.
export const buildSettings: Record<keyof typeof settings, string> = settings
