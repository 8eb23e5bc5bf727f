/*
 * Tests cash-out through the presentation models, with the real stores talking to a sandbox
 * server. Before each test the world is reset, an account logs in, and a block is mounted on its
 * newest open bet. A test then presses buttons, disturbs the server's replies or feeds in new
 * offers, and compares three things: the money that reached the wallet, the status line in the
 * block, and the alerts. Where the customer sees a message and where the money went are checked
 * together, because a lost reply can make them differ.
 */
import type { Sandbox } from '@sandbox/server'
import type { ForcedReply } from '@sandbox/world/ForcedReplies'
import { runInAction } from 'mobx'
import { core } from '@/core'
import { MyBetCardPM } from '@/mybets/screen/MyBetCardPM'
import { start } from '@/mybets/start'
import { CashoutType, rejectionMessage, successMessage } from '@/mybets/stores/cashoutResults'
import { cashoutStore } from '@/mybets/stores/cashoutStore'
import { openBetsStore } from '@/mybets/stores/openBetsStore'
import { lookUpTiming } from '@/net/CriticalRequest'
import { geoLocationProof } from '@/platform/location/geoLocationProof'
import { geoComplyStore } from '@/session/location/geoComplyStore'
import { loginStore } from '@/session/login/loginStore'
import { answerAlerts, holdAnswer, openServer, password, settled } from '@/session/test/server'
import { alertQueue } from '@/ui/overlays/alertQueue'
import { CashoutButtonPM } from './CashoutButtonPM'
import { CashoutState, CashoutV2PM } from './CashoutV2PM'
import { confirmSale } from './confirmCashout'
import { AutoCashoutSliderPM, autoCashoutButtonText, PartialCashoutSliderPM } from './sliderModels'

jest.mock('@/platform/secureStorage')
jest.mock('@/platform/devWarn')

let sandbox: Sandbox
let pm: CashoutV2PM
let leave: () => void
let betId: number
let cashBefore: number

beforeAll(async () => {
  sandbox = await openServer()
  start()
})
afterAll(() => sandbox.close())

const alex = () => sandbox.world.accounts.find('alex')!
/**
 * In cents, as the wallet counts them, while the models take dollars: onCashout(5) pays 500.
 */
const paid = () => alex().wallets.CASH! - cashBefore

// His newest bet is a $25 single on a game of tomorrow, at a price that has not moved: it is worth $23.75.
// That price depends on the hour at which the tests start. Thresholds must stay below the payout, which can be $34.
beforeEach(async () => {
  // The order matters: prices are stopped before the bets are loaded, so that the value stays at
  // $23.75, and the bets are loaded before the first one's id is read.
  sandbox.world.reset()
  sandbox.world.prices.running = false
  await loginStore.login('alex', password)
  await settled()
  await openBetsStore.fetchOpenBets()
  betId = openBetsStore.openBets[0]!.id
  cashBefore = alex().wallets.CASH!
  pm = new CashoutV2PM({ betId })
  // While the block is mounted, outcomes appear in its status line; without this they would come
  // as alerts.
  leave = pm.mount()
  // Clears whatever the login has put up, so that a test finds its own alerts alone.
  answerAlerts()
})
afterEach(async () => {
  // Unmounting before the logout also cancels a reload that the last outcome may have scheduled.
  leave()
  jest.restoreAllMocks()
  await loginStore.logout()
})

/**
 * Undefined while the block has neither a result nor a rejection.
 */
const statusLine = () => (pm.result ? successMessage(pm.result) : pm.rejection && rejectionMessage(pm.rejection))
/**
 * Disturbs the next cash-out request once, unless the given fields name another request or count,
 * as they are spread last.
 */
const force = (reply: Partial<ForcedReply>) => sandbox.world.forced.add({ request: 'cashoutBet', times: 1, ...reply })
/**
 * Hands an offer straight to the store. The server doesn't learn of it and keeps its own value,
 * which lets a test make the app's value stale.
 */
const stream = (cashoutValue: number, status = 'OK') => cashoutStore.takeOffers([{ betId, status, cashoutValue }])

