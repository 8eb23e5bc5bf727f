import { setCustomer } from '@/core/test/setCustomer'
import { retryNow, request } from './http'
import { startCore } from './test/fakeBackend'

const answer = jest.fn()

beforeAll(async () => {
  await startCore()
  globalThis.fetch = answer
})

const reply = (status: number, text: string) =>
  answer.mockResolvedValueOnce({ ok: status < 300, status, headers: new Headers(), text: async () => text })

test('values are encoded, and the session is attached', async () => {
  setCustomer({})
  reply(200, '{"alias":"x"}')
  expect(await request('GET', ['social', 'a/b?c'], { query: { from: 0, brand: 'a&b', none: undefined } })).toEqual({
    alias: 'x',
    events: [],
  })
  expect(answer).toHaveBeenLastCalledWith(
    'http://localhost:4000/core/social/a%2Fb%3Fc?from=0&brand=a%26b',
    expect.objectContaining({ headers: { accept: 'application/json', sessionToken: 'token' } }),
  )
})

test.each([
  ['a refusal', 403, '{"Error":{"code":"X"}}', { name: 'RefusedError', code: 'X' }],
  ['a page in place of JSON', 502, '<html>', { name: 'NoAnswerError' }],
  ['a reply that is no record', 200, '"text"', { name: 'NoAnswerError' }],
])('%s is not a success', async (_, status, text, error) => {
  reply(status, text)
  await expect(request('GET', ['tree'])).rejects.toMatchObject(error)
})

test('a slow read is resent when the customer retries, a write is not', async () => {
  const never = (_: string, { signal }: { signal: AbortSignal }) =>
    new Promise((_resolve, reject) => signal.addEventListener('abort', () => reject(signal.reason)))
  answer.mockReset().mockImplementation(never)
  const read = request('POST', ['events'], { body: {} })
  const change = request('PUT', ['social', 'profile'], { body: {} }).catch((error: unknown) => error)
  answer.mockResolvedValueOnce({ ok: true, status: 200, headers: new Headers(), text: async () => '{"found":1}' })
  retryNow()
  expect(await read).toMatchObject({ found: 1 })
  expect(answer).toHaveBeenCalledTimes(3)
  await jest.advanceTimersByTimeAsync(20_000)
  expect(await change).toMatchObject({ name: 'NoAnswerError' })
})
