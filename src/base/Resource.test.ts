/*
 * Checks how `Resource` and `PagedResource` treat answers that come late, out of order or not at
 * all, and how failed loads are repeated. In the first and last groups a request stays open until
 * the test settles it by its number, counted from 0 in the order of the calls. The middle group
 * uses a fetch that rejects by itself and fake timers, and counts the requests in a span of time.
 * Each test starts with a customer logged in, since a resource belongs to the session by default.
 */
import { autorun } from 'mobx'
import { RefusedError } from '@/core/errors'
import { global } from '@/core/global'
import { setCustomer } from '@/core/test/setCustomer'
import { PagedResource, type Page, type PageRequest } from './PagedResource'
import { Resource, type ResourceOptions } from './Resource'

jest.mock('@/platform/devWarn')

/** A server whose requests the test answers by number, in any order. */
function manualServer<Value>() {
  const requests: { args: unknown[]; resolve: (value: Value) => void; reject: (error: Error) => void }[] = []
  // A timer callback runs after the promise callbacks already waiting, so the resource has dealt
  // with the answer once this resolves.
  const settled = () => new Promise((resolve) => setTimeout(resolve))
  return {
    requests,
    fetch: (...args: unknown[]) => new Promise<Value>((resolve, reject) => requests.push({ args, resolve, reject })),
    answer: (request: number, value: Value) => (requests[request]!.resolve(value), settled()),
    fail: (request: number) => (requests[request]!.reject(new Error('no answer')), settled()),
  }
}

function setUp(options?: ResourceOptions) {
  const server = manualServer<string>()
  const resource = new Resource<string, [filter?: object]>(server.fetch, options)
  // A snapshot in the order value, loading, failed, which the expectations below rely on.
  return { server, resource, state: () => [resource.value, resource.isLoading, resource.hasFailed] }
}

beforeEach(() => setCustomer({ accountId: 'ann' }))

test('an older answer or failure never replaces a newer answer', async () => {
  const { server, resource, state } = setUp()
  // All four have the same empty arguments, so none of them clears the others and only their order
  // counts.
  const loads = [resource.load(), resource.load(), resource.load(), resource.load()]
  await server.answer(0, 'first')
  expect(state()).toEqual(['first', true, false])
  await server.answer(3, 'newest')
  // The newest answer raised `superseded` to 4, the resource's own number for request 3, so both
  // requests still open are ignored. Their promises resolve with undefined instead of rejecting.
  await server.answer(1, 'late')
  await server.fail(2)
  expect(state()).toEqual(['newest', false, false])
  expect(await Promise.all(loads)).toEqual(['first', undefined, undefined, 'newest'])
})

test('a failure keeps the value, and a retry repeats the arguments', async () => {
  const { server, resource, state } = setUp()
  void resource.load({ days: 7 })
  await server.answer(0, 'week')
  void resource.load({ days: 7 })
  await server.fail(1)
  expect(state()).toEqual(['week', false, true])
  // The failure stays on screen until the answer is there, however it is asked for.
  void resource.load({ days: 7 })
  expect(state()).toEqual(['week', true, true])
  void resource.reload()
  await server.answer(3, 'fresh')
  // Request 3 comes from `reload`, which was given no arguments and reused the last ones. Request
  // 2 is left unanswered on purpose.
  expect([server.requests[3]!.args, state()]).toEqual([[{ days: 7 }], ['fresh', false, false]])
})

test('an older answer is shown after a newer failure, which stays: it may be out of date', async () => {
  const { server, resource, state } = setUp()
  void resource.load()
  void resource.load()
  // A failure ends the loading but supersedes nothing, so request 0 can still deliver its value.
  await server.fail(1)
  await server.answer(0, 'older')
  expect(state()).toEqual(['older', false, true])
})

test.each([
  [{}, undefined],
  [{ keepPrevious: true }, 'week'],
])('other arguments drop the answers to the old ones (%j)', async (options, shown) => {
  const { server, resource, state } = setUp(options)
  void resource.load({ days: 7 })
  await server.answer(0, 'week')
  void resource.reload()
  void resource.load({ days: 30 })
  // Both ways of changing the arguments supersede the first two requests. Only `clear`, the
  // default, also removes 'week'; `cancel` keeps it while request 2 loads.
  await server.answer(1, 'week again')
  expect(state()).toEqual([shown, true, false])
})

