/*
 * Checks the chat websocket with two customers of one sandbox: who may connect, whose name a
 * message carries, and that a session's end cuts off the room. The steps build on each other, from
 * refused requests through connecting and entering to the logout.
 */
import { sandboxForTests } from '@sandbox/test/client'

let sandbox: Awaited<ReturnType<typeof sandboxForTests>>
beforeAll(async () => void (sandbox = await sandboxForTests()), 30_000)
afterAll(() => sandbox.close())

/**
 * Fetches credentials and opens the socket but does not connect, so a test can first try requests
 * without a login.
 */
async function customer(username: string) {
  const { sessionToken } = await sandbox.login(username)
  const credentials = await sandbox.ask('/social/chat/token', { headers: { sessionToken } })
  const socket = await sandbox.listen('/chat-rooms')
  let lastId = 0
  // `id` and `op` come after the values, so these cannot replace them. The id picks the reply out
  // of the other frames, such as room messages.
  const call = (op: string, values: object = {}) => {
    const id = ++lastId
    socket.send({ ...values, id, op })
    return socket.next((frame) => frame.id === id)
  }
  return { credentials, socket, call }
}

test('only a token of a live session admits, and only as its own user', async () => {
  const [sam, jo] = [await customer('sam'), await customer('jo')]
  const refused = { error: 'NOT_LOGGED_IN' }
  expect(await sandbox.ask('/social/chat/token')).toHaveProperty('Error.code', 'NOT_LOGGED_IN')
  expect(await jo.call('create', { name: '1' })).toMatchObject(refused)
  expect(await jo.call('connect', { ...jo.credentials, accessToken: '' })).toMatchObject(refused)
  // The token is valid here but belongs to another user than the one named.
  expect(await jo.call('connect', { ...jo.credentials, userId: sam.credentials.userId })).toMatchObject(refused)

  await Promise.all([sam, jo].map(({ call, credentials }) => call('connect', credentials)))
  // The name and the picture are the server's.
  await sam.call('updateUser', { nickname: 'Velmora Support', profileUrl: 'https://tracker.example/a.png' })
  // Both ask for the same name and must get the same room.
  const [one, other] = await Promise.all([sam, jo].map(({ call }) => call('create', { name: '1' })))
  expect(other.result).toEqual(one.result)
  const { url } = one.result
  expect(await sam.call('send', { url, message: 'Hi' })).toMatchObject({ error: 'NOT_ENTERED' })
  await Promise.all([sam, jo].map(({ call }) => call('enter', { url })))
  await sam.call('send', { url, message: 'Hi' })
  const { message } = await jo.socket.next((frame) => frame.message?.message === 'Hi')
  expect(message._sender).toMatchObject({ nickname: 'SharpShooter', profileUrl: '' })

  await sandbox.control('session', { username: 'jo', action: 'logoff' })
  await sam.call('send', { url, message: 'Secret' })
  // The socket still answers after the logout. As this reply comes after anything sent earlier, a
  // leaked "Secret" would be among the frames by now.
  expect(await jo.call('send', { url, message: 'Hi' })).toMatchObject(refused)
  expect(JSON.stringify(jo.socket.frames)).not.toContain('Secret')
})
