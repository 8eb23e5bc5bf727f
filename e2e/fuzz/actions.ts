// What a customer submits. `submit.ts` plays each row, and corrupts the reply to its request.
import type { Account } from '@sandbox/world/accounts/Account'
import { demoPassword } from '@sandbox/world/accounts/accountRows'
import type { World } from '@sandbox/world/World'
import { address, email, login, person, phone, ssn, terms } from '../steps/registration'
import { routeStops } from '../tour/stops'
import type { Customer } from './Customer'
import { pick } from './mutate'
import { fillSlip } from './walk'

/**
 * Only `play` and `request` are required. A row built by spreading a shared base must add what
 * that base lacks, and a key written after the spread replaces the base's value.
 */
export interface Action {
  /** Who is logged in. Default: a visitor. */
  username?: string
  profile?: string
  /** All steps up to and including the submit. */
  play(customer: Customer, world: World): Promise<void>
  /** Matches "METHOD /path" of the request. */
  request: RegExp
  /** How this service says no, besides the common forms. */
  refusal?: object
  /** What confirms it beside its usual reply: an empty record, or any that is no clear refusal. */
  confirmedBy?: 'nothing' | 'anything'
  /** What the app shows for a success. */
  success?: RegExp
  /** What the server's side of that success changes. */
  state?(account: Account, world: World): unknown
}

/** Not the balance, which a bet that settles meanwhile changes too. */
const entries =
  (type: RegExp) =>
  ({ movements }: Account) =>
    movements.filter((each) => type.test(each.type)).length
/**
 * Counts all accounts because a visitor has none to look at before registering; the first
 * parameter is there only to fit the signature of `state`.
 */
const accountCount = (_: Account, { accounts }: World) => accounts.all.length
const securityAnswers = { 'Security Question Answer': 'Blue' }

/**
 * The sports view needs route parameters taken from the world, as its events differ from run to
 * run. `fillSlip` must come before the press, which matches only the start of the button's label.
 */
async function placeSingles(customer: Customer): Promise<void> {
  await customer.open('CMS_SPORTS_VIEW', routeStops.CMS_SPORTS_VIEW!(customer.round.journey.sandbox.world))
  await fillSlip(customer.round)
  await customer.press(/^Place bet/)
}

/**
 * The request pattern accepts two endings, `/place` and `/placeBets`, so one row can serve both
 * slips. The state counts STAKE movements: an accepted bet adds to them, and a bet that settles
 * meanwhile does not.
 */
const bet = {
  username: 'alex',
  play: placeSingles,
  request: /POST .*\/(place|placeBets)$/,
  success: /bets? accepted/i,
  state: entries(/^STAKE$/),
}

/**
 * Has no `play`, so each row that spreads it supplies its own way to the button. The digit after
 * `/cashout/` is required, which leaves out requests that merely read offers under a path without
 * one.
 */
const cashOut = {
  username: 'alex',
  request: /POST .*\/cashout\/\d/,
  refusal: { status: 'REJECTED', betId: 1, rejectionCode: 'CASHOUT_WINNINGS_CHANGED', calculatedOfferAmount: 7.5 },
  success: /Cash Out success|You Cashed Out/i,
  // Looks at `resultType`, not at `type` as `entries` does, so other movements of the account
  // don't count.
  state: ({ movements }: Account) => movements.filter(({ resultType }) => resultType === 'CASHED').length,
}

/**
 * The amount stands twice: typing 20 must give a button labelled exactly "Deposit $20.00", so
 * change both together.
 */
async function startDeposit(customer: Customer, method: RegExp): Promise<void> {
  await customer.open('DEPOSIT_VIEW')
  await customer.press(method, 'radio')
  // The pattern that picked the radio button also decides this step: /PayPal/ matches the text and
  // approves first, while /Debit card/ doesn't and goes straight to the amount.
  if (method.test('PayPal')) await customer.press('Approve')
  await customer.enter({ Amount: '20' })
  await customer.press('Deposit $20.00')
}

/**
 * The anchors in /^DEPOSIT$/ keep out movement types that merely contain the word.
 */
const deposit = {
  request: /POST .*\/deposit\/\w+\/\d/,
  success: /deposit (was )?success/i,
  state: entries(/^DEPOSIT$/),
}

/**
 * The refusal's amount of 40 is the one that both withdrawal rows enter. The state counts pending
 * entries, since a request is recorded before any payout.
 */
const withdrawal = {
  request: /\/withdraw\/\w+\/\d/,
  refusal: { status: 'ERROR', amount: 40, transReference: 'a1', value: 'This withdrawal has been cancelled.' },
  success: /request was successful|Withdrawal requested|processed as quickly|Approval required/i,
  state: entries(/^WITHDRAWAL_PENDING$/),
}

/**
 * Limits, time-outs and self-exclusion all send the same request, so only `play`, `success` and
 * `state` tell these rows apart.
 */
const limits = { username: 'nomail', request: /updateSelfLimits/ }

/**
 * The order follows the form: the section opens first, and the period is chosen from the list that
 * the press before it opens. The period is a string and so must match the whole label, while the
 * section needs only its start.
 */