test('a value that is set is not overwritten by a pending answer, which is requested again', async () => {
  const onValue = jest.fn()
  const { server, resource } = setUp({ onValue })
  void resource.load()
  // Setting a value during a load cancels request 0 and reloads, which makes request 1.
  resource.set('pushed')
  await server.answer(0, 'of unknown age')
  await server.answer(1, 'fresh')
  expect(onValue.mock.calls).toEqual([['pushed'], ['fresh']])
})

test('a logout empties it, and the next customer never gets a late answer', async () => {
  const { server, resource, state } = setUp()
  const seen: unknown[] = []
  const stop = autorun(() => seen.push(resource.value))
  void resource.load()
  await server.answer(0, "Ann's")
  void resource.load()
  void resource.load()
  setCustomer()
  await server.answer(1, "Ann's")
  expect(state()).toEqual([undefined, false, false])
  setCustomer({ accountId: 'bob' })
  void resource.loadOnce()
  // The resource belongs to Bob's session by now, so comparing sessions would no longer stop this
  // answer. It is dropped because the first change in the new session raised `superseded` to 3,
  // the number of this request.
  await server.answer(2, "Ann's")
  await server.answer(3, "Bob's")
  stop()
  // The autorun records each change, so even a brief return of Ann's data would add an entry.
  expect(seen).toEqual([undefined, "Ann's", undefined, "Bob's"])
})

test('public data survives a logout, and loadOnce asks again only after a failure', async () => {
  const { server, resource, state } = setUp({ isPublic: true })
  void resource.loadOnce()
  await server.fail(0)
  void resource.loadOnce()
  // The call before this one makes request 1 because of the failure; this one gets the same
  // pending promise, so the total stays at 2.
  void resource.loadOnce()
  setCustomer()
  await server.answer(1, 'links')
  expect([await resource.loadOnce(), state(), server.requests.length]).toEqual(['links', ['links', false, false], 2])
})

describe('a failed load whose value is observed', () => {
  const minute = 60_000
  const unavailable = new Error('no answer')

  beforeEach(() => jest.useFakeTimers())
  afterEach(() => {
    // The flag is global, and left on it would stop the repeats in the tests that follow.
    global.backgrounded = false
    jest.useRealTimers()
  })

  async function failed(error = unavailable, options: ResourceOptions = { repeatWhileObserved: true }) {
    const fetch = jest.fn(async (): Promise<string> => Promise.reject(error))
    const resource = new Resource(fetch, options)
    const seen: unknown[] = []
    const stop = autorun(() => seen.push(resource.value))
    await resource.load()
    const requestsIn = async (time: number) => {
      // Clears the recorded calls but not the implementation, so each count covers its own span
      // only.
      fetch.mockClear()
      // The async variant lets promises settle between timers; otherwise a repeat could not fail
      // and schedule the next one.
      await jest.advanceTimersByTimeAsync(time)
      return fetch.mock.calls.length
    }
    return { fetch, resource, seen, stop, requestsIn }
  }

  test('is repeated until it succeeds', async () => {
    const { fetch, seen, stop, requestsIn } = await failed()
    expect(await requestsIn(1000)).toBe(1)
    fetch.mockImplementation(async () => 'there')
    // The elements are awaited from left to right: one repeat succeeds within two seconds, then
    // ten minutes pass without another.
    expect([await requestsIn(2000), seen, await requestsIn(10 * minute)]).toEqual([1, [undefined, 'there'], 0])
    stop()
  })

  test.each<[string, (observed: Awaited<ReturnType<typeof failed>>) => void]>([
    ['once nobody observes it', ({ stop }) => stop()],
    ['after the logout', () => setCustomer()],
    ['for a visitor', ({ resource }) => (setCustomer(), void resource.load())],
    ['while the app is in the background', () => (global.backgrounded = true)],
  ])('is not repeated %s', async (_, end) => {
    const observed = await failed()
    // Proves that repeats were under way, so the zero below is the effect of `end`.
    expect(await observed.requestsIn(1000)).toBe(1)
    end(observed)
    expect(await observed.requestsIn(10 * minute)).toBe(0)
    observed.stop()
  })

  test('is repeated at the return from the background', async () => {
    const { stop, requestsIn } = await failed()
    global.backgrounded = true
    await requestsIn(minute)
    global.backgrounded = false
    // Advancing by 0 runs only what is due at once, so the repeat may not wait out a delay.
    expect(await requestsIn(0)).toBe(1)
    stop()
  })

  test.each([
    ['twice a minute or more', unavailable, 120, 250],
    ['only every few minutes if the server has refused it', new RefusedError({}, 404), 12, 40],
  ])('is repeated %s', async (_, error, fewest, most) => {
    const { stop, requestsIn } = await failed(error)
    // Over an hour, 120 requests are one every 30 seconds and 12 are one every five minutes.
    const requests = await requestsIn(60 * minute)
    expect(requests).toBeGreaterThanOrEqual(fewest)
    expect(requests).toBeLessThanOrEqual(most)
    stop()
  })

  test('is left alone by default', async () => {
    const { stop, requestsIn } = await failed(unavailable, {})
    expect(await requestsIn(10 * minute)).toBe(0)
    stop()
  })
})