// Two presses come before the bets are loaded again and one after, so the lock must outlive the
// reload. A second payment would make it 1000 cents instead of 500.
test('pressed twice and answered late, across a new calculation, it is sent and paid once', async () => {
  const release = holdAnswer('cashout/')
  const presses = [pm.onCashout(5), pm.onCashout(5)]
  await openBetsStore.fetchOpenBets()
  presses.push(pm.onCashout(5))
  expect(pm.state).toBe(CashoutState.IN_PROGRESS)
  await release()
  await Promise.all(presses)
  expect([paid(), statusLine(), answerAlerts()]).toEqual([500, 'Partial Cash Out Success: $5.00', []])
})

// Each row gives the amount asked, the failures in order, the cents really paid and the message.
// With a dropped reply the money has moved, with a 502 it has not. In the last row 2375 cents were
// paid, yet the customer is told that this could not be confirmed, because the lookup failed as
// well.
test.each<[string, number, Partial<ForcedReply>[], number, RegExp]>([
  ['a full one was paid', 23.75, [{ drop: true }], 2375, /Cash Out success: \$23\.75$/],
  ['a partial one was paid', 10, [{ drop: true }], 1000, /Partial Cash Out Success: \$10\.00$/],
  ['it never arrived', 23.75, [{ status: 502 }], 0, /Your bet is unchanged/],
  ['the reply is unreadable', 23.75, [{ reply: { ok: true } }], 0, /Your bet is unchanged/],
  ['the lookup fails too', 23.75, [{ drop: true }, { request: 'getOpenBets', status: 500 }], 2375, /could not confirm/],
])('without an answer the customer learns what happened: %s', async (_, amount, failures, cents, message) => {
  failures.forEach(force)
  await pm.onCashout(amount)
  // The bet must not stay pending, even when its outcome remains unknown.
  expect([paid(), cashoutStore.isPendingCashout(betId)]).toEqual([cents, false])
  expect(statusLine()).toMatch(message)
  expect(answerAlerts()).toEqual([expect.stringMatching(message)])
})

test('a cash-out that the server carries out after the first lookups is still found', async () => {
  // Gives the lookups time to go on beyond the 200 ms after which the sale is carried out below.
  // The mock restoring after each test puts the old limit back.
  jest.replaceProperty(lookUpTiming, 'limit', 4000)
  force({ status: 504 })
  // Makes the first lookup fail, so that the outcome has to come from a later one.
  force({ request: 'getOpenBets', status: 500 })
  const cashingOut = pm.onCashout(23.75)
  await new Promise((resolve) => setTimeout(resolve, 200))
  const bet = sandbox.world.bets.find(betId)!
  sandbox.world.bets.cashOut(bet, 2375, bet.captured)
  await cashingOut
  expect([paid(), statusLine()]).toEqual([2375, 'Cash Out success: $23.75'])
})

// The bet is gone, but for 2400 cents where 2375 were asked. The price is what tells the two sales
// apart, so the app may not report its own as paid.
test("a lost cash-out does not claim another device's sale at another price", async () => {
  force({ status: 504 })
  const bet = sandbox.world.bets.find(betId)!
  sandbox.world.bets.cashOut(bet, 2400, bet.captured)
  await pm.onCashout(23.75)
  expect([paid(), statusLine()]).toEqual([2400, expect.stringMatching(/could not confirm/)])
})

// The first sale leaves a remainder with a value of its own. That value is taken from the reloaded
// bet and kept before the sale, as the message must name it afterwards.
test('a lost cash-out of what an earlier one has left is found', async () => {
  await pm.onCashout(10)
  await openBetsStore.fetchOpenBets()
  force({ drop: true })
  const { maxCashoutValue } = pm
  await pm.onCashout(maxCashoutValue)
  expect(statusLine()).toBe(`Cash Out success: $${maxCashoutValue.toFixed(2)}`)
})

