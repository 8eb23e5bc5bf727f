/*
 * Tests the lists of open, cash-out and settled bets against a sandbox server, together with the
 * models and pushes that refresh them. Most tests work on the shared stores, so each starts with a
 * login and ends with a logout. Forced replies make a request fail a set number of times, and a
 * held answer lets a test place other steps between a request and its reply. Fake timers stand in
 * for the pauses after a push.
 */
import type { Sandbox } from '@sandbox/server'
import dayjs from 'dayjs'
import { appStore } from '@/base/appStore'
import { overrideFeatures } from '@/config/features'
import { BetHistoryFilterPM } from '@/mybets/history/BetHistoryFilterPM'
import { SettledBetsPM } from '@/mybets/history/betTabModels'
import { MyBetsPM } from '@/mybets/screen/MyBetsPM'
import { start } from '@/mybets/start'
import { serverBet } from '@/mybets/test/bets'
import { accountStreamingEvents } from '@/net/eventNames'
import { WebSocketEventEmitter } from '@/net/WebSocketEventEmitter'
import { loginStore } from '@/session/login/loginStore'
import { holdAnswer, openServer, password, settled } from '@/session/test/server'
import { betLists } from './betLists'
import { filterRebets, parseOpenBet, parseSettledBet } from './betRecords'
import { cashoutStore } from './cashoutStore'
import { followOpenBets } from './followOpenBets'
import { openBetsStore } from './openBetsStore'
import { SettledBetsStore, settledBetsStore } from './settledBetsStore'

// Jest hoists these calls above the imports, so the modules loaded there already get the mocks.
jest.mock('@/platform/secureStorage')
jest.mock('@/platform/devWarn')

let sandbox: Sandbox
// Started once for the whole file: a second start would add its listeners again.
beforeAll(async () => {
  sandbox = await openServer()
  start()
})
afterAll(() => sandbox.close())
beforeEach(async () => {
  await loginStore.login('alex', password)
  await settled()
})
// Some tests leave fake timers behind, so the real ones come back before the logout. Its result is
// returned, so that Jest waits for it.
afterEach(() => {
  jest.useRealTimers()
  return loginStore.logout()
})

const ids = (bets: readonly { id: number }[]) => bets.map(({ id }) => id)

test('pages without a match are skipped, at the start and further down', () => {
  // A store of its own, so the filter set here doesn't reach the shared one.
  const store = new SettledBetsStore()
  const won = [30, 70]
  const statusOf = (id: number) => (won.includes(id) ? 'WIN' : 'LOSE')
  // Each id equals its position, so the wins stand at 30 and 70, both outside the first 15.
  store.bets.set(Array.from({ length: 90 }, (_, id) => parseSettledBet(serverBet({ id, displayStatus: statusOf(id) }))))
  expect(store.displayBets).toHaveLength(15)
  store.setFilter('won')
  expect(ids(store.displayBets)).toEqual([30])
  // The search goes on behind what is shown, and whole pages are added until position 70 is
  // included.
  store.renderMore()
  expect(ids(store.displayBets)).toEqual([30, 70])
})

test('a period that ends today still does after midnight; one that ended earlier stays', () => {
  const [untouched, toToday, past] = [new SettledBetsStore(), new SettledBetsStore(), new SettledBetsStore()]
  // Noon is there every day, also when the clocks change.
  const today = dayjs().hour(12)
  // Replaced so that no request goes out from these two stores.
  for (const store of [toToday, past]) store.fetchSettledBets = async () => {}
  toToday.setDateRange({ fromDate: today.subtract(9, 'day'), toDate: today })
  past.setDateRange({ fromDate: today.subtract(9, 'day'), toDate: today.subtract(2, 'day') })
  // This is 13:00 on the next day. Counted in whole days from yesterday's noon, an end that
  // follows the clock is then at 1, while the fixed one stays at -2.
  jest.useFakeTimers({ now: today.add(1, 'day').add(1, 'hour').toDate() })
  const ends = [untouched, toToday, past].map(({ dateRange }) => dateRange.toDate.diff(today, 'day'))
  expect(ends).toEqual([1, 1, -2])
})

