/*
 * Runs a request that must not be carried out twice and checks how its outcome is settled. The
 * reply or error gives a first verdict; where that leaves doubt, `holds` looks up whether the
 * state has the change. The tests vary the answer, the looked-up state and the two options, and
 * expect a confirmed, refused, unknown or ignored outcome. Fake timers drive the waits between
 * lookups.
 */
import { NoAnswerError, RefusedError } from '@/core/errors'
import { setCustomer } from '@/core/test/setCustomer'
import { logInCustomer } from '@/test/customer'
import { CriticalRequest, NOT_CARRIED_OUT, NOT_SENT } from './CriticalRequest'

jest.mock('@/platform/devWarn')

logInCustomer({ token: 'token' })
beforeEach(() => jest.useFakeTimers())

interface Reply {
  status: string
}

/**
 * Builds a request around mocks, so that a test can count sends and lookups. Unless a test changes
 * `holds`, the state lacks the change.
 */
function create(answer: () => Promise<Reply>, options: { endsSession?: boolean; recognisesCopies?: boolean } = {}) {
  const send = jest.fn(answer)
  const holds = jest.fn(async (): Promise<boolean | 'unknown' | undefined> => false)
  const request = new CriticalRequest<[], Reply>({
    send,
    verdict: ({ status }) => (status === 'SUCCESS' ? 'confirmed' : status === 'ERROR' ? 'refused' : 'unknown'),
    holds,
    ...options,
  })
  return { request, send, holds }
}

/** Runs the request and its lookups to their end. */
async function outcomeOf(request: ReturnType<typeof create>['request']) {
  // The run is started but not awaited yet: its waits end only once the fake timers are advanced.
  const outcome = request.run()
  await jest.runAllTimersAsync()
  return outcome
}

/**
 * These helpers return functions, so a rejection is created only when the request is sent and is
 * never left unhandled.
 */
const reply = (status: string) => async () => ({ status })
const failure = (error: Error) => () => Promise.reject(error)
const noAnswer = failure(new NoAnswerError('timeout'))

const refusal = failure(new RefusedError({ errType: 'LIMIT' }))

test.each([
  ['a success', { kind: 'confirmed', reply: { status: 'SUCCESS' } }, reply('SUCCESS'), {}],
  ['a refusal by a server that recognises copies', { kind: 'refused' }, refusal, { recognisesCopies: true }],
  ['a request that was not sent', { kind: 'refused' }, failure(new RefusedError({ Error: { code: NOT_SENT } })), {}],
])('%s needs no lookup', async (_, outcome, answer, options) => {
  const { request, send, holds } = create(answer, options)
  // No timers are advanced here, so these outcomes must come without any wait.
  expect(await request.run()).toMatchObject(outcome)
  expect([send.mock.calls.length, holds.mock.calls.length, request.isRunning]).toEqual([1, 0, false])
})

/**
 * This code comes from the request itself, not from the server: it reports that a lookup has found
 * no change.
 */
const notCarriedOut = { kind: 'refused', refusal: { code: NOT_CARRIED_OUT } }

// The last column is the outcome when the change is absent. An answer, even an error page, means
// that absence can be taken as final; without one, or after a gateway's timeout, it proves
// nothing.
describe.each([
  ['a reply that says neither', reply('PENDING'), notCarriedOut],
  ['a reply that fails its check', failure(new NoAnswerError('unreadable', 200)), notCarriedOut],
  ['an error page', failure(new NoAnswerError('HTTP 502', 502)), notCarriedOut],
  ['a refusal by a failing server', failure(new RefusedError({ Error: { code: 'SERVER_ERROR' } }, 500)), notCarriedOut],
  // The request may still arrive.
  ['no answer', noAnswer, { kind: 'unknown' }],
  ["a gateway's timeout", failure(new NoAnswerError('HTTP 504', 504)), { kind: 'unknown' }],
])('after %s', (_, answer, ifAbsent) => {
  test.each([
    ['has the change', true, { kind: 'confirmed' }],
    ['lacks the change', false, ifAbsent],
    ['cannot tell', 'unknown' as const, { kind: 'unknown' }],
    ['cannot be read', undefined, { kind: 'unknown' }],
  ])('the state %s', async (_case, state, outcome) => {
    const { request, send, holds } = create(answer)
    // The connection that lost the answer takes a moment to come back.
    holds.mockRejectedValueOnce(new Error('offline')).mockResolvedValue(state)
    expect(await outcomeOf(request)).toMatchObject(outcome)
    // However unclear the answer, only the lookup is repeated, never the sending.
    expect(send).toHaveBeenCalledTimes(1)
  })
})

test('a refusal for a session that has ended is left to the login', async () => {
  const { request, send } = create(failure(new RefusedError({ Error: { code: 'NOT_LOGGED_IN' } })))
  // The session ends before the refusal is thrown, so the request finds another login state than
  // the one it started with.
  send.mockImplementation(async () => {
    setCustomer()
    throw new RefusedError({ Error: { code: 'NOT_LOGGED_IN' } })
  })
  expect(await request.run()).toEqual({ kind: 'ignored' })
})

