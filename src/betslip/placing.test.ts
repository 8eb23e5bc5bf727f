/*
 * Drives the betslip against one sandbox server, opened once and used by all the tests together
 * with one core connection. Tests put prices on the slip, press the button, and compare the slip,
 * receipt, alerts and messages with what the server holds. They steer the server by forcing
 * replies, delaying or dropping them, or by changing its accounts and odds directly. The slip,
 * receipt and feature overrides are reset before each test, but the login, wallets, bonuses and
 * odds carry over. A test that changes those has to put them back or set them itself, and several
 * log in first for that reason.
 */
import type { Sandbox } from '@sandbox/server'
import { grantBonus } from '@sandbox/world/accounts/entitlements'
import type { Selection as Leg } from '@sandbox/world/sports/model'
import { when } from 'mobx'
import { appStore } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { onLongAbsence } from '@/base/lifecycle'
import { overrideFeatures } from '@/config/features'
import { core, type SelectionNode } from '@/core'
import { session } from '@/core/session'
import { options } from '@/core/test/fakeBackend'
import { accountStreamingEvents } from '@/net/eventNames'
import { WebSocketEventEmitter } from '@/net/WebSocketEventEmitter'
import { accountStore } from '@/session/account/accountStore'
import { depositLimitExceedance } from '@/session/compliance/depositLimitExceedance'
import { geoComplyStore } from '@/session/location/geoComplyStore'
import { loginStore } from '@/session/login/loginStore'
import { askAboutLifetimeLimit, loadSlipBonuses } from '@/session/sessionHooks'
import { answerAlerts, holdAnswer, nextAlerts, openServer, password, settled } from '@/session/test/server'
import { classicBets } from './bets/classicBets'
import { betslipController } from './betslipController'
import { betslipStore } from './betslipStore'
import { promotionsStore } from './bonuses/promotionsStore'
import { bookingCodeStore } from './bookingCodeStore'
import { placeBetStore } from './placeBetStore'
import { selectionController } from './selectionController'

// End to end: from a price press to the real sandbox, and back as a receipt or a rejection.

jest.mock('@/platform/secureStorage')
jest.mock('@/platform/devWarn')

const { betslip } = core
let sandbox: Sandbox
/**
 * Holds at most one selection per event, so prices[0] and prices[1] come from different events and
 * can be combined in a parlay.
 */
let prices: SelectionNode[]

beforeAll(async () => {
  sandbox = await openServer()
  // Odds stand still unless a test sets them, so a receipt can be compared with the odds that the
  // selection shows.
  sandbox.world.prices = { running: false, perSecond: 0 }
  await core.init({
    ...options,
    domain: `localhost:${sandbox.port}`,
    translate: (key, params) => Globals.translate(key, '', params),
  })
  await when(() => core.sportWS.isConnected() && core.sports.tree.Sports.length > 0, { timeout: 5000 })
  const events = await core.sports.getEvents({
    filters: [
      { field: 'isInplay', value: false },
      { field: 'outright', value: false },
    ],
    sports: ['BASKETBALL'],
  })
  // The empty array makes flatMap drop an event that has no key market, or no selection with real
  // odds in its first one.
  prices = events.flatMap(({ keyMarkets }) => keyMarkets[0]?.selections.find(({ odds }) => odds !== '-') ?? [])
  await loginStore.login('alex', password)
  // The location is checked right after login, which would delay the first bet.
  await when(() => geoComplyStore.inApprovedState, { timeout: 5000 })
})

beforeEach(() => {
  // Drops the overrides that an earlier test may have set, including one that failed halfway.
  appStore.features = undefined
  betslip.clear()
  // The call is a toggle, so without the check it would open a slip that is closed.
  if (betslip.isOpen) betslip.onToggleBetslip()
  placeBetStore.closeReceipt()
  // The returned function leaves the quick bet again. It is ignored here, so each test starts with
  // the quick bet showing, where a refusal needs no alert.
  betslipStore.showQuickBet()
})