// The bet has already been sold at exactly the price asked, so "bet closed" here means that the
// first copy got through.
test('a cash-out that arrives twice is told as paid where the server refuses the copy', async () => {
  const bet = sandbox.world.bets.find(betId)!
  sandbox.world.bets.cashOut(bet, 2375, bet.captured)
  force({ reply: { status: 'REJECTED', rejectionCode: 'BET_CLOSED' } })
  await pm.onCashout(23.75)
  expect(statusLine()).toBe('Cash Out success: $23.75')
})

// The first refusal comes with status 400, and its reason must still be read from the body. The
// second is the server's own, for a bet that was settled as lost without the app having reloaded
// it.
test('a refusal gives its own reason, also when the bet has been settled meanwhile', async () => {
  force({ status: 400, reply: { status: 'REJECTED', rejectionCode: 'TOO_MANY_PARTIAL_CASHOUTS' } })
  await pm.onCashout(10)
  expect(statusLine()).toBe('You reached the maximum number of partial cashouts.')
  sandbox.world.bets.settle(sandbox.world.bets.find(betId)!, ['LOSE'])
  await pm.onCashout(23.75)
  expect(statusLine()).toBe('Bet closed')
})

describe('a cash-out whose outcome nobody sees before the session ends is told after the next login', () => {
  // Keeps the cash-out alerts and leaves out others that a login may bring.
  const returnOf = async (username: string) => {
    await loginStore.login(username, password)
    await settled()
    return answerAlerts().filter((text) => text.includes('Cashout'))
  }

  // Another account logs in first and must hear nothing of it. The pattern starts at "uccess"
  // because the full message writes the word with a small s and the partial one with a capital.
  test.each([23.75, 10])('its reply comes after the end: $%f', async (amount) => {
    const release = holdAnswer('cashout/')
    void pm.onCashout(amount)
    await settled()
    await loginStore.logout()
    await release()
    expect(await returnOf('jo')).toEqual([])
    await loginStore.logout()
    expect(await returnOf('alex')).toEqual([expect.stringMatching(`uccess: \\$${amount.toFixed(2)}$`)])
  })

  // The pending state has to survive logout and login. The attempt to sell for $5 sends nothing,
  // so 1000 cents arrive in the end, not 1500.
  test('while it has no answer, the next login can sell no other part', async () => {
    const release = holdAnswer('cashout/')
    void pm.onCashout(10)
    await settled()
    await loginStore.logout()
    await loginStore.login('alex', password)
    await openBetsStore.fetchOpenBets()
    await pm.onCashout(5)
    expect(pm.state).toBe(CashoutState.IN_PROGRESS)
    await release()
    await settled()
    expect([paid(), cashoutStore.isPendingCashout(betId)]).toEqual([1000, false])
  })

  // An outcome that arrives in the background counts as unseen even though the session is still
  // open.
  test('the app is in the background', async () => {
    core.global.backgrounded = true
    void pm.onCashout(23.75)
    await settled()
    await loginStore.logout()
    core.global.backgrounded = false
    expect(await returnOf('alex')).toEqual([`Cashout of bet ${betId}: Cash Out success: $23.75`])
  })
})

/**
 * Goes as far as opening the confirmation; the answer is left to the test. The $3 lies well below
 * the value, so the threshold is valid.
 */
const setThreshold = () => {
  const panel = new AutoCashoutSliderPM({ block: pm })
  panel.onLossChange(3)
  panel.onSave()
}

/**
 * Functions, because the table is built before the first beforeEach has set the block and the bet
 * id.
 */
const confirmations: [string, () => void][] = [
  ['in full', () => confirmSale(() => pm.maxCashoutValue, pm.onCashout)],
  ['by one button', () => new CashoutButtonPM({ betId }).onClick()],
  ['automatically', setThreshold],
]
/**
 * Answers just the alert on top, so that a test can look at a question that follows it.
 */
const pressOk = () => alertQueue.answer(alertQueue.current!.buttons[1])