// The first copy of the request may have been carried out.
describe.each([
  ['a refusal', refusal, { refusal: { errType: 'LIMIT' } }],
  ['a no in the reply', reply('ERROR'), { refusal: { body: { status: 'ERROR' } } }],
])('after %s', (_, answer, reason) => {
  // When the change is absent the server's own reason is kept, instead of the code for a request
  // not carried out.
  test.each([
    ['has the change', true, { kind: 'confirmed' }],
    ['lacks the change', false, { kind: 'refused', ...reason }],
    ['cannot tell', 'unknown' as const, { kind: 'unknown' }],
  ])('the state %s', async (_case, state, outcome) => {
    const { request, holds } = create(answer)
    holds.mockResolvedValue(state)
    expect(await request.run()).toMatchObject(outcome)
    // A readable state settles it at once, even if it is "unknown".
    expect(holds).toHaveBeenCalledTimes(1)
  })

  // The second reader never settles, so the request has to stop waiting by itself.
  test.each([
    ['cannot be read', () => Promise.reject(new Error('offline'))],
    ['takes too long to read', () => new Promise<never>(() => {})],
  ])('a state that %s leaves the refusal, after a few seconds', async (_case, read) => {
    const { request, holds } = create(answer)
    holds.mockImplementation(read)
    const outcome = request.run()
    // Only three seconds pass, which sets the limit for giving up on the lookup. Afterwards the
    // request must be free to run again.
    await jest.advanceTimersByTimeAsync(3000)
    expect([await outcome, request.isRunning]).toMatchObject([{ kind: 'refused', ...reason }, false])
  })
})

// Where copies are recognised, only such a refusal needs a lookup.
describe.each<[string, () => Promise<Reply>]>([
  ['a reason with a 5xx', failure(new RefusedError({ errType: 'UNKNOWN_ERROR' }, 500))],
  ['a no in a reply with a 5xx', async () => ({ status: 'ERROR', httpStatus: 500 })],
  ['a mere text', failure(new RefusedError({ error: 'Try later' }))],
])('after %s', (_, answer) => {
  // Unlike a plain refusal from such a server, these are not final by themselves, so an unreadable
  // state leaves the outcome unknown.
  test.each([
    ['has the change', true, 'confirmed'],
    ['lacks the change', false, 'refused'],
    ['cannot be read', undefined, 'unknown'],
  ])('the state %s', async (_case, state, kind) => {
    const { request, holds } = create(answer, { recognisesCopies: true })
    holds.mockResolvedValue(state)
    expect(await outcomeOf(request)).toMatchObject({ kind })
  })
})

// The same refusal needs no lookup when it comes at once. After a delay the state is asked, but it
// overrides the refusal only if it has the change.
test.each([
  ['has the change', true, { kind: 'confirmed' }],
  ['cannot tell', 'unknown' as const, { kind: 'refused', refusal: { errType: 'LIMIT' } }],
])('a refusal that comes late may be for a copy: the state %s', async (_, state, outcome) => {
  // The refusal arrives after 1.5 seconds of fake time, which outcomeOf runs through.
  const late = () => new Promise<void>((resolve) => setTimeout(resolve, 1500)).then(refusal)
  const { request, holds } = create(late, { recognisesCopies: true })
  holds.mockResolvedValue(state)
  expect(await outcomeOf(request)).toMatchObject(outcome)
})

// Two lookups find nothing and the third finds the change, so after no answer a first absence must
// not end the search.
test('a request that arrives late is found', async () => {
  const { request, holds } = create(noAnswer)
  holds.mockResolvedValueOnce(false).mockResolvedValueOnce(false).mockResolvedValue(true)
  expect(await outcomeOf(request)).toEqual({ kind: 'confirmed' })
})

test('a second call is not sent while the first runs or is looked up', async () => {
  const { request, send, holds } = create(reply('PENDING'))
  let duringLookup: unknown
  // Calls run again from inside the lookup, when the reply is already in but the outcome is still
  // open.
  holds.mockImplementationOnce(async () => {
    duringLookup = await request.run()
    return true
  })
  // Both calls start in the same tick: the first takes the slot, and the second gets its answer
  // without being sent.
  expect(await Promise.all([request.run(), request.run()])).toEqual([{ kind: 'confirmed' }, { kind: 'ignored' }])
  expect(duringLookup).toEqual({ kind: 'ignored' })
  expect(send).toHaveBeenCalledTimes(1)
})

test('only the customer who has sent it waits for its outcome, also after a new login', async () => {
  const { request, send } = create(reply('SUCCESS'))
  // Only the first send hangs for good; later ones succeed.
  send.mockReturnValueOnce(new Promise(() => {}))
  void request.run()
  setCustomer({ accountId: 8 })
  // The array is evaluated in order, so isRunning is read before the second customer's own run
  // starts.
  expect([request.isRunning, await request.run()]).toMatchObject([false, { kind: 'confirmed' }])
  // Back to the customer who sent the first request, which still counts as running because it has
  // never settled.
  setCustomer({ accountId: 7 })
  expect([request.isRunning, await request.run()]).toEqual([true, { kind: 'ignored' }])
})

// With endsSession the logout is an expected effect of the request, so its success still counts;
// otherwise the result belongs to a session that is gone.
test.each([
  [false, 'ignored'],
  [true, 'confirmed'],
])('after a logout, with endsSession %s, a success is %s', async (endsSession, kind) => {
  const outcome = create(reply('SUCCESS'), { endsSession }).request.run()
  // Logs out in the same tick, before the reply can be processed.
  setCustomer()
  expect(await outcome).toMatchObject({ kind })
})
