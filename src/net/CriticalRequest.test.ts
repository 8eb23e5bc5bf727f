import { sessionState } from '@/base/sessionState'
import { NoAnswerError, RefusedError } from '@/core/errors'
import { logInCustomer } from '@/test/customer'
import { CriticalRequest } from './CriticalRequest'

jest.mock('@/platform/devWarn')

logInCustomer({ sessionToken: 'token' })

function create(answer: () => Promise<{ status: string }>, endsSession = false) {
  const send = jest.fn(answer)
  const reload = jest.fn(async (): Promise<unknown> => undefined)
  const request = new CriticalRequest({
    send,
    verdict: ({ status }) => (status === 'SUCCESS' ? 'confirmed' : status === 'ERROR' ? 'refused' : 'unknown'),
    reload,
    endsSession,
  })
  return { request, send, reload }
}

const reply = (status: string) => async () => ({ status })
const failure = (error: Error) => () => Promise.reject(error)

test.each([
  ['a success', 'confirmed', reply('SUCCESS')],
  ['a no in the reply', 'refused', reply('ERROR')],
  ['a refusal', 'refused', failure(new RefusedError({ errType: 'LIMIT' }))],
  ['a reply that says neither', 'unknown', reply('PENDING')],
  ['no answer', 'unknown', failure(new NoAnswerError('timeout'))],
  ['a refusal by a failing server', 'unknown', failure(new RefusedError({ Error: { code: 'SERVER_ERROR' } }, 500))],
])('%s is %s', async (_, kind, answer) => {
  const { request, send, reload } = create(answer)
  expect(await request.run()).toMatchObject({ kind })
  expect(send).toHaveBeenCalledTimes(1)
  expect(reload).toHaveBeenCalledTimes(kind === 'unknown' ? 1 : 0)
  expect(request.isRunning).toBe(false)
})

test('a second call is not sent while the first runs or reloads', async () => {
  const { request, send, reload } = create(reply('PENDING'))
  let duringReload: unknown
  reload.mockImplementationOnce(async () => (duringReload = await request.run()))
  expect(await Promise.all([request.run(), request.run()])).toEqual([
    { kind: 'unknown', isReloaded: true },
    { kind: 'ignored' },
  ])
  expect(duringReload).toEqual({ kind: 'ignored' })
  expect(send).toHaveBeenCalledTimes(1)
})

test.each([failure(new NoAnswerError('timeout')), async () => false])('a failed reload is reported', async (failed) => {
  const { request, reload } = create(reply('PENDING'))
  reload.mockImplementation(failed)
  expect(await request.run()).toEqual({ kind: 'unknown', isReloaded: false })
})

test.each([
  [false, 'ignored'],
  [true, 'confirmed'],
])('after a logout, with endsSession %s, a success is %s', async (endsSession, kind) => {
  const outcome = create(reply('SUCCESS'), endsSession).request.run()
  sessionState.clear()
  expect(await outcome).toMatchObject({ kind })
})
