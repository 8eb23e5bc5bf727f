/*
 * Gathers the brand's feature switches, lists and limits in one plain object that is built once,
 * when the module loads. Store links, tracking and chat keys, the scoreboard key and the support
 * address come from the build settings, so they vary by build, while the other values are fixed
 * here. Some entries are computed: bonusPercentageMap becomes 36 entries of 10, and the name
 * pattern is compiled from a string, which is why its backslashes are doubled. That pattern
 * accepts an empty name, whereas the street pattern needs at least one character. The keys regx
 * and regEx are separate entries and must keep their different spelling.
 */
import { buildSettings } from './buildSettings'

/**
 * The same object goes into both the dev and the prod slot of the Segment settings below, so the
 * key depends on the platform and not on the environment. Giving development its own keys takes a
 * second object; changing a property of this one changes both slots.
 */
const segmentKeys = { ios: buildSettings.segmentKeyIos, android: buildSettings.segmentKeyAndroid }

/** The brand's features, overriding the core's and the US market's. */
export const brandFeatures = {
  american: true,
  homeView: 'POPULAR',
  footerNameDisplay: 'Velmora Casino Resort',
  skinTitle: 'velmoraFeatures',
  oddsSelector: true,
  biometricLogin: true,
  useCustomAlert: true,
  bottomMenuUseDisplayOrder: true,

  verifyButton: { border: true },
  transactionListItemView: { numberOfLines: 10 },
  api: { v3: true },
  betSwap: { enabled: true },
  login: { showErrorMessageUnderInput: false },
  markets: { inPlayTime: false },
  widgets: { tabs: { separator: false } },
  odds: { americanRoundDown: true },
  myBets: { wrapBetText: true },

  /** Where the update prompt leads. */
  appLinks: { ios: buildSettings.appStoreUrl, android: buildSettings.androidAppUrl },

  home: { tabs: ['POPULAR', 'PROMOTIONS', 'ALL_SPORTS'], todaysEvents: true },

  casino: {
    hideSportsSlider: true,
    tenRecentlyPlayed: true,
    gameTags: true,
    favourites: true,
    horizontalView: { gameTitle: true },
    widget: { hideSearch: true },
    loadingProgressBar: true,
    searchAllEnabled: true,
    jackpot: { enabled: true },
    searchAllDefaultState: false,
    favouriteIcon: 'heart',
    ogs: { operatorId: 1924 },
    mainFolder: '/usdefault/',
    ogsDomains: { DEV7: buildSettings.casinoStagingHost },
    searchNameFilters: ['name', 'translation', 'aggregator', 'provider', 'type', 'tags', 'category'],
  },

  betslip: {
    new: true,
    clearStakesOnTabChange: true,
    maxBtn: true,
    placeBetSuccessModal: true,
    potentialPayoutPriority: true,
    hideTotalPayout: true,
    showEventTimeOnSingleBetv1: true,
    disableChangeFreeBetValue: true,
    historyFilter: { initialLifetimeRangeSelected: true },
    showTopBetCountWithMenu: true,
    smallerBonus: true,
    betSelectionsInfo: false,
    bonusPercentageMap: Array.from({ length: 36 }, () => 10),
  },

  cashout: { V2: true, partialEnabled: true, showConfirmationPopUp: true },

  scoreBoard: { betradar: { enabled: true, streaming: true, key: buildSettings.scoreboardKey } },

  eventPage: { navHeader: false },

  abbreviations: { D: 'Tie', DRAW: 'Tie' },

  header: {
    borderedActionButtons: true,
    tabs: { supportLineBreaks: true, flexWidth: true },
    secondHeader: { showLiveClock: false },
  },

  tracking: {
    appsFlyer: { enabled: false, devKey: '', appId: { android: '', ios: '' } },
    optimove: { enabled: true },
    segment: { enabled: true, keys: { dev: segmentKeys, prod: segmentKeys }, packages: [] },
    singular: {
      apikey: buildSettings.singularKey,
      secret: buildSettings.singularSecret,
      setDeviceIdWithCustomerId: true,
      deepLinkEnabled: true,
    },
    booleanTracking: true,
  },

  // Built at run time, because the bundler would expand the Unicode classes of a literal into kilobytes.
  regx: { name: new RegExp("^[\\p{L}\\p{M}'’. -]*$", 'u') },
  // As "12 1/2 Main St #4B" and "Apt 4/B (rear)".
  regEx: { customStreetRegEx: /^[0-9a-z\u00c0-\u017e,\-'’.#/&() ]+$/i },
  registration: {
    footerEnabled: false,
    disclaimerFields: ['ssnLast4Digits', 'surname', 'name'],
    registrationSteps: { stepFour: ['ssnLast4Digits'], stepSix: ['acceptTC'] },
    stepperRegistration: true,
    alteredWelcomeText: true,
    identityDesc: true,
    verifyNow: true,
    states: { firstAvailableAsDefault: false },
    addCustomSecurityQuestion: false,
    optionalCWD: false,
    dob: { hasInitValue: false },
  },

  account: {
    tandcPopup: true,
    limitsHistory: true,
    personalDetails: { buttonHidden: true },
    showPopUpAfterLogout: true,
    hideDocType: true,
    documentUpload: { removeAdditionalNotes: true },
    showPinWhenOpenDetails: false,
    detailsView: {
      hideBiometricSwitch: true,
      submitButton: false,
      visibleFields: [
        'name',
        'surname',
        'dob',
        'email',
        'phoneNumber',
        'country',
        'street',
        'city',
        'state',
        'postCode',
      ],
      disabledOverride: [],
    },
    deactivation: { disclaimer: true },
    bonuses: { bonusViewTabs: ['active', 'historic', 'claim'], defaultPromotionsTab: 0 },
    /** Minutes. */
    compliance: { inactiveSessionLogout: { inactivePopupWarning: 10, timeoutPopup: true } },
    deposit: {
      depositMethodsAvailable: [
        'PAYNEARME-CASH',
        'PAYSAFE',
        'APPLE_PAY',
        'GOOGLE_PAY',
        'VENMO',
        'PAYPAL',
        'DEBIT',
        'SKRILL',
        'VIPPREFERRED',
        'CREDIT',
      ],
      highlightSelectedPaymentMethod: true,
      disableGatewaySelect: true,
      hidePopupOnClose: true,
      applePayFilter: true,
      selectDefaultPaymentMethod: false,
      togglePaymentInput: false,
    },
    wallet: { notIncludeInAvailableBalance: ['FREEBET', 'REWARD'] },
    withdrawal: {
      twoStepWithdrawal: true,
      greyedOutFlow: true,
      cancelWithdrawalButtonDisplayed: true,
      disableWhilePendingWithdrawal: true,
      showCustomWithdrawalMessage: true,
      warningHasPendingWithdrawal: true,
      horizontalLayout: true,
      cashFeeMessage: true,
      paypalEnable: true,
      displayMethodsNoFirstDeposit: true,
      selectFirstOption: false,
      methodsWithSavedAccounts: [
        'CARD',
        'PAYNEARME',
        'DEBIT',
        'PUSH_DEBIT',
        'PAYPAL_PUSH',
        'VENMO_PUSH',
        'PAYPAL',
        'ATM_CASH',
        'CREDIT',
        'SKRILL',
        'VIPPREFERRED',
        'APPLE_PAY',
      ],
      typeOverride: { DEBIT: 'PUSH_DEBIT', PAYPAL: 'PAYPAL_PUSH' },
      paymentRegistrationsGateways: ['PAYSAFE', 'PAYNEARME'],
      filteredMethods: [
        'VENMO',
        'PAYPAL',
        'VENMO_PUSH',
        'PAYPAL_PUSH',
        'SKRILL',
        'PUSH_DEBIT',
        'DEBIT',
        'CREDIT',
        'ATM_CASH',
        'VIPPREFERRED',
        'APPLE_PAY',
      ],
      methodsMappingArray: [
        { key: 'VENMO_PUSH', value: 'VENMO' },
        { key: 'PUSH_DEBIT', value: 'DEBIT' },
      ],
      methodRefreshRequired: [{ code: 'VIPPREFERRED', gateway: 'PAYSAFE' }],
    },
    accountExclusions: {
      deactivationNewLogic: true,
      deactivateAccountTimePeriods: ['one_year', 'five_years', 'permanent'],
      timeoutsTimePeriods: ['three_days', 'seven_days', 'one_month', 'six_months'],
    },
    transactions: {
      tabs: [
        { label: 'All', value: 'ALL' },
        { label: 'Deposit', value: 'DEPOSIT' },
        { label: 'Withdrawal', value: 'WITHDRAWAL' },
        { label: 'Bets', value: 'BETS' },
        { label: 'Commission', value: 'COMMISSION' },
        { label: 'Bonus', value: 'BONUS' },
      ],
    },
  },

  sportMenu: {
    icons: { live2: true, v4: true },
    home: true,
    inPlay: true,
  },

  responsibleGaming: {
    message:
      'If you or someone you know has a gambling problem and wants help, call the 24-hour confidential national hotline:',
    helplineNumber: '1-800-522-4700',
  },

  events: {
    eventsRowV2: true,
    priceBlockCenterContent: true,
    priceAlwaysVertical: true,
    priceBlockSmallerPrices: true,
    priceBlockBiggerLines: true,
    eventRowDateDisplay: { headerCompName: { displayed: true } },
    displayPriceFirstRow: false,
    highlights: { moreToCompetition: false },
    markets: { eventFooter: false },
    sports: { showPitchers: false },
    priceBlockBoldPrices: false,
  },

  bottomMenu: { v2: true, links: ['home', 'account', 'mybets', 'search'] },

  footer: {
    links: {
      mainLinks: [
        { route: '/aboutus', text: 'footer.about_us' },
        { route: '/termsandconditions', text: 'footer.t&c' },
        { route: '/privacypolicy', text: 'footer.privacy_policy' },
        { route: '/responsible-gaming', text: 'footer.responsible_gaming' },
        { route: '/contactus', text: 'footer.contact' },
        { route: '/faq', text: 'footer.faq_help.title' },
        { route: '/promotions', text: 'footer.promotions' },
        { route: '/gamerules', text: 'footer.house_rules' },
      ],
    },
    images: { gamecare: '@gamecare', adult: '@adult' },
  },

  forgotPassword: { showForgotPasswordText: true, contact: { email: buildSettings.supportEmail } },

  livechat: {
    ada: { handle: buildSettings.adaHandle, licence: buildSettings.adaHandoffLicence },
    zendesk: { display: 'menu', key: buildSettings.zendeskKey },
  },
}