afterAll(async () => {
  loginStore.logout()
  answerAlerts()
  await settled()
  // The ticker and both sockets stop before the server closes, so that no timer or connection
  // outlives it and keeps Jest running.
  core.ticker.run(false)
  core.sportWS.socket.stop()
  core.accountWS.socket.stop()
  await sandbox.close()
})

/**
 * Amounts are matched to singles by position: stake('6000', '5') puts 6000 on prices[0] and 5 on
 * prices[1]. An empty amount adds the selection without a stake. The slip must not hold other
 * selections, or the positions shift.
 */
function stake(...amounts: string[]): void {
  amounts.forEach((_, position) => selectionController.addSelection(prices[position]!))
  classicBets.singleBets.forEach((bet, position) => bet.setTotalStake(amounts[position]!))
}

const onSlip = () => [...betslip.selections.keys()]
/**
 * Counts on the server itself, so the result doesn't depend on what the app believes.
 */
const openBets = () => sandbox.world.bets.openOf(sandbox.world.accounts.find('alex')!).length

test('an accepted bet moves from the slip to its receipt, and the balance updates', async () => {
  const before = Number(accountStore.cashBalance)
  stake('12.50')
  const covers: boolean[] = []
  // The effect runs once, at the moment the slip becomes empty. A single true therefore proves
  // that the receipt was already showing by then, with no empty slip in between.
  when(
    () => !onSlip().length,
    () => void covers.push(betslipStore.showBetPlacedModal),
  )
  await betslip.placebet()
  expect(covers).toEqual([true])
  expect(placeBetStore.placedBet).toBe('1 bet accepted')
  expect(placeBetStore.successBets).toMatchObject([
    { id: prices[0]?.id, displayedBetType: 'SINGLE', totalStake: 12.5, totalPrice: prices[0]?.decimalOdds },
  ])
  // The new balance may arrive after the reply, so this waits up to a second for 12.50 less and
  // fails by timing out.
  await when(() => Number(accountStore.cashBalance) === before - 12.5, { timeout: 1000 })
})

test.each([
  ['first', ['6000', '5']],
  ['last', ['5', '6000']],
])('a refused bet stays with its reason when it is %s', async (_, stakes) => {
  // 6000 is above the limit of 5000 and 5 is below it. Running both orders shows that results are
  // matched to the right bets, whichever comes first.
  stake(...stakes)
  const refused = prices[stakes.indexOf('6000')]?.id
  await betslip.placebet()
  expect(placeBetStore.successBets.map(({ totalStake }) => totalStake)).toEqual([5])
  expect(betslip.rejections).toMatchObject([{ rejectionReason: 'STAKE_LIMIT', limitedStake: 5000 }])
  placeBetStore.closeReceipt()
  // With the receipt closed, only the refused selection is left, and its stake is still the 6000
  // that was typed.
  expect([onSlip(), classicBets.singleBets.map((bet) => bet.stake)]).toEqual([[refused], ['6000']])
  expect(placeBetStore.rejectionMsg).toContain('5,000')

  selectionController.removeSelectionById(refused ?? '')
  expect([onSlip(), placeBetStore.rejectionMsg, betslip.rejections]).toEqual([[], '', []])
})

test('a lost answer is looked up in the account, and the receipt says that the bets are from the earlier press', async () => {
  const before = openBets()
  stake('7', '8')
  betslip.betslip.parlay?.onStakeChange('2')
  // The bets reach the server, but its reply doesn't come back. The final count of before + 3, for
  // two singles and a parlay, shows that the lookup found them and didn't place them again.
  sandbox.world.forced.add({ request: 'placeBets', times: 1, drop: true })
  await betslipController.placeAllBets()
  expect(answerAlerts()).toEqual([])
  expect(placeBetStore.successBets).toMatchObject([
    {
      isEarlier: true,
      totalStake: 7,
      totalPrice: prices[0]?.decimalOdds,
      betParts: [{ selectionName: expect.any(String) }],
    },
    { isEarlier: true, totalStake: 8 },
    { isEarlier: true, totalStake: 2, betType: 'MULTIPLE' },
  ])
  expect([onSlip(), openBets()]).toEqual([[], before + 3])
})

