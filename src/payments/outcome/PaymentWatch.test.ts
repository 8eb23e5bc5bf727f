/*
 * Drives `PaymentWatch` with scripted server lists and checks what it announces and how often it
 * reads. A payment goes through `begin`, `lookUp` and `tell`, while `catchUp` plays the push or
 * the return to the app. `begin` reads the list too, to learn which references are older, so the
 * first scripted answer is always spent on it.
 */
import type { Entry, PaymentState } from './attempts'
import { PaymentWatch } from './PaymentWatch'

// Exclusive, as a browser's locks are even within one tab.
jest.mock('@/platform/tabLock', () => {
  // Shared by all watches in these tests, so two watches exclude each other as two tabs do.
  const held = new Set<string>()
  return {
    acquireTabLock: async (name: string) =>
      held.has(name) ? undefined : (held.add(name), async () => void held.delete(name)),
  }
})

const watchOf = (read: () => Promise<Entry[]>, announce = () => {}) =>
  new PaymentWatch({
    name: 'deposits',
    read,
    finalStates: ['completed'],
    unlisted: 'none',
    onFinding() {},
    announce,
  })

const listed = (state: PaymentState): Entry[] => [{ ref: '1', method: 'INTERAC', amount: 30, state }]

afterEach(() => jest.useRealTimers())

test('a payment that completes while its screen is asking for it is announced', async () => {
  const announce = jest.fn()
  const read = jest.fn().mockResolvedValueOnce([]).mockResolvedValueOnce(listed('pending'))
  read.mockResolvedValue(listed('completed'))
  const watch = watchOf(read, announce)
  const payment = watch.payment({ amount: 30 })
  await payment.begin()

  // The push of the completion starts a catch-up before the screen has its answer.
  const [finding] = await Promise.all([payment.lookUp(), watch.catchUp()])
  // Set up before `tell`: the catch-up above skipped the payment because its screen was handling
  // it, and the release that follows `tell` starts another, which reads "completed".
  const announced = new Promise<void>((resolve) => announce.mockImplementation(resolve))
  await payment.tell(() => {})
  await announced

  expect(finding.state).toBe('pending')
  expect(announce.mock.calls).toEqual([[expect.objectContaining({ state: 'completed', amount: 30 }), true]])
})

// Columns: title, the state the screen tells, the lists after `begin`, the announcements. In the
// last row "pending" gives the payment its reference, so its absence counts as "none" only once it
// has lasted for `lookUpTiming.limit`.
test.each<[string, PaymentState, Entry[][], unknown[]]>([
  ['is listed only after a while', 'unknown', [[], [], [], listed('completed')], [['completed', true]]],
  ['is missing between the two lists', 'pending', [listed('pending'), [], listed('completed')], [['completed', true]]],
  ['has been declined', 'pending', [listed('pending'), []], [['none', true]]],
])('without a push, a payment that %s is announced as what it is', async (_, told, lists, announced) => {
  jest.useFakeTimers()
  const announce = jest.fn()
  // The last list stays and answers every further read.
  const read = jest.fn(async () => (lists.length > 1 ? lists.shift()! : lists[0]!)).mockResolvedValueOnce([])
  const watch = watchOf(read, announce)
  const payment = watch.payment({ amount: 30 })
  await payment.begin()
  expect((await payment.lookUp('unknown')).state).toBe(told)
  await payment.tell(() => {})
  // A customer who returns to the app.
  await watch.catchUp()
  await jest.advanceTimersByTimeAsync(60_000)
  expect(announce.mock.calls.map(([{ state }, wasListed]) => [state, wasListed])).toEqual(announced)
  // Once the outcome is told, no stored attempt is awaited, so the repeated reading must have
  // stopped.
  const reads = read.mock.calls.length
  await jest.advanceTimersByTimeAsync(60_000)
  expect(read).toHaveBeenCalledTimes(reads)
})

test('however many pages a customer has closed, they are looked for in one list', async () => {
  const read = jest.fn(async (): Promise<Entry[]> => [])
  const watch = watchOf(read)
  for (let page = 0; page < 5; page++) {
    const payment = watch.payment({ amount: 20 + page })
    await payment.begin()
    await payment.lookUp()
    await payment.tell(() => {})
  }
  await watch.catchUp()
  // Clears the counted calls but keeps the implementation. The five attempts are still stored, as
  // "none" is not a final state here.
  read.mockClear()
  // The balance changes with each bet that is settled.
  await Promise.all(Array.from({ length: 10 }, () => watch.catchUp()))
  expect(read).toHaveBeenCalledTimes(1)
})

test('a search that hangs does not hold up a new payment', async () => {
  jest.useFakeTimers()
  const watch = watchOf(() => new Promise<never>(() => {}))
  const begun = jest.fn()
  void watch.payment({ amount: 30 }).begin().then(begun)
  // As long as `longestRead`. `begin` then goes on without knowing the earlier references.
  await jest.advanceTimersByTimeAsync(5000)
  expect(begun).toHaveBeenCalled()
})

test.each([
  ['on another device, and the server names the request', true],
  ['in another tab, which has taken note of it', false],
])('a payment that is closed is not taken for an equal one that was paid %s', async (_, isNamed) => {
  const entries: Entry[] = []
  const openTab = () => watchOf(async () => [...entries])
  const details = { amount: 20 }
  const closed = openTab().payment(details)
  const paid = openTab().payment(details)
  await closed.begin()
  const requestId = await paid.begin()
  entries.push({ ref: '1', method: 'DEBIT', amount: 20, state: 'completed', ...(isNamed && { requestId }) })

  // Finding the entry by its amount adds reference "1" to the `known` of the closed attempt in
  // storage, which `closed.lookUp` reads again. It must therefore run first. A named request needs
  // no such note, since an entry with another's `requestId` never fits.
  if (!isNamed) await paid.lookUp()
  expect((await closed.lookUp()).state).toBe('none')
  if (isNamed) expect(await paid.lookUp()).toMatchObject({ state: 'completed', ref: '1' })
})