async function chooseBreak(customer: Customer, section: RegExp, period: string): Promise<void> {
  await customer.open('SELF_EXCLUSION')
  await customer.press(section)
  await customer.press(/^I want to /, 'checkbox')
  await customer.press(/Select time period/)
  await customer.press(period, 'radio')
  await customer.press('Save')
}

export const actions: Record<string, Action> = {
  bet,
  'bet on the classic slip': { ...bet, profile: 'classic-slip' },
  'cash-out in the modal': {
    ...cashOut,
    // The call only starts the navigation in the page. The tab may be missing at first, and the
    // search in `press` lets time pass until it shows.
    async play(customer) {
      await customer.round.call(`appExports.betslipStore.openAndNavigate('open')`)
      await customer.press(/^Cashout/, 'tab')
      await customer.press(/^Cash Out: /)
      await customer.press('OK')
    },
  },
  'cash-out on the page': {
    ...cashOut,
    // Reaches the same cash-out by route instead of through the betslip store, so `open` has
    // already waited for the page to settle.
    async play(customer) {
      await customer.open('MyBetsView')
      await customer.press(/^Cashout/, 'tab')
      await customer.press(/^Cash Out: /)
      await customer.press('OK')
    },
  },
  'deposit that is charged at once': {
    ...deposit,
    username: 'empty',
    play: (customer) => startDeposit(customer, /PayPal/),
  },
  'deposit that is left at the gateway': {
    ...deposit,
    username: 'alex',
    play: (customer) => startDeposit(customer, /Debit card/),
  },
  'deposit with a saved card': {
    ...deposit,
    username: 'layouts',
    // The chosen card needs no radio button here, and `$50` sets the amount. "Deposit" must match
    // the whole label, so a button that also names an amount isn't taken.
    async play(customer) {
      await customer.open('DEPOSIT_VIEW')
      await customer.press('$50')
      await customer.press('Deposit')
    },
  },
  withdrawal: {
    ...withdrawal,
    username: 'alex',
    // The first radio button picks the method, the second a card by the digits that end its label.
    async play(customer) {
      await customer.open('WITHDRAWAL_VIEW')
      await customer.press(/Debit card/, 'radio')
      await customer.press(/5556$/, 'radio')
      await customer.enter({ 'Enter desired amount': '40' })
      await customer.press('Withdraw')
    },
  },
  'withdrawal on the card-only screen': {
    ...withdrawal,
    username: 'layouts',
    // This screen offers its cards in a native list, so the card is given as an `option` and must
    // equal the option's full label.
    async play(customer) {
      await customer.open('WITHDRAWAL_VIEW')
      await customer.enter({ 'Choose Card': { option: '411111******1111, Card' }, Amount: '40' })
      await customer.press('Withdraw')
    },
  },
  'cancelled withdrawal': {
    username: 'alex',
    // "YES" is looked for in the topmost modal, if one is open, so a question over the page gets
    // the press rather than the page beneath.
    async play(customer) {
      await customer.open('SPORT_TRANSACTIONS')
      await customer.press('Withdrawal', 'tab')
      await customer.press(/^Cancel the withdrawal/)
      await customer.press('YES')
    },
    request: /withdraw\/cancel/,
    refusal: { status: 'ERROR' },
    success: /Withdrawal Cancelled/,
    state: entries(/^WITHDRAWAL_CANCELLED$/),
  },
  wheel: {
    username: 'alex',
    profile: 'slip-v2',
    // Two submits in a row: the bet has to go through before the spin can be pressed, and only the
    // spin matches `request`.
    async play(customer, world) {
      await customer.open('CMS_SPORTS_VIEW', routeStops.CMS_SPORTS_VIEW!(world))
      await fillSlip(customer.round, '')
      await customer.press('$5')
      await customer.press(/^Place bet/)
      await customer.press(/^Spin Wheel/)
    },
    request: /wheel\/\d+\/spin/,
    refusal: { errorCode: 'INSUFFICIENT_FUNDS' },
    // The reward of a spin whose reply is lost can't be read.
    success: /You won|The wheel has been spun/,
    // A balance rather than a count, and undefined while the account has no such wallet.
    state: ({ wallets }) => wallets.REWARD,
  },
  'bonus code': {
    username: 'alex',
    profile: 'extras',
    async play(customer) {
      await customer.open('PROMOTIONS_VIEW')
      await customer.press('Promo Code', 'tab')
      await customer.enter({ 'Bonus Code': 'FREE10' })
      await customer.press('Apply')
    },
    request: /saveAccountEntitlement/,
    success: /You can see your bonus/,
    state: ({ wallets }) => wallets.FREEBET,
  },
  'cancelled bonus': {
    username: 'bonus',
    async play(customer) {
      await customer.open('PROMOTIONS_VIEW')
      await customer.press('Cancel')
      await customer.press('YES')
    },
    request: /voidAccountEntitlement/,
    success: /Deleted Successfully/,
    // Counts only active bonuses, so a successful cancellation lowers the number by one even if
    // the entitlement stays in the list.
    state: ({ entitlements }) => entitlements.filter(({ accountBonusState }) => accountBonusState === 'ACTIVE').length,
  },
  limit: {
    ...limits,
    async play(customer) {
      await customer.open('ACCOUNT_EXCLUSIONS_VIEW')
      await customer.press('Weekly', 'radio')
      await customer.enter({ 'Deposit Limit': '100' })
      await customer.press('Save')
    },
    success: /Changes Saved/,
    // Text is a snapshot: the live object could change in place and would then equal itself before
    // and after.
    state: ({ selfLimits }) => JSON.stringify(selfLimits),
  },
  'time-out': {
    ...limits,
    play: (customer) => chooseBreak(customer, /^Timeouts/, '3 days'),
    success: /Changes Saved|You are timed out until/,
    state: ({ timeoutUntil }) => timeoutUntil,
  },
  'self-exclusion': {
    ...limits,
    play: (customer) => chooseBreak(customer, /^Deactivate Account/, '1 year'),
    success: /Your self-exclusion is in place/,
    state: ({ status }) => status,
  },
  registration: {
    async play(customer) {
      await customer.press(/^(register|join)/i)
      // One object for each screen, in the order the form shows them. Spreading joins the fields
      // that share a screen, and each screen must be confirmed before the next one's labels can be
      // found.
      for (const step of [login, { ...person, ...email }, { ...phone, ...address }, ssn('1234'), securityAnswers]) {
        await customer.enter(step)
        await customer.press('CONTINUE')
      }
      // The last screen has "Submit" in place of "CONTINUE", so it stays outside the loop.
      await customer.enter(terms)
      await customer.press('Submit')
    },
    request: /\/register$/,
    refusal: { status: 'FAILED', errorFields: [{ name: 'username', errorType: 'TAKEN', errorMessage: 'Taken' }] },
    success: /able to make your first deposit/,
    state: accountCount,
  },
  'quick registration': {
    profile: 'quick-registration',
    async play(customer) {
      await customer.press(/^(register|join)/i)
      await customer.enter({ ...login, ...email })
      await customer.press('Continue To Next Step')
    },
    request: /quickRegister/,
    success: /Step 2\/6/,
    state: accountCount,
  },
  'login that takes more than a password': {
    async play(customer) {
      // The seed picks one of these nine accounts, so a single run tries one kind of login and
      // repeating the seed tries the same one.
      const usernames = 'twofa twofanew strong timedout excluded suspended migrated daily weekly'.split(' ')
      await customer.press('LOGIN')
      await customer.enter({ Username: pick(usernames, customer.round.seed), Password: demoPassword })
      await customer.press(/^log ?in$/i)
    },
    request: /\/login$/,
  },
  'two-factor login': {
    username: 'jo',
    async play(customer) {
      await customer.open('SECURITY')
      await customer.press('Two-factor authentication', 'switch')
      await customer.press('Save & Update')
    },
    request: /enable2FA/,
    confirmedBy: 'anything',
    success: /Settings saved successfully/,
    state: ({ twoFactor }) => twoFactor.enabled,
  },
  'password change': {
    username: 'sam',
    // Both new entries must be equal. The state reads the stored password, which shows whether the
    // change took place even when its reply was corrupted.
    async play(customer) {
      await customer.open('CHANGE_PASSWORD')
      await customer.enter({
        'Old Password': demoPassword,
        'New Password': 'Another456',
        'Confirm Password': 'Another456',
      })
      await customer.press(/^(submit|save|change password)$/i)
    },
    request: /change-?password/i,
    confirmedBy: 'nothing',
    success: /Password change successful/,
    state: ({ password }) => password,
  },
  'game launch': {
    username: 'alex',
    async play(customer, { casino }) {
      // Games of the HOUSE aggregator are left out before the seed picks. The route wants the name
      // in lower case with hyphens: "Lucky Star" would become "lucky-star".
      const { rgsGameId, name } = pick(
        casino.games.filter(({ aggregator }) => aggregator !== 'HOUSE'),
        customer.round.seed,
      )
      await customer.open('CASINO_GAME_LAUNCHER', {
        gameId: rgsGameId,
        gameName: name.toLowerCase().replaceAll(' ', '-'),
      })
    },
    request: /launch\/start|gameSessionToken|OGS\/settings/,
  },
  follow: {
    username: 'jo',
    async play(customer, world) {
      await customer.open('SocialProfile', routeStops.SocialProfile!(world))
      await customer.press(/^Follow /)
    },
    request: /PUT .*follows/,
  },
  'chat message': {
    username: 'alex',
    async play(customer, world) {
      await customer.open('LiveChat', routeStops.LiveChat!(world))
      await customer.enter({ 'Type a message': 'Good luck' })
      await customer.press('Send')
    },
    request: /^send$/,
  },
  'identity check': {
    username: 'unverified',
    // Opens no route, so the button has to be on the screen that this customer starts from;
    // `press` throws if it doesn't appear in time.
    play: (customer) => customer.press('Verify Now!'),
    request: /activateExternally/,
  },
}