// The bet is still in the store, so the reason appears in the mounted block and no alert is added.
test.each(confirmations)('"OK" to a cash-out %s whose offer has been withdrawn says so', async (_, press) => {
  press()
  stream(0, 'SUSPENDED')
  pressOk()
  await settled()
  expect([paid(), statusLine(), answerAlerts()]).toEqual([0, 'Selection Suspended', []])
})

// Unlike a suspended bet, this one has been reloaded as closed before "OK", so the reason comes as
// an alert that names the bet.
test.each(confirmations)('"OK" to a cash-out %s of a bet that has just closed says so', async (_, press) => {
  press()
  sandbox.world.bets.settle(sandbox.world.bets.find(betId)!, ['LOSE'])
  await openBetsStore.fetchOpenBets()
  pressOk()
  await settled()
  expect(answerAlerts()).toEqual([`Cashout of bet ${betId}: Bet closed`])
})

// The second outcome comes 2500 ms after the first. There must be no reload 5400 ms after the
// first, and one by 5800 ms: the first block finds the store busy and tries again every quarter of
// a second.
test('the reload after one outcome waits until that of another bet has been on screen', async () => {
  const other = [...cashoutStore.cashoutBets.values()].find(({ id }) => id !== betId)!
  // Counts the calls without loading anything, as a real reload would clear the outcomes.
  const reload = jest.spyOn(openBetsStore, 'fetchOpenBets').mockResolvedValue()
  other.onUpdate({ status: 'SUSPENDED', cashoutValue: 0 })
  jest.useFakeTimers()
  await pm.onCashout(0)
  jest.advanceTimersByTime(2500)
  await cashoutStore.cashoutBet(other, 0)
  // Moves the clock first and then reads the total number of calls so far.
  const reloadsAfter = (time: number) => (jest.advanceTimersByTime(time), reload.mock.calls.length)
  const reloads = [2900, 400].map(reloadsAfter)
  // Comes before the expectation, so that a failure doesn't leave the logout in afterEach with a
  // stopped clock.
  jest.useRealTimers()
  expect(reloads).toEqual([0, 1])
})

test('an outcome that comes after the block has gone is shown as an alert', async () => {
  const cashingOut = pm.onCashout(23.75)
  leave()
  await cashingOut
  expect(answerAlerts()).toEqual([`Cashout of bet ${betId}: Cash Out success: $23.75`])
})

// After the logout nothing may be shown: the block is back in its initial state and there is no
// alert.
test('an outcome of an ended session is dropped', async () => {
  const release = holdAnswer('cashout/')
  const cashingOut = pm.onCashout(23.75)
  await loginStore.logout()
  await release()
  await cashingOut
  expect([pm.state, answerAlerts()]).toEqual([CashoutState.INITIAL, []])
})

// The server holds $23.75. Against a stale 20 that is a rise, against a stale 30 a fall; either
// way nothing is paid and the block takes over the server's value.
test.each([
  [20, 'Cashout amount has increased.'],
  [30, 'Cashout amount has decreased.'],
])('a stale value of %d is refused and replaced by the server’s', async (stale, message) => {
  stream(stale)
  await pm.onCashout(stale)
  expect([statusLine(), pm.maxCashoutValue, paid()]).toEqual([message, 23.75, 0])
})

// Selling and setting thresholds need a location, and both leave the server untouched here.
// Removal must still work, or a customer without a signal could not stop an automatic sale.
test('a failed location check stops a cash-out and an automatic one, but not its removal', async () => {
  runInAction(() => (geoComplyStore.inApprovedState = false))
  jest.spyOn(geoLocationProof, 'getLocationData').mockRejectedValue(new Error('no signal'))
  await pm.onCashout(23.75)
  await pm.onUpdateAutoCashout({ stopLoss: 5, stopWin: 30 })
  expect([paid(), sandbox.world.bets.find(betId)!.autoCashout]).toEqual([0, undefined])
  expect(answerAlerts()).toContain('Please contact customer support for further details.: ')
  await pm.onDeleteAutoCashout()
  expect(statusLine()).toBe('Auto Cash Out Updated')
})