test('a rejection is shown although another bet, such as a copied one, has replaced the slip meanwhile', async () => {
  stake('6000')
  sandbox.world.forced.add({ request: 'placeBets', times: 1, delayMs: 200 })
  const placed = betslip.placebet()
  // 50 of the 200 ms give the press time to get under way, while the reply is still to come.
  await new Promise((resolve) => setTimeout(resolve, 50))
  selectionController.removeSelectionById(prices[0]!.id)
  // A selection can't be removed while its bet is being placed. Only clear() empties the slip
  // here, and then the refusal has no bet left to appear on, so it comes as an alert.
  expect(onSlip()).toHaveLength(1)
  betslip.clear()
  await placed
  expect(answerAlerts()).toEqual([expect.stringContaining('exceeds the bet limit')])
})

test.each<[string, () => void]>([
  ['the page of the quick bet has been left', () => betslipStore.showQuickBet()()],
  ['My Bets has opened over it', () => betslipStore.openAndNavigate('open')],
])('a refusal is told by an alert when %s before the reply', async (_, leave) => {
  stake('6000')
  const placed = betslip.placebet()
  // Runs before the reply because the placement hasn't been awaited yet.
  leave()
  await placed
  expect(answerAlerts()).toEqual([expect.stringContaining('exceeds the bet limit')])
  // The second case leaves a modal open, which later tests must not inherit.
  betslipStore.toggleBetslipModal(false)
})

test('the second half of a double tap does not select the price beneath the slip', async () => {
  stake('5')
  await betslip.placebet()
  // pressPrice ignores a press that directly follows a placement. The stake helper uses
  // addSelection instead, so the tests can fill the next slip without waiting.
  selectionController.pressPrice(prices[1])
  expect(onSlip()).toEqual([])
})

test('the classic slip asks for a stake and shows a refusal', async () => {
  betslip.onToggleBetslip()
  stake('')
  await betslipController.placeAllBets()
  expect(answerAlerts()).toEqual(['Please enter a stake: Please enter a stake to place a bet!'])
  stake('0.01')
  await betslipController.placeAllBets()
  expect(answerAlerts()).toEqual([expect.stringMatching(/at least \$\d/)])
  stake('9999999')
  // The reply is fixed, so the expected text doesn't depend on which of its limits the server
  // would check first for such a stake.
  sandbox.world.forced.add({
    request: 'placeBets',
    times: 1,
    reply: {
      PlaceBetsResponse: { betPlacementResult: [{ status: 'REJECTED', rejectionReason: 'INSUFFICIENT_FUNDS' }] },
    },
  })
  await betslipController.placeAllBets()
  expect(answerAlerts()).toEqual([
    "We couldn't place your bet: Your account balance is insufficient to place this bet.\n\nPlease contact customer support for further details.",
  ])
})

// The third function argument of a case causes the refusal while the bet is on its way, and the
// last one ends its reason. After a price change, that is a second press, which accepts the new
// odds.
test.each<[string, string, (leg: Leg) => void, (leg: Leg) => void]>([
  [
    'a suspension',
    'One or more of your selections is no longer available.',
    ({ market }) => sandbox.world.sports.suspend(market.event, true),
    ({ market }) => sandbox.world.sports.suspend(market.event, false),
  ],
  [
    'a price change',
    'The odds of one or more of your selections have changed.',
    (leg) => sandbox.world.sports.setPrice(leg, 3.5),
    () => void betslip.placebet(),
  ],
])('the message about %s goes with its reason', async (_, message, begin, end) => {
  stake('5')
  const leg = sandbox.world.sports.selections.get(Number(onSlip()[0]))!
  const placing = betslip.placebet()
  begin(leg)
  await placing
  // The change of the market can arrive after the reply, so the status is awaited before the
  // messages are read.
  await when(() => betslip.placebetStatus !== 'PLACE_BET', { timeout: 5000 })
  const messages = () => [betslip.rejectionReason, betslip.betslip.singles[0]?.rejectionReason]
  expect(messages()).toEqual([message, message])
  end(leg)
  await when(() => betslip.placebetStatus === 'PLACE_BET', { timeout: 5000 })
  expect(messages()).toEqual(['', ''])
})