test('the answer for one customer never reaches the next', async () => {
  // The order is the point: the first customer's request is under way, the next one logs in, and
  // only then does the answer arrive. Both lists must still be undefined, as nobody has fetched
  // for the second customer.
  const release = holdAnswer('getOpenBets')
  const fetching = openBetsStore.fetchOpenBets()
  loginStore.logout()
  await loginStore.login('empty', password)
  await release()
  await fetching
  expect([betLists.open.value, betLists.cashout.value]).toEqual([undefined, undefined])
})

test('a failed calculation is an error on the cash-out list only', async () => {
  // The error is forced once, so the reload below gets a real calculation.
  sandbox.world.forced.add({ request: 'calculateCashout', times: 1, status: 500 })
  await openBetsStore.fetchOpenBets()
  expect([betLists.open.hasFailed, betLists.cashout.hasFailed]).toEqual([false, true])
  await betLists.cashout.reload()
  expect(new Set(betLists.cashout.value?.map(({ type }) => type))).toEqual(new Set(['SINGLE', 'MULTIPLE']))
})

test('who has nothing to cash out sees an empty list, also where the server refuses to calculate it', async () => {
  loginStore.logout()
  await loginStore.login('empty', password)
  // The refusal comes as an error reply, yet with no bets to calculate it has to end as an empty
  // list and not as a failure.
  sandbox.world.forced.add({ request: 'calculateCashout', times: 1, reply: { Error: { code: 'INVALID_BET_IDS' } } })
  await openBetsStore.fetchOpenBets()
  expect([betLists.cashout.hasFailed, betLists.cashout.value]).toEqual([false, []])
})

test('the total liability leaves out free bets and drops the cents', () => {
  appStore.features = overrideFeatures({ betslip: { isLiability: true } })
  const bet = (amount: number, more = {}) => parseOpenBet(serverBet({ stake: { amount }, ...more }))
  // Of this stake of 10, 4.5 is free and 5.5 counts. With 0 for the wholly free bet and 20.75 for
  // the second, the sum is 26.25, shown as $26.
  const partlyFree = { freeBet: true, bonusStake: { amount: 4.5 } }
  openBetsStore.bets.set([bet(10.5, { freeBet: true }), bet(20.75), bet(10, partlyFree)])
  expect(new BetHistoryFilterPM({ type: 'open' }).liabilityText).toBe('Total Liability: $26')
})

test('the screen shows settled bets placed less than four whole days ago', () => {
  // The id is the age in hours; the two bets lie two hours either side of the limit of 96.
  const placed = (hours: number) => parseSettledBet(serverBet({ id: hours, betTime: Date.now() - hours * 3_600_000 }))
  settledBetsStore.bets.set([placed(94), placed(98)])
  const pm = new MyBetsPM()
  pm.tab = 'settled'
  expect(ids(pm.betData)).toEqual([94])
})

test('a balance update reloads the open bets once, as a partial cash-out elsewhere leaves their count alone', () => {
  jest.useFakeTimers()
  const reload = jest.fn()
  const stop = followOpenBets(reload)
  const push = () => WebSocketEventEmitter.getInstance().emit(accountStreamingEvents.ACCOUNT_BALANCE_UPDATE, {})
  // Two pushes in a row must end in one reload.
  push()
  push()
  jest.advanceTimersByTime(1_000)
  stop()
  // Time runs on after this push as well, to show that stopping leaves neither a listener nor a
  // waiting reload.
  push()
  jest.advanceTimersByTime(1_000)
  expect(reload).toHaveBeenCalledTimes(1)
})

test('while the open bets are on their way, a push asks for no others, which would put off a failure', async () => {
  // The request starts under real timers and is held, so the list is still loading when the push
  // arrives.
  const release = holdAnswer('getOpenBets')
  const fetching = openBetsStore.fetchOpenBets()
  jest.useFakeTimers()
  const reload = jest.fn()
  const stop = followOpenBets(reload)
  WebSocketEventEmitter.getInstance().emit(accountStreamingEvents.OPEN_BETS, { OpenbetsCount: { total: 1 } })
  jest.advanceTimersByTime(1_000)
  stop()
  expect(reload).not.toHaveBeenCalled()
  // Real timers return before the release, so that waiting for the answer can't hang on a frozen
  // clock.
  jest.useRealTimers()
  await release()
  await fetching
})

