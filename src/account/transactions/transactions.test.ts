/*
 * Runs the transaction and archive stores, and the PM classes that drive them, against a test
 * server. A typical test logs in, loads a period, changes the server's data or forces a reply, and
 * compares what the store then lists. The two tests of balance updates need no server: they put a
 * mocked refresh in place of the store and move the clock by hand. The stores are shared objects,
 * so a filter or period set in a test applies to its later loads.
 */
import { move, note } from '@sandbox/world/accounts/money'
import dayjs from 'dayjs'
import { accountServer } from '@/account/test/accountServer'
import { appStore } from '@/base/appStore'
import { overrideFeatures } from '@/config/features'
import { accountClassicApi } from '@/net/requests/account'
import { WebSocketEventEmitter } from '@/net/WebSocketEventEmitter'
import { loginStore } from '@/session/login/loginStore'
import { answerAlerts, holdAnswer, loseNextReply, settled } from '@/session/test/server'
import { archiveStore } from './archive/archiveStore'
import { OldRecordsPM } from './archive/OldRecordsPM'
import { refreshPause, TransactionsPM } from './TransactionsPM'
import { transactionsStore as store } from './transactionsStore'
import { transactionTypeText } from './transactionTypeText'

jest.mock('@/platform/secureStorage')
jest.mock('@/platform/devWarn')

const server = accountServer()
const lifetime = () => ({ fromDate: dayjs().subtract(1, 'year'), toDate: dayjs() })
const groups = () => [...new Set(store.transactions.map(({ typeGroup }) => typeGroup))]

test('both history services list the same rows, and the cash rows add up to the balance', async () => {
  const alex = await server.logIn('alex')
  await store.setDateRange(lifetime())
  const classic = store.transactions
  // Each amount is rounded to whole cents before it is added, so that fractions such as 0.1 cannot
  // pile up an error.
  const cents = classic.reduce((sum, row) => sum + (row.fundType === 'CASH' ? Math.round(row.amount * 100) : 0), 0)
  expect(cents).toBe(alex.wallets.CASH)

  // From here on fetchRows asks the newer service, which gets the group's types in the request.
  // The classic rows were loaded once for all groups and are filtered here instead.
  appStore.features = overrideFeatures({ account: { transactions: { historyApiV2: true } } })
  for (const group of ['deposit', 'withdrawal', 'bets', 'casino', 'commission']) {
    await store.setTypeFilter(group)
    expect(store.transactions).toEqual(classic.filter(({ typeGroup }) => typeGroup === group))
    // An empty list fails here, though it would pass the comparison above if the classic rows had
    // none of this group either.
    expect(groups()).toEqual([group])
  }
})

test('the search finds what the rows show, in any case', async () => {
  await server.logIn('alex')
  await store.setDateRange(lifetime())
  const found = (text: string) => {
    store.setSearchToken(text)
    // Only the part before the colon is compared, so brands and codes do not matter.
    return new Set(store.transactions.map((row) => transactionTypeText(row).split(':')[0]))
  }
  // The spaces at both ends and the mixed case check that the store trims and lowers the search
  // text.
  expect(found(' deposit FAILED ')).toEqual(new Set(['Deposit failed']))
  const [deposit] = store.transactions
  expect(found(String(deposit!.transactionId ?? deposit!.reference))).toEqual(new Set(['Deposit failed']))
  expect(found('no such text')).toEqual(new Set())
})

test('the newest load wins, and a logout forgets rows and filters', async () => {
  await server.logIn('alex')
  const release = holdAnswer('getTransactionHistory')
  // Not awaited, because its answer is held back until release is called.
  void store.setDateRange(lifetime())
  await store.setDateRange({ fromDate: dayjs().subtract(300, 'day'), toDate: dayjs().subtract(299, 'day') })
  // The older load's answer arrives last. If it were accepted, its rows would replace the empty
  // result of the newer period.
  await release()
  expect(store.history.value).toEqual([])

  await store.setTypeFilter('deposit')
  loginStore.logout()
  // Undefined means that nothing is loaded, unlike the empty list above. The end date shows that
  // the chosen period, which ended 299 days ago, has given way to the default one.
  expect([store.history.value, store.typeFilter, store.dateRangeFilter.toDate.isSame(dayjs(), 'day')]).toEqual([
    undefined,
    'all',
    true,
  ])
})

