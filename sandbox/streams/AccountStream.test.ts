/*
 * Checks the account websocket against a running sandbox: what is replayed after a reconnect, what
 * stops with the session, and what a forced logout sends first. The tests share one sandbox, so
 * pushes and sequence numbers of an account carry over from one test to the next.
 */
import { sandboxForTests } from '@sandbox/test/client'

let sandbox: Awaited<ReturnType<typeof sandboxForTests>>
beforeAll(async () => {
  sandbox = await sandboxForTests()
})
afterAll(() => sandbox.close())

/**
 * Waits for `OpenbetsCount`, the last frame that a successful login sends, so replayed pushes are
 * already in `stream.frames` on return. The second condition ends the wait when the login is
 * refused.
 */
async function follow(sessionToken: string, after?: number) {
  const stream = await sandbox.listen('/websocket')
  stream.send({ Login: { sessionToken, after } })
  await stream.next((frame) => frame.OpenbetsCount ?? frame.LoginReply?.status === 'NOT_LOGGED_IN')
  return stream
}

test('pushes missed while disconnected are replayed once, in order', async () => {
  const { sessionToken } = await sandbox.login('alex')
  const before = await follow(sessionToken)
  await sandbox.control('push', { username: 'alex', message: { DepositCompletionUpdate: { depositId: 1 } } })
  const { n } = await before.next((frame) => frame.DepositCompletionUpdate)
  before.close()
  // No stream is open for the account now, so these two can arrive only by replay.
  for (const depositId of [2, 3])
    await sandbox.control('push', { username: 'alex', message: { DepositCompletionUpdate: { depositId } } })

  const after = await follow(sessionToken, n)
  const missed = after.frames.filter((frame) => frame.DepositCompletionUpdate)
  expect(missed.map((frame) => [frame.n, frame.DepositCompletionUpdate.depositId])).toEqual([
    [n + 1, 2],
    [n + 2, 3],
  ])
  after.close()

  // An unknown sequence number gets the current state instead.
  const later = await follow(sessionToken, 5)
  // A push carries `n` as its first key, so the last key names its kind.
  expect(later.frames.map((frame) => Object.keys(frame).at(-1))).toEqual([
    'LoginReply',
    'AccountBalanceUpdate',
    'OpenbetsCount',
  ])
  later.close()
})

test('nothing reaches a stream whose session has ended, nor another account', async () => {
  const { sessionToken } = await sandbox.login('alex')
  const stream = await follow(sessionToken)
  await sandbox.control('push', { username: 'sam', message: { BetUpdate: { betId: 1 } } })
  await sandbox.form('logout', { sessionToken })
  await sandbox.control('push', { username: 'alex', message: { BetUpdate: { betId: 2 } } })
  // Frames arrive in order, so a `BetUpdate` sent by mistake would be here before the `Pong`. That
  // makes its absence testable without a delay.
  stream.send({ Ping: {} })
  await stream.next((frame) => frame.Pong)
  expect(stream.frames.some((frame) => frame.BetUpdate)).toBe(false)
  expect((await follow(sessionToken)).frames).toEqual([{ LoginReply: { status: 'NOT_LOGGED_IN' } }])
})

test('a forced logout is pushed before the session ends', async () => {
  const { sessionToken } = await sandbox.login('jo')
  const stream = await follow(sessionToken)
  await sandbox.control('session', { username: 'jo', action: 'logoff' })
  // The stream drops pushes of a session that is no longer live, so this frame arrives only if it
  // is sent first.
  await stream.next((frame) => frame.LogoffAccountEvent)
  expect(await sandbox.form('getBalance', { sessionToken })).toHaveProperty('Error.code', 'NOT_LOGGED_IN')
})
