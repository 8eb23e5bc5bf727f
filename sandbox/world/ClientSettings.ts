/*
 * Builds the list of name and value rows that configures a client. The rows are layered: general
 * ones derived from the site and provider addresses, then an account's secret key, then a named
 * profile, then individual changes made at run time. Later rows win on the client, so the order of
 * the layers decides the outcome and duplicates are left in. The profile and the individual
 * changes are the state kept here, while the rows themselves are built anew on each request.
 */
import { createHash } from 'node:crypto'
import type { Account } from './accounts/Account'

/**
 * Values are strings throughout, so switches are written as 'true' or 'false' and lists as JSON
 * text.
 */
export type Setting = readonly [name: string, value: string]

/**
 * Turns names into rows: on('rebet', 'bookingCode') gives [['rebet', 'true'], ['bookingCode',
 * 'true']]. The result is an array, so profiles that mix it with other rows have to spread it.
 */
const on = (...names: string[]): Setting[] => names.map((name) => [name, 'true'])
const off = (...names: string[]): Setting[] => names.map((name) => [name, 'false'])

/**
 * Split at single spaces into an array, so a second space or a line break inside the text would
 * produce a wrong entry. The extras profile sends the array as JSON.
 */
const deposits =
  'PAYNEARME-CASH PAYSAFE APPLE_PAY GOOGLE_PAY VENMO PAYPAL DEBIT SKRILL VIPPREFERRED CREDIT INSTADEBIT ILIXIUM INTERAC_E_TRANSFER'.split(
    ' ',
  )

export const scoreboardLicence = '5a4d0b0c5e11ab1e0ddba115c0feba11'

/** Named sets of client settings. An account can have one of its own, so that one login switches the layout. */
export const profiles: Record<string, readonly Setting[]> = {
  extras: [
    ...on(
      'cashout.autoEnabled',
      'rebet',
      'inbox.enabled',
      'eventPage.buildABet.enabled',
      'betslip.fullCoverBets',
      'betslip.showBonusCashStake',
      'bookingCode',
      'casino.liveClock',
      'casino.balances',
      'casino.filterByProviders',
      'account.kyc.gbgEnabled',
      'registration.showKYCstatus',
      'account.showTimeoutPopUp',
      'account.documentUpload.showMenuItem',
      'account.displayCommunicationInPreferences',
      'account.communication.loginAttemptNotification',
      'account.selfLimits.lossLimitsEnabled',
      'account.selfLimits.depositCountLimitsEnabled',
      'account.selfLimits.maxBetCountLimitsEnabled',
      'account.selfLimits.transactionBetLimitsEnabled',
      'account.selfLimits.showFutureDepositMessage',
      'account.accountExclusions.showTEL',
      'account.deposit.tappp.enabled',
      'account.deposit.enableCloseButton',
      'showBonusProgressBar',
      'locale.showLangSelector',
      'password.strength',
    ),
    ['scoreBoard.betradar.key', scoreboardLicence],
    ['account.bonuses.bonusViewTabs', '["active","available","historic","claim"]'],
    ['account.deposit.depositMethodsAvailable', JSON.stringify(deposits)],
    ['account.deposit.methodListForSavedDeposit', '["debit"]'],
  ],
  'classic-slip': off('betslip.new'),
  'slip-v2': [...off('betslip.new'), ...on('betslip.v2')],
  'slip-v3': [...off('betslip.new'), ...on('betslip.v3')],
  'layout-v2': on(
    'account.layout.v2',
    'header.v2',
    'footer.v2',
    'drawerMenu.v2',
    'quickLinks.v2',
    'highlights.v2',
    'bottomMenu.v3',
    'account.transactions.v2',
    'account.transactions.historyApiV2',
    'account.deposit.v2',
    'account.deposit.pickFirstLimit',
    'account.withdrawal.v2',
    'login.v2',
    'login.twoFa',
  ),
  'quick-registration': on(
    'registration.quickReg',
    'header.v2',
    'registration.showWelcomeOfferDropdown',
    'registration.communicationConsentShort',
    'registration.offerTC',
    'registration.showKYCstatus',
  ),
  'single-page-registration': [
    ...off('registration.stepperRegistration'),
    ...on('registration.confirmPage', 'registration.addressAutocomplete.enabled'),
    ['registration.addressAutocomplete.displayAboveField', 'state'],
    ['registration.confirmPageFields', '["name","surname","dob","email","phoneNumber","city","state","postCode"]'],
  ],
  strict: [
    ...on(
      'login.twoStepLogin',
      'account.kyc.automaticKycCheck',
      'account.kyc.gbgEnabled',
      'account.logging.selfExclusionPage',
      'account.showTimeoutPopUp',
      'account.hideDepositOnTimeOut',
      'account.showSuccessPopUpAfterLogout',
    ),
    ...off('account.accountExclusions.deactivationNewLogic'),
  ],
  'chat-ada': [['adaChatKey', 'velmora-sandbox']],
  'chat-five9': [
    ...on('livechat.five9.enabled'),
    ['livechat.five9.tenant', 'Velmora Sandbox'],
    ['livechat.five9.profiles', 'Support'],
  ],
  'chat-livechat': [
    ['livechat.livechatinc.id', '10000001'],
    ['livechat.livechatinc.color', '#ac8c47'],
  ],
}