test('a refresh of a long history loads only its end, and gives the rows of a full load', async () => {
  const heavy = await server.logIn('heavy')
  const [link, now] = [987_654_321, Date.now()]
  const book = (type: string, cents: number, at: number) => move(heavy, { type, cents, at, link, description: '' })
  const day = 24 * 60 * 60_000
  book('STAKE', -500, now - 40 * day)
  // An unprocessed pending row moves the start of a refresh back to its own time when that lies
  // more than a day before the newest row.
  const deposit = note(heavy, { type: 'DEPOSIT_PENDING', at: now - 4 * day, link: link + 1, description: '' })
  await store.setDateRange({ ...lifetime(), toDate: dayjs().add(1, 'day') })
  const before = store.transactions.length

  // Some servers confirm a deposit in its own row.
  deposit.type = 'DEPOSIT'
  // Its partner row is far older than what the refresh asks for.
  book('SETTLEMENT', 900, now)
  // The spy starts after the first load, so its first result belongs to the refresh and its second
  // to the full load.
  const ask = jest.spyOn(accountClassicApi, 'getTransactionHistory')
  await store.refresh()
  const refreshed = store.transactions
  await store.fetchData()
  const [part, whole] = await Promise.all(ask.mock.results.map(async ({ value }) => (await value).Result.transactions))
  expect(part.length).toBeLessThan(whole.length / 2)
  expect(refreshed.length).toBe(before + 2)
  // The kept older rows and the newly loaded end must together equal a full load, in content and
  // order.
  expect(refreshed).toEqual(store.transactions)
})

test('a burst of balance updates loads at once and again at its end, and nothing loads after leaving', () => {
  jest.useFakeTimers()
  const refresh = jest.fn()
  const pm = Object.assign(new TransactionsPM(), { store: { refresh } })
  const update = () => WebSocketEventEmitter.getInstance().emit('streaming:accountBalanceUpdate', {})
  const leave = pm.mount()
  // The first update loads at once; the other two share a single load when the pause ends.
  for (let updates = 0; updates < 3; updates++) update()
  expect(refresh).toHaveBeenCalledTimes(1)
  jest.advanceTimersByTime(refreshPause)
  expect(refresh).toHaveBeenCalledTimes(2)
  // This update is still waiting for its pause to end, so leaving has to cancel it as well as stop
  // listening.
  update()
  leave()
  update()
  jest.advanceTimersByTime(refreshPause * 2)
  jest.useRealTimers()
  expect(refresh).toHaveBeenCalledTimes(2)
})

test('a balance update waits until the list has stopped moving', () => {
  jest.useFakeTimers()
  const refresh = jest.fn()
  const pm = Object.assign(new TransactionsPM(), { store: { refresh } })
  const leave = pm.mount()
  pm.onScroll()
  WebSocketEventEmitter.getInstance().emit('streaming:accountBalanceUpdate', {})
  // These steps make ten seconds of scrolling, with no gap longer than 100 ms.
  for (let step = 0; step < 100; step++) {
    jest.advanceTimersByTime(100)
    pm.onScroll()
  }
  const whileScrolling = refresh.mock.calls.length
  jest.advanceTimersByTime(1_000)
  leave()
  // Real timers return before the assertion, so a failure there does not leave the mocked clock to
  // later tests.
  jest.useRealTimers()
  expect([whileScrolling, refresh.mock.calls.length]).toEqual([0, 1])
})

