/*
 * Follows one account connection through login, token renewal, disconnects, account changes and
 * logout. The cases build on each other: the socket, the customer and the last sequence number
 * carry over, while the list of pushes is emptied before each. A case changes the customer or
 * plays the server's messages, then compares what was sent and what reached `onMessage`.
 */
import { core } from '@/core'
import { FakeSocket, settle, startCore } from '@/core/test/fakeBackend'
import { setCustomer } from '@/core/test/setCustomer'

const path = '/websocket'
const { accountWS } = core
const pushes: unknown[] = []
let socket: FakeSocket

/**
 * Empties the list, so each call returns what was sent since the previous one. Pings are left out,
 * as they would upset the exact comparisons.
 */
const sent = () => socket.sent.splice(0).filter((message) => !('Ping' in (message as object)))

async function logIn(token: string, accountId: string): Promise<void> {
  // An empty token stands for no customer, which makes this the logout as well.
  setCustomer(token ? { token, accountId } : undefined)
  await settle()
}

async function connect(): Promise<void> {
  // Time has to pass before there is a new socket to pick up, and the test then opens it by hand.
  await settle(2000)
  socket = FakeSocket.latest(path)
  socket.onopen?.()
}

beforeAll(async () => {
  await startCore()
  accountWS.onMessage = (message) => pushes.push(message)
})

beforeEach(() => {
  pushes.length = 0
})

test('opens for a session, logs in first, and forwards pushes in order without their sequence number', async () => {
  // Importing and starting `core` opens no connection as long as there is no session.
  expect(FakeSocket.all.some(({ url }) => url.endsWith(path))).toBe(false)
  accountWS.send({ Wanted: 1 })
  accountWS.send({ Wanted: 2 })
  await logIn('token-1', '55')
  await connect()
  expect(sent()).toEqual([{ Login: { sessionToken: 'token-1' } }])
  socket.message({ LoginReply: { status: 'OK' } })
  // Both messages were sent before the login. They are held until it is accepted, and the later
  // one has replaced the earlier one of the same kind.
  expect(sent()).toEqual([{ Wanted: 2 }])
  socket.message({ n: 41, AccountBalanceUpdate: { balance: 5 } })
  // An answer to a ping has no number and must not show up among the pushes.
  socket.message({ Pong: {} })
  socket.message({ n: 42, OpenbetsCount: { total: 1 } })
  expect(pushes).toEqual([{ AccountBalanceUpdate: { balance: 5 } }, { OpenbetsCount: { total: 1 } }])
})

test('a renewed token is sent on the same connection, and a push that crossed it counts once', async () => {
  await logIn('token-2', '55')
  // `after` is the number of the last push received, so the server can tell what is missing.
  expect(sent()).toEqual([{ Login: { sessionToken: 'token-2', after: 42 } }])
  // Arrives between the new login and its reply. The account is the same, so it counts at once,
  // and its repetition after the reply is dropped.
  socket.message({ n: 43, AccountBalanceUpdate: { balance: 6 } })
  socket.message({ LoginReply: { status: 'OK' } })
  socket.message({ n: 43, AccountBalanceUpdate: { balance: 6 } })
  // The current state, resent after a login, carries the last push's number.
  socket.message({ n: 43, OpenbetsCount: { total: 2 } })
  expect(pushes).toEqual([{ AccountBalanceUpdate: { balance: 6 } }, { OpenbetsCount: { total: 2 } }])
})

test('after a disconnect it requests the missed pushes, even from a server whose numbering restarted', async () => {
  socket.break()
  accountWS.send({ Wanted: 3 })
  await connect()
  expect(sent()).toEqual([{ Login: { sessionToken: 'token-2', after: 43 } }])
  socket.message({ LoginReply: { status: 'OK' } })
  expect(sent()).toEqual([{ Wanted: 3 }])
  // The number 1 is far below 43, but on a new connection it must not be taken for a repetition.
  socket.message({ n: 1, AccountBalanceUpdate: { balance: 7 } })
  expect(pushes).toHaveLength(1)
})

test("the previous account's pushes are never attributed to the next", async () => {
  await logIn('token-3', '66')
  // No `after` here: the last number belongs to the other account's pushes.
  expect(sent()).toEqual([{ Login: { sessionToken: 'token-3' } }])
  // Before the reply the server may still be sending for account 55, so this push is dropped.
  socket.message({ n: 2, AccountBalanceUpdate: { balance: 7 } })
  socket.message({ LoginReply: { status: 'OK' } })
  socket.message({ n: 9, AccountBalanceUpdate: { balance: 100 } })
  expect(pushes).toEqual([{ AccountBalanceUpdate: { balance: 100 } }])
})

test('a push of the account between two logins reaches neither', async () => {
  await logIn('token-of-77', '77')
  await logIn('token-of-66', '66')
  expect(sent()).toEqual([{ Login: { sessionToken: 'token-of-77' } }, { Login: { sessionToken: 'token-of-66' } }])
  // This reply answers the login of 77, while 66 is already the customer. The push that follows is
  // therefore for 77 and is dropped, and the second reply is the one that counts.
  socket.message({ LoginReply: { status: 'OK' } })
  socket.message({ n: 5, AccountBalanceUpdate: { balance: 7 } })
  socket.message({ LoginReply: { status: 'OK' } })
  expect(pushes).toEqual([])
})

test('a refused token waits for another', async () => {
  // The refusal ends the logged-in state, so the message below is held until another token has
  // been accepted.
  socket.message({ LoginReply: { status: 'NOT_LOGGED_IN' } })
  accountWS.send({ Wanted: 4 })
  expect(sent()).toEqual([])
  await logIn('token-4', '66')
  socket.message({ LoginReply: { status: 'OK' } })
  expect(sent()).toEqual([{ Login: { sessionToken: 'token-4' } }, { Wanted: 4 }])
})

test('stays open for jackpots after logout, and resubscribes to them after a disconnect', async () => {
  const request = (unsubscribe: boolean) => ({
    CasinoJackpotSubscriptionRequest: { brandCode: 'V', currency: 'USD', unsubscribe },
  })
  accountWS.send(request(false))
  await logIn('', '')
  // The jackpot request goes out at once, and the logout is a message on the open connection
  // instead of its end.
  expect(sent()).toEqual([request(false), { Logout: {} }])
  // With no customer left, an account push is dropped, as the comparison further down shows.
  socket.message({ n: 10, AccountBalanceUpdate: { balance: 1 } })
  socket.break()
  await connect()
  // The subscription alone is reason enough to reconnect. It is sent again without a login before
  // it.
  expect(sent()).toEqual([request(false)])
  socket.message({ Response: { JackpotsFeed: {} } })
  expect(pushes).toEqual([{ Response: { JackpotsFeed: {} } }])
  accountWS.send(request(true))
  expect(sent()).toEqual([request(true)])
  // With neither a customer nor a subscription left, nothing needs the connection any more.
  expect(socket.isClosed).toBe(true)
})
