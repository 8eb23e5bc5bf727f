/*
 * Tests how `session` behaves when renewals, refusals, other tabs and changes of customer overlap.
 * Each test puts its own functions into `sessionInputs` in place of the server, and writes to
 * `secureStorage` directly to play another tab. Fake timers set the order of events to the
 * millisecond. The tests share the one `session` and the one storage, so each begins by setting
 * the customer it needs and has to return to real timers at its end.
 */
import { secureStorage } from '@/platform/secureStorage'
import { RefusedError } from './errors'
import { session, sessionInputs } from './session'
import { setCustomer } from './test/setCustomer'
import type { LoginRecord } from './wire/wireSession'

jest.mock('@/platform/secureStorage')
jest.mock('@/platform/devWarn')
// Node has them too. A keep-alive that hangs would hold the lock for the tests that run next in its process.
jest.mock('@/platform/tabLock', () => ({ afterOtherTabs: (_name: string, work: () => unknown) => work() }))

const after = (delay: number) => new Promise((resolve) => setTimeout(resolve, delay))

/**
 * The account id has to match the customer of the test: a stored session of another account would
 * end this one instead of renewing its token.
 */
const stored = (token: string) => JSON.stringify({ token, accountId: '1' })
const put = (token: string) => secureStorage.setItem('SESSION_TOKEN', stored(token))

/**
 * Taken before any spy is installed, so that the slow version can call the real one without
 * calling itself, and the assertions can read without delay.
 */
const { getItem } = secureStorage

/** A busy tab learns late what it has read. */
const slowReads = () =>
  jest.spyOn(secureStorage, 'getItem').mockImplementation(async (key) => {
    // Reads first and waits afterwards, so the text can be out of date by the time the caller gets
    // it.
    const text = await getItem(key)
    await after(10)
    return text
  })

// The keep-alive takes 100 ms and a slow read 10, so its answer is due shortly after 100 ms. The
// moments place the refusal before, around and after that arrival. The other tab has stored its
// token at 50 ms, so the late one must lose each time, both in memory and in the storage.
test.each([95, 101, 105, 109, 115])(
  'a late answer to a keep-alive never replaces the token that this tab, refused after %i ms, finds renewed by another',
  async (moment) => {
    jest.useFakeTimers()
    const reads = slowReads()
    setCustomer({ token: 'old' })
    await put('old')
    sessionInputs.keepAlive = async () => {
      await after(100)
      return { sessionToken: 'late' }
    }
    void session.renew()
    await jest.advanceTimersByTimeAsync(50)
    await put('latest')
    await jest.advanceTimersByTimeAsync(moment - 50)
    const sent = session.request(async () => {
      if (session.token !== 'latest') throw new RefusedError({ Error: { code: 'NOT_LOGGED_IN' } })
    })
    await jest.advanceTimersByTimeAsync(60)
    await sent
    expect([session.token, await getItem('SESSION_TOKEN')]).toEqual(['latest', stored('latest')])
    reads.mockRestore()
    jest.useRealTimers()
  },
)

test('a renewed token is used only once the other tabs can find it, though the storage is slow', async () => {
  jest.useFakeTimers()
  setCustomer({ token: 'old' })
  // The original is kept because the mock, which delays one write by 3000 ms, still has to perform
  // it. The checks at 2990 and 3010 ms lie on either side of its end.
  const { setItem } = secureStorage
  jest.spyOn(secureStorage, 'setItem').mockImplementationOnce(async (...entry) => {
    await after(3000)
    return setItem(...entry)
  })
  sessionInputs.keepAlive = async () => ({ sessionToken: 'new' })
  void session.renew()
  await jest.advanceTimersByTimeAsync(2990)
  expect(session.token).toBe('old')
  await jest.advanceTimersByTimeAsync(20)
  expect(session.token).toBe('new')
  jest.useRealTimers()
})

test('requests to a service that refuses a good session go out again once, not with each renewal that they cause', async () => {
  jest.useFakeTimers()
  setCustomer({ token: 'token 0' })
  let renewals = 0
  sessionInputs.keepAlive = async () => {
    await after(50)
    return { sessionToken: `token ${++renewals}` }
  }
  const asked = Array<number>(10).fill(0)
  // Request 0 is refused at 50 ms and starts the first renewal. Those refused at 51 to 59 ms find
  // it running, wait for it and go out again with the new token. Their second refusal causes one
  // more renewal but no third attempt, because `isRepeated` is then set. That makes two renewals,
  // and at most two attempts for a request.
  const requests = asked.map((_, index) =>
    session.request(async () => {
      asked[index]! += 1
      await after(50 + index)
      throw new RefusedError({ Error: { code: 'NOT_LOGGED_IN' } })
    }),
  )
  // Attached before the clock moves, so that no rejection happens without a handler.
  const ended = Promise.allSettled(requests)
  await jest.advanceTimersByTimeAsync(10_000)
  expect((await ended).map(({ status }) => status)).toEqual(Array(10).fill('rejected'))
  expect([Math.max(...asked), renewals]).toEqual([2, 2])
  jest.useRealTimers()
})