// The reply need not carry a status: an answer without one counts as accepted too.
test.each([{ status: 'OK' }, {}, ''])('an automatic cash-out answered with %j is in force', async (reply) => {
  force({ request: 'autoCashout', reply })
  await pm.onUpdateAutoCashout({ stopLoss: 5 })
  expect(statusLine()).toBe('Auto Cash Out Updated')
})

// The server has stored the thresholds although its answer was dropped. The reload at the end
// shows that they really are there.
test('an automatic cash-out whose answer is lost is looked up', async () => {
  force({ request: 'autoCashout', drop: true })
  await pm.onUpdateAutoCashout({ stopLoss: 5, stopWin: 30 })
  expect(statusLine()).toBe('Auto Cash Out Updated')
  await openBetsStore.fetchOpenBets()
  expect(autoCashoutButtonText(pm.cashoutBet?.bet.autocashout)).toBe('Auto at $5.00 or $30.00')
})

// The card's model is built anew at each check. After the partial sale the bet is reloaded, so
// that the second sale asks for the value of what is left.
test('only a full cash-out turns the card to "You Cashed Out"', async () => {
  const isCashedOut = () => new MyBetCardPM({ bet: pm.cashoutBet!.bet, isCashout: true }).isCashedOut
  await pm.onCashout(10)
  expect(isCashedOut()).toBe(false)
  await openBetsStore.fetchOpenBets()
  await pm.onCashout(pm.maxCashoutValue)
  expect(isCashedOut()).toBe(true)
})

// Selling takes the value at "OK", $23.75, not the $23.50 of the press, since a rise is in the
// customer's favour. Afterwards the button stays disabled although nothing is running, because the
// bet is sold.
test('the one-button cash-out sends nothing at "Cancel", and at "OK" the higher value of that moment', async () => {
  const button = new CashoutButtonPM({ betId })
  stream(0)
  expect([button.isDisabled, button.textValue]).toEqual([true, 'Cashout Unavailable'])
  stream(23.5)
  expect(button.textValue).toBe('Cashout $23.50')
  button.onClick()
  answerAlerts('Cancel')
  button.onClick()
  stream(23.75)
  answerAlerts('OK')
  // Read before the request can be answered, to catch the button while it is pending.
  expect([button.cashOutInProcess, button.isDisabled]).toEqual([true, true])
  await settled()
  expect([paid(), button.cashOutInProcess, button.isDisabled]).toEqual([2375, false, true])
})

// The offer falls from $30 to $23.75 while the question is open. The first "OK" therefore sells
// nothing and leads to a new question with the lower amount; the second one sells. The slider
// starts at half: 23.75 / 2 = 11.875, rounded to $11.88.
test.each<[string, number, () => void]>([
  ['in full', 23.75, () => confirmSale(() => pm.maxCashoutValue, pm.onCashout)],
  ['by one button', 23.75, () => new CashoutButtonPM({ betId }).onClick()],
  ['in part', 11.88, () => new PartialCashoutSliderPM({ block: pm }).onCashout()],
])('a bet sold %s is never sold for less than the pressed button said', async (_, amount, press) => {
  stream(30)
  press()
  stream(23.75)
  pressOk()
  await settled()
  expect([paid(), alertQueue.current?.message]).toEqual([0, expect.stringContaining(`Cash Out: $${amount}`)])
  pressOk()
  await settled()
  expect(paid()).toBe(Math.round(amount * 100))
})

// Half of $12.34 is the $6.17 on the button. Suspension brings the value to 0, but takes away
// neither the row nor the chosen type.
test('a suspended bet keeps its row and its open panel, and takes no cash-out', () => {
  pm.onTypeChange(CashoutType.PARTIAL)
  const slider = new PartialCashoutSliderPM({ block: pm })
  stream(12.34)
  expect(slider.cashoutButtonText).toBe('Partial Cash Out: $6.17')
  stream(0, 'SUSPENDED')
  expect([openBetsStore.cashoutBets[0]!.id, pm.isShowPartialCashout, slider.canCashOut]).toEqual([betId, true, false])
})

