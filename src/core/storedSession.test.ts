import { secureStorage } from '@/platform/secureStorage'
import { storedSession } from './storedSession'

jest.mock('@/platform/secureStorage')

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
  await jest.advanceTimersByTimeAsync(1000)
  expect(ended).toEqual([undefined])
  await jest.advanceTimersByTimeAsync(4000)
  expect(ended).toEqual([undefined, undefined, undefined])
})