// Each case gives a name, the server's behaviour, a part of the expected message, and whether a
// withdrawal can still be cancelled afterwards. Without a clear reply the store may still report
// success, because it looks for a WITHDRAWAL_CANCELLED row with the same link.
test.each<[string, () => void, string, boolean]>([
  ['confirmed', () => {}, 'Withdrawal Cancelled', false],
  ['reply lost', () => loseNextReply('/withdraw/cancel'), 'Withdrawal Cancelled', false],
  [
    'sent twice by the browser',
    () => server.force('cancelWithdrawal', { resent: true }),
    'Withdrawal Cancelled',
    false,
  ],
  ['never arrived', () => server.force('cancelWithdrawal', { status: 502 }), 'We could not confirm', true],
  ['no status', () => server.force('cancelWithdrawal', { reply: {} }), 'We could not confirm', true],
  ['too late', () => server.force('cancelWithdrawal', { reply: { status: 'ERROR' } }), 'already processing', true],
  ['not found', () => server.force('cancelWithdrawal', { reply: { status: 'NOT_FOUND' } }), 'not able to', true],
])('cancelling a withdrawal: %s', async (_, arrange, message, isStillPending) => {
  await server.logIn('alex')
  const pm = new TransactionsPM()
  await pm.fetch()
  // Arranged after the first load, so that a forced or lost reply meets the cancellation.
  arrange()
  pm.onCancelWithdrawal(store.transactions.find(({ isCancellable }) => isCancellable)!)
  answerAlerts('YES')
  // The store does not wait for the reload that follows a cancellation, so the rows are checked
  // only once things have settled.
  await settled()
  expect(answerAlerts()).toEqual([expect.stringContaining(message)])
  expect(store.transactions.some(({ isCancellable }) => isCancellable)).toBe(isStillPending)
})

test('the button to cancel a withdrawal goes as soon as it is approved', async () => {
  const account = await server.logIn('alex')
  const pm = new TransactionsPM()
  const leave = pm.mount()
  await pm.fetch()
  const { withdrawals } = server.world.payments
  const isCancellable = () => store.transactions.some((row) => row.isCancellable)
  expect(isCancellable()).toBe(true)
  // The server's state has to change before the event is sent, since the load that the event sets
  // off must already find the approval.
  for (const each of withdrawals.of(account)) if (each.status === 'PENDING') withdrawals.advance(each)
  WebSocketEventEmitter.getInstance().emit('streaming:withdrawalCompletionUpdate', {
    recipientAccountId: account.id,
    status: 'WITHDRAWAL_APPROVED',
  })
  await settled()
  leave()
  expect(isCancellable()).toBe(false)
})

test('old payments load page by page, up to their count', async () => {
  await server.logIn('alex')
  const { historical: records } = archiveStore
  await new OldRecordsPM({ records, kinds: [{ value: 'payment' }] }).fetch()
  const lengths = [records.value!.length]
  while (records.hasMore) {
    const loading = records.loadMore()
    // The rows loaded so far must stay in place while the next page is on its way.
    expect(records.value).toHaveLength(lengths.at(-1)!)
    await loading
    lengths.push(records.value!.length)
  }
  // Two full pages of 100 and a last one of 50, after which hasMore ends the loop.
  expect(lengths).toEqual([100, 200, 250])
})

test('a period of the archive that fails to load does not show the rows of the one before', async () => {
  await server.logIn('alex')
  const { migrated: records } = archiveStore
  const pm = new OldRecordsPM({ records, kinds: [{ value: 'transactions' }] })
  await pm.fetch()
  expect(records.value).toHaveLength(12)
  server.force('getMigratedTransactions', { status: 500 })
  await pm.onDateRangeFilterChange(lifetime())
  // The 12 rows of the first period must be gone, and the failure must be told apart from an empty
  // period.
  expect([records.value, records.hasFailed]).toEqual([undefined, true])
})