/**
 * Each entry serves as both the key and the value of a sorting option.
 */
const casinoOrders = ['A-Z', 'Z-A', 'Favourites']

/** Settings that the brand leaves to the server; none changes the layout. */
const base = (site: string, provider: string): Setting[] => [
  ['account.bonuses.bonusCurrency', 'USD'],
  ['account.selfLimits.useNewValueObjectInLimits', 'true'],
  ['casino.ogsDomains.SANDBOX', new URL(provider).host],
  ['casino.fullHeight', 'true'],
  // Without the last one, marking a game as a favorite would be of no use.
  ['casino.casinoFilterWidget.sortingTypes', JSON.stringify(casinoOrders.map((name) => ({ key: name, value: name })))],
  ['casino.pragmaticLive.dev.url', `${site.replace(/^http/, 'ws')}/live-tables`],
  ['casino.pragmaticLive.dev.casinoId', 'sandbox-casino'],
  ['sendbird.dev.id', 'sandbox-chat'],
  ['sendbird.dev.sendbirdKey', 'sandbox-chat-key'],
  ['sendbird.dateFormat', 'MMM D, h:mm A'],
  ['account.kyc.gbgSdkUrl', `${provider}/kyc/journey`],
  ['account.kyc.backendUrl.dev', provider],
  ['account.kyc.journeyDefinitionId.mobile.dev', 'sandbox-journey'],
  ['registration.idCheck.autodocUrl', `${provider}/adhf/Home/Redirect?tokenId={tokenId}`],
  ['livechat.ada.scriptUrl', `${provider}/chat/ada.js`],
  ['livechat.five9.url', provider],
  ['livechat.livechatinc.scriptUrl', `${provider}/chat/tracking.js`],
  ['livechat.zendesk.scriptUrl', `${provider}/chat/snippet.js`],
  ['livechat.zendesk.key', '5a4d0b0c-0000-4000-8000-c0ffeec0ffee'],
  ['account.withdrawal.closedLoop.faqUrl', `${site}/en-us/faq/closed-loop`],
  ['account.withdrawal.closedLoop.ETAUrl', `${site}/en-us/faq/payout-times`],
  ['account.accountExclusions.support', 'support@example.test'],
  ['customerName', 'Velmora'],
]

/**
 * Holds the settings shared by all clients and combines them with those of the account that is
 * asking. An account's own profile replaces the shared one completely; the two are not merged.
 */
export class ClientSettings {
  /**
   * The fallback for visitors without an account and for accounts without a profile. It can be
   * reassigned at any time and takes effect the next time rows are built.
   */
  profile: string | undefined
  /**
   * Keyed by name, so setting a name again replaces its value instead of adding a second row.
   */
  readonly #changed = new Map<string, string>()

  constructor(profile?: string) {
    this.profile = profile
  }

  /**
   * The name is not checked against the known settings, and the change applies to every account,
   * even over its profile.
   */
  set(name: string, value: string) {
    this.#changed.set(name, value)
  }

  /**
   * A new array on each read, so adding to or removing from it does not alter the stored changes.
   */
  get changed(): readonly Setting[] {
    return [...this.#changed]
  }

  /** Whether a self-exclusion needs the answers to the account's security questions. */
  asksQuestionsToExclude(account: Account | undefined): boolean {
    // Depends on the profile's name and not on any of its rows. Renaming `strict` in `profiles`
    // without changing it here would turn the questions off.
    return (account?.profile ?? this.profile) === 'strict'
  }

  /** On the client, later rows override earlier ones. */
  for(account: Account | undefined, site: string, provider: string): { name: string; value: string }[] {
    // Only null or undefined falls back to the shared profile. An empty string counts as the
    // account's own choice and adds no profile rows.
    const profile = account?.profile ?? this.profile
    // Derived from the account's id alone, so an account gets the same 18 hex characters on every
    // request and after a restart. Without an account there is no secret and its row is left out.
    const secret = account && createHash('sha256').update(`pin ${account.id}`).digest('hex').slice(0, 18)
    // The order is the precedence. With `slip-v2` the profile sets 'betslip.new' to 'false', but a
    // later set('betslip.new', 'true') comes after it and wins. An unknown profile name adds
    // nothing. The provider must be an absolute URL, because `base` parses it to get the host and
    // would throw otherwise.
    const rows: Setting[] = [
      ...base(site, provider),
      ...(secret ? [['account.secretKey', secret] as const] : []),
      ...(profile ? (profiles[profile] ?? []) : []),
      ...this.#changed,
    ]
    // Only the shape changes here: overridden rows are still in the list, so a reader that takes
    // the first match for a name would get the wrong value.
    return rows.map(([name, value]) => ({ name, value }))
  }
}