test('the message about a stake limit outlasts a price change', async () => {
  stake('5')
  const leg = sandbox.world.sports.selections.get(Number(onSlip()[0]))!
  // Refuses the bet with a limit of 3, whatever the server's own limits are.
  sandbox.world.bets.force({ reason: 'STAKE_LIMIT', limitedStake: 3 })
  await betslip.placebet()
  const { rejectionReason } = betslip
  sandbox.world.sports.setPrice(leg, 3)
  await when(() => betslip.placebetStatus === 'ACCEPT_ODDS_CHANGES', { timeout: 5000 })
  // This press only accepts the new odds. The status returns to PLACE_BET, but the message has to
  // stay because the stake of 5 is still above the limit of 3.
  await betslip.placebet()
  expect([betslip.placebetStatus, betslip.rejectionReason]).toEqual(['PLACE_BET', rejectionReason])
  // Without this, the comparison above would also pass if both messages were empty.
  expect(rejectionReason).toMatch(/\$3/)
})

test('a deposit that covers the stake takes the message about lacking funds off the slip', async () => {
  const wallets = sandbox.world.accounts.find('alex')!.wallets
  // Below the stake limit of 5000 but more than the account holds, so the refusal is about funds.
  stake('4000')
  await betslip.placebet()
  const messages = () => [betslip.rejectionReason, betslip.betslip.singles[0]?.rejectionReason]
  expect(messages()).toEqual([1, 2].map(() => 'Your account balance is insufficient to place this bet.'))
  // Wallets hold cents: this adds 1.00, which isn't enough, so both messages must stay. The
  // 5,000.00 added next covers the stake of 4000 by itself.
  wallets.CASH! += 100
  await accountStore.fetchAccountBalance()
  expect(messages()).not.toContain('')
  wallets.CASH! += 500_000
  await accountStore.fetchAccountBalance()
  // Takes both deposits back before the check, so that a failure doesn't leave later tests with a
  // richer account. The app isn't told and still judges by the higher balance.
  wallets.CASH! -= 500_100
  expect([messages(), betslip.lacksFunds]).toEqual([['', ''], false])
})

test.each<[reason: string, act: () => unknown]>([
  ['NO_VALID_DOCUMENT', () => core.kyc.toggleUploadModal(false)],
  ['LIFETIME_DEPOSIT_LIMIT_EXCEEDED', () => nextAlerts(Globals.translate('deposit.limit_exceedance.accept'))],
  ['SELF_LOSS_LIMIT', () => (core.global.backgrounded = true)],
])('%s is no longer on the slip once the customer has dealt with it', async (reason, act) => {
  // The prompt about the lifetime limit reaches the customer through this hook, so it must be
  // filled for the second case to have an alert to accept.
  askAboutLifetimeLimit.fill(depositLimitExceedance)
  const messages = () => [betslip.rejectionReason, betslip.betslip.singles[0]?.rejectionReason]
  stake('5')
  sandbox.world.bets.force({ reason })
  await betslip.placebet()
  expect(messages()).not.toContain('')
  await act()
  await settled()
  // Returns to the foreground, which only the last case has left. The messages are read after
  // that, as the customer would see them.
  core.global.backgrounded = false
  expect(messages()).toEqual(['', ''])
})