describe('a paged list', () => {
  // Uses up request 0, so the tests count their own requests from 1.
  async function withFirstPage() {
    const server = manualServer<Page<number>>()
    const list = new PagedResource<number, [string]>(server.fetch, { keyOf: (item) => item })
    void list.load('open')
    await server.answer(0, { items: [1, 2], hasMore: true, cursor: 'b' })
    return { server, list }
  }

  test('appends each page once, retries a failed one and stops at the end', async () => {
    const { server, list } = await withFirstPage()
    void list.loadMore()
    void list.loadMore()
    await server.fail(1)
    expect([list.value, list.hasFailed, list.hasMoreFailed]).toEqual([[1, 2], false, true])
    void list.loadMore()
    expect(server.requests).toHaveLength(2)
    void list.nextPage.reload()
    // The edit keeps the same `next` object, which `take` compares by identity, so the page on its
    // way still fits. Its item 2 is already listed, and only 3 is added.
    list.update((items) => items.filter((item) => item !== 1))
    await server.answer(2, { items: [2, 3], hasMore: false })
    await list.loadMore()
    // The offset counts items fetched, not items listed, so it is 2 even after one was removed.
    const second: PageRequest = { index: 1, offset: 2, cursor: 'b' }
    expect(server.requests.slice(2).map(({ args }) => args)).toEqual([[second, 'open']])
    expect([list.value, list.hasMore, list.hasMoreFailed]).toEqual([[2, 3], false, false])
  })

  test('what appears with a page can ask for the next one at once', async () => {
    const { server, list } = await withFirstPage()
    const stop = autorun(() => list.value?.includes(3) && void list.loadMore())
    void list.loadMore()
    await server.answer(1, { items: [3], hasMore: true })
    // A third request shows that loading had ended when the autorun ran. Otherwise `loadMore`
    // would have done nothing, and nothing would have asked again.
    expect([server.requests.length, list.isLoadingMore]).toEqual([3, true])
    stop()
  })

  test.each<[string, (list: PagedResource<number, [string]>) => unknown]>([
    ['a reload', (list) => list.reload()],
    ['another filter', (list) => list.load('settled')],
    ['another customer', (list) => (setCustomer({ accountId: 'bob' }), list.load('open'))],
  ])('drops a page that arrives after %s', async (_, restart) => {
    const { server, list } = await withFirstPage()
    void list.loadMore()
    void restart(list)
    await server.answer(2, { items: [7], hasMore: true })
    // Accepted, this page would add 3 and end the list. Each restart clears `nextPage` first,
    // which drops it.
    await server.answer(1, { items: [3], hasMore: false })
    expect([list.value, list.hasMore, list.isLoadingMore]).toEqual([[7], true, false])
  })
})