test('a refusal for the session is told in seconds, though the server does not say whether that is over', async () => {
  jest.useFakeTimers()
  setCustomer({ token: 'token' })
  // Never settles, so only the limit of 5000 ms in `request` can release the refusal. The 6000 ms
  // below lie just beyond it.
  sessionInputs.keepAlive = () => new Promise(() => {})
  void session.renew()
  const told = jest.fn()
  session.request(() => Promise.reject(new RefusedError({ Error: { code: 'NOT_LOGGED_IN' } }))).catch(told)
  await jest.advanceTimersByTimeAsync(6000)
  expect(told).toHaveBeenCalledTimes(1)
  jest.useRealTimers()
})

test('a request that is refused as another tab has renewed the token goes out again, though the keep-alive hangs', async () => {
  jest.useFakeTimers()
  setCustomer({ token: 'old' })
  sessionInputs.keepAlive = () => new Promise(() => {})
  void session.renew()
  await jest.advanceTimersByTimeAsync(10)
  // Written while the keep-alive hangs. `checkToken` looks at the other tabs before it waits for a
  // running renewal, and with a changed token it does not wait at all.
  await secureStorage.setItem('SESSION_TOKEN', JSON.stringify({ token: 'new', accountId: '1' }))
  const sent = session.request(async () => {
    if (session.token === 'old') throw new RefusedError({ Error: { code: 'NOT_LOGGED_IN' } })
    return session.token
  })
  await jest.advanceTimersByTimeAsync(10)
  expect(await sent).toBe('new')
  jest.useRealTimers()
})

test('a delayed action never reaches the next customer', () => {
  jest.useFakeTimers()
  const ran: string[] = []
  setCustomer({ accountId: 1 })
  session.after(500, () => ran.push('in time'))
  session.after(501, () => ran.push('too late'))
  jest.advanceTimersByTime(500)
  // At 500 ms the first action has run and the second is still pending, one millisecond short. The
  // change of customer must make its mark outdated.
  setCustomer({ accountId: 2 })
  jest.advanceTimersByTime(500)
  expect(ran).toEqual(['in time'])
  jest.useRealTimers()
})

test.each([
  [{ Error: { code: 'DATABASE_DOWN' } }, 500, '1'],
  [{ error: 'Try later' }, 200, '1'],
  [{ Error: { code: 'DATABASE_DOWN' } }, 403, ''],
])('after the refusal %j with %i, a returning customer is "%s"', async (reply, status, id) => {
  jest.useFakeTimers()
  setCustomer()
  await put('token')
  // Only the first attempt is refused. An id of "1" therefore shows that `resume` has tried again
  // after its pause, and an empty one that it has given up.
  sessionInputs.restore = jest
    .fn(async (sessionToken) => ({ accountId: 1, sessionToken }) as LoginRecord)
    .mockRejectedValueOnce(new RefusedError(reply, status))
  void session.resume()
  await jest.advanceTimersByTimeAsync(10_000)
  expect(session.accountId).toBe(id)
  jest.useRealTimers()
})

test('a returning tab never stores the old token over the one that another tab has just renewed', async () => {
  jest.useFakeTimers()
  sessionInputs.restore = async (sessionToken) => ({ accountId: 1, sessionToken }) as LoginRecord
  slowReads()
  // `resume` looks up the stored session before and after it asks the server, and each read takes
  // 10 ms. The three moments let the other tab's write fall at different points of that sequence.
  // When the outdated token is accepted, it must still not be written back.
  for (const moment of [5, 15, 25]) {
    setCustomer()
    await put('old')
    void after(moment).then(() => put('renewed'))
    void session.resume()
    await jest.advanceTimersByTimeAsync(1000)
    expect([moment, session.accountId, await getItem('SESSION_TOKEN')]).toEqual([moment, '1', stored('renewed')])
  }
  jest.useRealTimers()
})