test('the classic slip tracks the press, and the stake of a placement that failed', async () => {
  const tracked = jest.spyOn(core.analytics, 'track')
  const { beforePlaceBet } = betslip
  // A message returned from here makes the placement fail, which brings out the third event, with
  // 5 + 7 = 12 as its amount.
  betslip.beforePlaceBet = async () => 'Not here'
  stake('5', '7')
  await betslipController.placeAllBets()
  // The slip is shared, so the original function must be back before the next test.
  betslip.beforePlaceBet = beforePlaceBet
  answerAlerts()
  const presses = tracked.mock.calls.filter(([action]) => action === core.analytics.actions.placebetClicked)
  expect(presses.map(([, facts]) => facts)).toEqual([{}, {}, { amount: 12 }])
  tracked.mockRestore()
})

// The columns are the brand's setting, the selections left on the slip and the bets placed.
test.each([
  [false, 2, 0],
  [true, 0, 1],
])(
  'the classic button removes a suspended selection only if the brand says so: %s',
  async (removeSuspendedMarketsButton, left, placed) => {
    appStore.features = overrideFeatures({ betslip: { removeSuspendedMarketsButton } })
    // Taken from the end of the list, because the tests above change the odds and events at its
    // start.
    const legs = prices.slice(-2)
    legs.forEach(selectionController.addSelection)
    betslip.onChangeSinglesStake('5')
    const { event } = sandbox.world.sports.selections.get(Number(legs[0]?.id))!.market
    // Suspends the whole event, which affects one leg only, since each price has its own event.
    sandbox.world.sports.suspend(event, true)
    await when(() => betslip.placebetStatus === 'REMOVE_SUSPENDED_SELECTIONS', { timeout: 2000 })
    await betslipController.placeAllBets()
    // With the setting on, one press removes the suspended leg and places the other: 0 left, 1
    // placed. With it off, both stay and nothing is placed.
    expect([onSlip().length, placeBetStore.successBets.length]).toEqual([left, placed])
    sandbox.world.sports.suspend(event, false)
  },
)

test('a slip is saved under a booking code; when that fails it stays as it is', async () => {
  stake('5', '')
  // A reply without a code counts as a failure. It is forced once, so the second save reaches the
  // server's own handling.
  sandbox.world.forced.add({ request: 'saveBetslip', times: 1, reply: {} })
  await bookingCodeStore.save()
  expect([answerAlerts(), onSlip().length, bookingCodeStore.code]).toEqual([['There was an error: '], 2, ''])
  await bookingCodeStore.save()
  // Exactly one code on the server shows that the failed attempt saved nothing.
  expect(sandbox.world.bets.savedCodes).toEqual([bookingCodeStore.code])
  expect(bookingCodeStore.selections.map(({ selection }) => selection)).toEqual(
    prices.slice(0, 2).map(({ name }) => name),
  )
  // Closing the code is what empties the slip. Until then the saved selections can still be
  // listed.
  bookingCodeStore.close()
  expect([onSlip(), bookingCodeStore.code]).toEqual([[], ''])
})

test.each([
  ['alex', [{ totalStake: 5, isEarlier: true }]],
  ['empty', []],
])('a receipt under which the session has ended is for its own account: %s sees %j', async (username, bets) => {
  await loginStore.login('alex', password)
  await settled()
  stake('5')
  await betslip.placebet()
  expect(placeBetStore.successBets).toHaveLength(1)
  await session.end('server')
  // The receipt disappears with the session and isn't shown to someone who is logged out.
  expect(placeBetStore.successBets).toEqual([])
  await loginStore.login(username, password)
  // toMatchObject also compares the length of arrays, so the empty list for the other account
  // means that it sees no receipt at all.
  expect(placeBetStore.successBets).toMatchObject(bets)
  await loginStore.logout()
  await loginStore.login('alex', password)
  await settled()
})