test('a push leaves the message that the open bets could not be loaded on screen', async () => {
  sandbox.world.forced.add({ request: 'getOpenBets', times: 1, status: 502 })
  await openBetsStore.fetchOpenBets()
  jest.useFakeTimers()
  const reload = jest.fn()
  const stop = followOpenBets(reload)
  WebSocketEventEmitter.getInstance().emit(accountStreamingEvents.ACCOUNT_BALANCE_UPDATE, {})
  jest.advanceTimersByTime(1_000)
  stop()
  // The failure must remain and no reload may be asked for, since a fetch would replace the
  // message.
  expect([openBetsStore.bets.hasFailed, reload.mock.calls]).toEqual([true, []])
})

test('a list that was read before a cash-out does not take its outcome off the screen', async () => {
  await openBetsStore.fetchOpenBets()
  const stop = followOpenBets(jest.fn())
  const [cashOut] = [...cashoutStore.cashoutBets.values()].filter(({ enabled }) => enabled)
  // This list is requested before the cash-out and answered after it, so it knows nothing of the
  // sale. The sold bet must still be among the cash-out bets afterwards.
  const release = holdAnswer('getOpenBets')
  const fetching = openBetsStore.fetchOpenBets()
  await cashoutStore.cashoutBet(cashOut!, cashOut!.value)
  expect(cashoutStore.isFullyCashedOut(cashOut!.id)).toBe(true)
  await release()
  await fetching
  expect(ids(openBetsStore.cashoutBets)).toContain(cashOut!.id)
  stop()
})

test('a failed list that repeats itself leaves the outcome of a cash-out on screen', async () => {
  // The first fetch supplies the offers, and the second fails in its calculation. The list has
  // then failed while there is still an offer to sell.
  await openBetsStore.fetchOpenBets()
  sandbox.world.forced.add({ request: 'calculateCashout', times: 1, status: 500 })
  await openBetsStore.fetchOpenBets()
  const [cashOut] = [...cashoutStore.cashoutBets.values()].filter(({ enabled }) => enabled)
  await cashoutStore.cashoutBet(cashOut!, cashOut!.value)
  const stop = betLists.cashout.repeat.whileShown()
  // The first pause is at most this long.
  await new Promise((resolve) => setTimeout(resolve, 1000))
  await settled()
  // The error was forced only once, so a new calculation would succeed by now. That the list still
  // counts as failed shows that none has replaced the outcome.
  expect([betLists.cashout.hasFailed, ids(openBetsStore.cashoutBets)]).toEqual([
    true,
    expect.arrayContaining([cashOut!.id]),
  ])
  stop()
})

test('the settled tab fetches at a push, and once more for those of the next 5 seconds', () => {
  jest.useFakeTimers()
  const bus = WebSocketEventEmitter.getInstance()
  const push = (total: number) => bus.emit(accountStreamingEvents.OPEN_BETS, { OpenbetsCount: { total } })
  const pm = new SettledBetsPM()
  // Works because the model looks up its fetch at each call, not once at mounting.
  pm.fetch = jest.fn()
  // The model fetches only when a list is present and not loading, so it needs at least an empty
  // one.
  settledBetsStore.bets.set([])
  const leave = pm.mount()
  // Moves the clock on and returns the number of fetches so far, so the steps below add up.
  const fetchesAfter = (time: number) => (jest.advanceTimersByTime(time), jest.mocked(pm.fetch).mock.calls.length)
  push(1)
  expect(fetchesAfter(1000)).toBe(1)
  push(1)
  push(1)
  // The first fetch came at 0 and the two pushes at 1000. At 4900 the pause still holds, at 5100
  // one fetch has covered both, and up to 25,100 nothing is outdated, so no more follow.
  expect([3900, 200, 20_000].map(fetchesAfter)).toEqual([1, 2, 2])
  push(1)
  push(1)
  // The first of the two pushes fetched at once, as the third fetch; leaving drops the one that
  // waited for the pause.
  leave()
  push(7)
  expect(fetchesAfter(20_000)).toBe(3)
  // The listener that start added is independent of the tab, so the store still takes the count of
  // the last push.
  expect(openBetsStore.openBetsCount).toBe(7)
})

test('only a bet with a slip id can be re-bet', () => {
  expect([{ betSlipId: 7 }, {}].map(filterRebets)).toEqual([true, false])
})
