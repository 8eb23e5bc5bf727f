/*
 * Checks the stored session when the storage fails, is changed by another tab or hangs. Each case
 * makes single storage calls misbehave and then looks at what the next reader finds. The module
 * remembers the token it last saw, so the first two begin with a login that sets it.
 */
import { secureStorage } from '@/platform/secureStorage'
import { storedSession } from './storedSession'

jest.mock('@/platform/secureStorage')
jest.mock('@/platform/devWarn')

test('a token that could not be stored neither keeps the next one out nor outlives the logout', async () => {
  const renew = (token: string) => storedSession.replace({ token, accountId: '1', firstToken: 'first' }, () => true)
  const failOnce = () => jest.spyOn(secureStorage, 'setItem').mockRejectedValueOnce(new Error('The device is locked'))
  await storedSession.write({ token: 'first', accountId: '1' })
  failOnce()
  // After a failed write the module still remembers "first", which is also what is stored, so the
  // next exchange finds a match.
  await renew('second')
  await renew('third')
  expect(await storedSession.read()).toMatchObject({ token: 'third' })
  failOnce()
  await renew('fourth')
  // Without an argument it compares with the last token that was stored, "third", and not with the
  // lost "fourth".
  await storedSession.clear()
  expect(await storedSession.read()).toBeUndefined()
})

test.each([
  [
    'a renewed token',
    () => storedSession.replace({ token: 'second', accountId: '1', firstToken: 'first' }, () => true),
  ],
  ['the end of a session', () => storedSession.clear()],
])('%s never undoes a login that another tab stores at the same moment', async (_name, change) => {
  await storedSession.write({ token: 'first', accountId: '1' })
  const login = JSON.stringify({ token: 'other', accountId: '2', firstToken: 'other' })
  const { getItem } = secureStorage
  // Reads the old text, lets the other login in, and then returns the old text. The token
  // comparison therefore passes, and it is left to `replaceItem` to notice the change.
  jest.spyOn(secureStorage, 'getItem').mockImplementationOnce(async (key) => {
    const found = await getItem(key)
    await secureStorage.setItem(key, login)
    return found
  })
  expect(await change()).toBe(false)
  expect(await storedSession.read()).toMatchObject({ token: 'other' })
})

test('storage that hangs holds up neither the start nor a login', async () => {
  jest.useFakeTimers()
  jest.spyOn(secureStorage, 'getItem').mockReturnValue(new Promise(() => {}))
  const ended: unknown[] = []
  for (const work of [
    storedSession.write({ token: 'token', accountId: '1' }),
    storedSession.read(),
    storedSession.clear('token'),
  ])
    void work.then((result) => ended.push(result))
  // The login's limit. The other two have 5000 and are still waiting.
  await jest.advanceTimersByTimeAsync(1000)
  expect(ended).toEqual([undefined])
  // `clear` is queued behind the hanging read, yet its limit runs from its own call, so both end
  // at 5000 and not one after the other.
  await jest.advanceTimersByTimeAsync(4000)
  expect(ended).toEqual([undefined, undefined, undefined])
})