test.each<[what: string, request: string, ask: () => unknown]>([
  ['booking code', 'saveBetslip', bookingCodeStore.save],
  ['highest stake', 'getMaxAllowedBetStake', () => betslip.setMaxAllowedStake(betslip.betslip.singles[0]!)],
  ['number of open bets', 'getOpenBets', () => placeBetStore.takeOutcome('UNKNOWN')],
])("a customer's %s is not for whoever comes after them", async (_, request, ask) => {
  await loginStore.login('alex', password)
  await settled()
  stake('')
  // Keeps the reply back until release() is called, so that it arrives after the logout.
  const release = holdAnswer(request)
  const asked = ask()
  // Lets the request go out while the customer is still logged in.
  await settled()
  await loginStore.logout()
  const counted = jest.fn()
  // Subscribed after the logout, so it counts only events that the late reply causes.
  const stopCounting = WebSocketEventEmitter.getInstance().on(accountStreamingEvents.OPEN_BETS, counted)
  await release()
  await asked
  stopCounting()
  // All three results are checked in each case: no code, no stake filled in and no count of open
  // bets announced.
  expect([bookingCodeStore.code, betslip.betslip.singles[0]?.stake, counted.mock.calls]).toEqual(['', '', []])
  await loginStore.login('alex', password)
  await settled()
})

test('the lifetime limit prompt comes after the receipt', async () => {
  askAboutLifetimeLimit.fill(depositLimitExceedance)
  // Without the modal the receipt is an alert too, so its order relative to the prompt can be
  // observed.
  appStore.features = overrideFeatures({ betslip: { placeBetSuccessModal: false } })
  const told = { betPlacementResult: [{ status: 'REJECTED', rejectionReason: 'LIFETIME_DEPOSIT_LIMIT_EXCEEDED' }] }
  placeBetStore.takeOutcome('SUCCESS', {
    PlaceBetsResponse: { betSlipId: 77, betPlacementResult: [...told.betPlacementResult, { status: 'ACCEPTED' }] },
  })
  expect(answerAlerts()).toEqual(['1 bet accepted: Ticket Ref: 77'])
  expect(await nextAlerts()).toEqual([expect.stringContaining('Deposit Limit Exceeded')])
  // The same refusal without an accepted bet has no receipt to wait for, and exactly one alert
  // appears.
  placeBetStore.takeOutcome('REJECTED', told)
  await settled()
  expect(answerAlerts()).toHaveLength(1)
})

test('bonuses are claimed and cancelled on the server, and cleared with the account', async () => {
  const codes = () => promotionsStore.accountPromotions?.activeEntitlements.map(({ bonus }) => bonus.bonusCode)
  expect(codes()).toContain('FREE15')
  // Array elements are evaluated from left to right, so the codes are read only after the claim
  // has finished.
  expect([await promotionsStore.onClaimBonus('FREE10'), codes()?.includes('FREE10')]).toEqual(['success', true])
  stake('5')
  expect(classicBets.singleBets[0]?.freeBets.map(({ data }) => data.bonus.bonusCode)).toContain('FREE10')
  await promotionsStore.onCancelBonus('FREE10')
  expect([answerAlerts(), codes()?.includes('FREE10')]).toEqual([['Success: Deleted Successfully'], false])
  loginStore.logout()
  // Read without waiting, so the bonuses must be gone as soon as the logout is called.
  expect([promotionsStore.accountPromotions, core.bonuses.offers]).toEqual([undefined, []])
})

test('a free bet that is granted while the app is away is on the slip at the return', async () => {
  await loginStore.login('alex', password)
  await settled()
  stake('5')
  const offered = () => betslip.betslip.singles[0]?.bonuses.map(({ data }) => data.bonus.bonusCode)
  const account = sandbox.world.accounts.find('alex')!
  // Granted on the server only. The slip can't know of it until the return from a long absence
  // loads the bonuses again.
  grantBonus(account, 'STAKEBACK', 1_000, sandbox.world.clock.now())
  expect(offered()).not.toContain('STAKEBACK')
  await onLongAbsence.run()
  expect(offered()).toContain('STAKEBACK')
  loginStore.logout()
})

