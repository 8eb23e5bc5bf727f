import { isDefiniteRefusal, NoAnswerError, RefusedError } from './errors'
import { options } from './options'
import { serverNow } from './serverTime'
import { send } from './transport'

const url = 'https://host.example/login?password=secret'
const fetchMock = jest.spyOn(globalThis, 'fetch')
const answer = (status: number, text: () => Promise<string>) =>
  fetchMock.mockResolvedValue({ status, text, headers: new Headers() } as Response)
const failureOf = (body?: FormData) => send(url, { method: 'POST', body }).catch((error: unknown) => error)
const never = () => new Promise<never>(() => {})

beforeEach(() => jest.useFakeTimers())
afterAll(() => jest.useRealTimers())

test.each([
  ['{"a":1}', { a: 1 }],
  ['false', false],
  ['plain text', 'plain text'],
  ['{"id":9007199254740993,"more":[1,-9007199254740993]}', { id: '9007199254740993', more: [1, '-9007199254740993'] }],
  [
    '[9007199254740991,9007199254740993,0.1234567890123456]',
    [9007199254740991, '9007199254740993', 0.1234567890123456],
  ],
  ['{"id":9007199254740993,"a\\"":":9007199254740993,"}', { id: '9007199254740993', 'a"': ':9007199254740993,' }],
  ['9007199254740993', '9007199254740993'],
  ['', ''],
])('a 200 with %j resolves', async (text, reply) => {
  answer(200, async () => text)
  expect(await send(url, { method: 'GET' })).toEqual(reply)
  expect(jest.getTimerCount()).toBe(0)
})

test.each([
  [200, { Error: { code: 'X', value: 'No' } }, { code: 'X', value: 'No' }, true],
  [200, { errType: 'OPEN_BETS', details: 'No' }, { code: '', errType: 'OPEN_BETS', details: 'No' }, true],
  [200, { Response: { body: { Error: { code: 'NOT_LOGGED_IN' } } } }, { code: 'NOT_LOGGED_IN' }, false],
  [403, { message: 'No' }, { code: '', body: { message: 'No' } }, true],
  [400, { error: 'No' }, { details: 'No' }, true],
  [400, { status: 400, error: 'Bad Request' }, { details: '' }, true],
  [500, { Error: { code: 'SERVER_ERROR' } }, { code: 'SERVER_ERROR' }, false],
  [500, { Error: { code: 'LIMIT' } }, { code: 'LIMIT' }, true],
  [500, { errType: 'INTERNAL_ERROR' }, { errType: 'INTERNAL_ERROR' }, false],
  [500, { Error: 'Internal error' }, { code: '' }, false],
  [200, { error: 'No' }, { details: 'No' }, true],
])('a %d with %j is a refusal', async (status, body, members, isDefinite) => {
  answer(status, async () => JSON.stringify(body))
  const failure = await failureOf()
  expect(failure).toBeInstanceOf(RefusedError)
  expect(failure).toMatchObject(members)
  expect(isDefiniteRefusal(failure)).toBe(isDefinite)
})

test.each<[string, () => void]>([
  ['a 500 in JSON', () => answer(500, async () => '{"status":500,"error":"Internal Server Error"}')],
  ["a gateway's error page", () => answer(403, async () => '<html>secret</html>')],
  ["a gateway's reason", () => answer(504, async () => '{"Error":{"code":"TIMEOUT"}}')],
  ['no connection', () => fetchMock.mockRejectedValue(new TypeError(url))],
  ['a body that breaks off', () => answer(200, () => Promise.reject(new TypeError(url)))],
  ['a server that never answers', () => fetchMock.mockImplementation(never)],
  ['a body that stalls', () => answer(200, never)],
])('%s is no answer, and the error quotes no secret', async (_, prepare) => {
  prepare()
  const failure = failureOf()
  await jest.advanceTimersByTimeAsync(20_000)
  expect(await failure).toBeInstanceOf(NoAnswerError)
  expect(await failure).not.toHaveProperty('cause')
  expect(String(await failure)).not.toMatch(/secret/)
})

test('an upload gets more time, and is aborted when that is up', async () => {
  fetchMock.mockImplementation(never)
  const form = new FormData()
  const failure = failureOf(form)
  const { body, signal } = fetchMock.mock.lastCall?.[1] ?? {}
  expect(body).toBe(form)
  await jest.advanceTimersByTimeAsync(60_000)
  expect(signal?.aborted).toBe(false)
  await jest.advanceTimersByTimeAsync(60_000)
  expect(signal?.aborted).toBe(true)
  expect(await failure).toBeInstanceOf(NoAnswerError)
})

test.each([
  [undefined, [undefined, 'no-store']],
  [true, [undefined, undefined]],
])('only public data may stay on the disk (%s)', async (isStored, expected) => {
  answer(200, async () => '')
  await send(url, { method: 'GET', isStored })
  const sent = fetchMock.mock.lastCall?.[1]
  expect([(sent?.headers as Record<string, string> | undefined)?.['Cache-Control'], sent?.cache]).toEqual(expected)
})

test('only the operator’s own server tells the time', async () => {
  options.domain = 'host.example'
  const headers = new Headers({ date: 'Thu, 01 Jan 2099 00:00:00 GMT' })
  fetchMock.mockResolvedValue({ status: 200, text: async () => '', headers } as Response)
  await send('https://payments.example/form', { method: 'POST' })
  expect(serverNow()).toBe(Date.now())
  await send(url, { method: 'POST' })
  expect(new Date(serverNow()).getUTCFullYear()).toBe(2099)
})