// The sliders keep 0.1 away from the value. At 8 the chosen 10 is shown as 7.9, at 22 the chosen
// 20 as 22.1, and at 15 both choices are back, so a limited position must not overwrite the
// choice. Before anything is chosen there is nothing to save.
test('thresholds stay on their side of a moving value, and return to what was chosen', () => {
  const panel = new AutoCashoutSliderPM({ block: pm })
  const thresholdsAt = (value: number) => (stream(value), [panel.minPrice, panel.maxPrice])
  expect([thresholdsAt(12.34), panel.canSave]).toEqual([[0.1, 12.44], false])
  panel.onLossChange(10)
  panel.onWinChange(20)
  expect([8, 22, 15].map(thresholdsAt)).toEqual([
    [7.9, 20],
    [10, 22.1],
    [10, 20],
  ])
})

// The start of the upper slider stands for "not set", so moving it back drops the 30 and leaves
// the other threshold as it was.
test('only the thresholds that were chosen are set, and a slider moved back to its start takes its own out', async () => {
  const panel = new AutoCashoutSliderPM({ block: pm })
  panel.onWinChange(30)
  panel.onLossChange(5)
  panel.onWinChange(panel.winRange.min)
  expect(panel.cashoutButtonText).toBe('Set Auto at $5.00')
  panel.onSave()
  answerAlerts('OK')
  await settled()
  expect(sandbox.world.bets.find(betId)!.autoCashout).toEqual({ stopLoss: 5 })
})

// The upper threshold changes on the server from 24 to 25 after the app has loaded it. The lower
// slider is moved before the refresh, which must bring in the 25 without losing the chosen 8.
test('a save keeps the other threshold that another device has set since', async () => {
  const bet = sandbox.world.bets.find(betId)!
  bet.autoCashout = { stopLoss: 5, stopWin: 24 }
  await openBetsStore.fetchOpenBets()
  bet.autoCashout = { stopLoss: 5, stopWin: 25 }
  const panel = new AutoCashoutSliderPM({ block: pm })
  panel.onLossChange(8)
  panel.fetch()
  await settled()
  expect(autoCashoutButtonText(pm.cashoutBet?.bet.autocashout)).toMatch(/\$5.00 or \$25.00$/)
  panel.onSave()
  expect(answerAlerts('OK')).toEqual([expect.stringContaining('Set Auto at $8.00 or $25.00')])
  await settled()
  expect(bet.autoCashout).toEqual({ stopLoss: 8, stopWin: 25 })
})

// The app has not loaded the 25 when the slider is moved. The first "OK" leads to a second
// question that names both thresholds, and what the customer confirms there is what gets stored.
test('a threshold that another device sets while the sliders are open is asked about, not removed', async () => {
  const panel = new AutoCashoutSliderPM({ block: pm })
  const bet = sandbox.world.bets.find(betId)!
  bet.autoCashout = { stopWin: 25 }
  panel.onLossChange(8)
  panel.onSave()
  await settled()
  pressOk()
  expect(alertQueue.current?.message).toMatch(/^Set Auto at \$8\.00 or \$25\.00/)
  pressOk()
  await settled()
  expect(bet.autoCashout).toEqual({ stopLoss: 8, stopWin: 25 })
})

// The value falls from $23.75 to $15, below the chosen 20. The threshold is limited to 15 - 0.1 =
// 14.90, which the customer has not agreed to yet, so the first "OK" stores nothing.
test('a threshold that the value passes during the confirmation is asked about again', async () => {
  const panel = new AutoCashoutSliderPM({ block: pm })
  const thresholds = () => sandbox.world.bets.find(betId)!.autoCashout
  panel.onLossChange(20)
  panel.onSave()
  stream(15)
  pressOk()
  await settled()
  expect([thresholds(), alertQueue.current?.message]).toEqual([
    undefined,
    expect.stringMatching(/^Set Auto at \$14\.90/),
  ])
  pressOk()
  await settled()
  expect(thresholds()).toEqual({ stopLoss: 14.9 })
})