test('bonuses that could not be read at the login reach the slip by themselves', async () => {
  // Only the first request fails. Nothing in the test asks again, so the bonuses can appear only
  // if the app retries.
  sandbox.world.forced.add({ request: 'getBonusEntitlements', times: 1, status: 500 })
  await loginStore.login('alex', password)
  stake('5')
  await when(() => promotionsStore.promotions.hasFailed)
  expect(betslip.betslip.singles[0]?.bonuses).toEqual([])
  await when(() => betslip.betslip.singles[0]!.bonuses.length > 0)
  loginStore.logout()
})

test('whoever logs in from a filled slip finds its bonuses there at once, not a moment later', async () => {
  loadSlipBonuses.fill(promotionsStore.loadForSlip)
  loginStore.logout()
  stake('5')
  expect(betslip.betslip.singles[0]?.bonuses).toEqual([])
  await loginStore.login('alex', password)
  // Deliberately not wrapped in when(): the bonuses have to be there once the login resolves.
  expect(betslip.betslip.singles[0]?.bonuses).not.toEqual([])
})

test.each([
  ['loads late', {}, 'changed', 'BOOST20'],
  [
    'has been used meanwhile',
    { accountBonusState: 'COMPLETED', entitlementType: 'HISTORIC' },
    'not available',
    undefined,
  ],
])(
  'a boost that %s after a new login: the changed payout is told before the bet goes out',
  async (_, state, told, code) => {
    await loginStore.login('alex', password)
    const account = sandbox.world.accounts.find('alex')!
    const boost = account.entitlements.find(({ bonus }) => bonus.bonusCode === 'BOOST20')!
    // The cases share one account, and the first one uses the boost up, so it is made active again
    // each time.
    Object.assign(boost, { accountBonusState: 'ACTIVE', entitlementType: 'ACTIVE' })
    await promotionsStore.getPromotions()
    // Empty stakes keep the two singles out, so the parlay is the only bet placed.
    stake('', '')
    betslip.betslip.parlay!.onStakeChange('10')
    betslip.betslip.parlay!.onBonusSelect(boost.accountBonusId)
    expect(betslip.totalBonusAmount).toBeGreaterThan(0)
    const before = openBets()

    await loginStore.logout()
    Object.assign(boost, state)
    // Both requests are held for 2.5 seconds, so the slip has no bonus when the login resolves, as
    // the check for 0 confirms.
    sandbox.world.forced.add({ request: 'getBonusEntitlements', times: 2, delayMs: 2500 })
    await loginStore.login('alex', password)
    expect(betslip.totalBonusAmount).toBe(0)
    await betslip.placebet()
    // The first press only tells the customer and places nothing. The second one places the bet,
    // with the boost if it is still active and without it otherwise.
    expect([answerAlerts(), openBets()]).toEqual([[expect.stringContaining(told)], before])
    await betslip.placebet()
    expect(sandbox.world.bets.openOf(account)[0]?.entitlement?.bonus.bonusCode).toBe(code)
  },
)

test('the highest stake with a boost is what the boost allows', async () => {
  const { entitlements } = sandbox.world.accounts.find('alex')!
  Object.assign(
    entitlements.find(({ bonus }) => bonus.bonusCode === 'BOOST10')!,
    {
      accountBonusState: 'ACTIVE',
      entitlementType: 'ACTIVE',
    },
  )
  await promotionsStore.getPromotions()
  stake('5')
  const [single] = betslip.betslip.singles
  single!.onBonusSelect(single!.bonuses.find(({ data }) => data.bonus.oddsBoost)!.data.accountBonusId)
  await betslip.setMaxAllowedStake(single!)
  // The boost's own limit of 500 applies, well below the 5000 at which a plain bet is refused.
  expect(single!.stake).toBe('500.00')
})
