/*
 * Tests the notification and inbox presenters against a sandbox server, and the inbox order and
 * age texts on fixed values. One server serves all the tests. Before each of them the read flags
 * are reset and the customer logs in, and afterwards he logs out, so that a mark made by one test
 * does not change the next. Failures and delays are arranged by request name, ahead of the call
 * that they are meant for.
 */
import type { Sandbox } from '@sandbox/server'
import { appStore } from '@/base/appStore'
import { overrideFeatures } from '@/config/features'
import { inboxStore } from '@/session/account/inboxStore'
import { loginStore } from '@/session/login/loginStore'
import { holdAnswer, openServer, password, settled } from '@/session/test/server'
import { MessagesPM } from './MessagesPM'
import { NotificationsPM } from './NotificationsPM'
import { timeSince } from './timeSince'

jest.mock('@/platform/secureStorage')
jest.mock('@/platform/devWarn')

let sandbox: Sandbox
beforeAll(async () => void (sandbox = await openServer()))
afterAll(() => sandbox.close())

beforeEach(async () => {
  // Six messages, oldest first; the last two are unread.
  for (const [index, message] of sandbox.world.accounts.find('alex')!.messages.entries()) message.read = index < 4
  await loginStore.login('alex', password)
  await settled()
})
afterEach(() => loginStore.logout())

/**
 * Await this before the call under test, or that call could reach the server before the failure is
 * arranged.
 */
const failNext = (request: string) =>
  fetch(`http://localhost:${sandbox.port}/sandbox/next`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ request, status: 500 }),
  })

/**
 * True means unread, the reverse of the flag in the message. The default lets a list that is still
 * undefined through.
 */
const unread = (messages: readonly { read: boolean }[] = []) => messages.map(({ read }) => !read)

test('notifications are listed newest first, and marking one also updates the header’s count', async () => {
  const pm = new NotificationsPM()
  await pm.fetch()
  expect(unread(pm.messages.value)).toEqual([true, true, false, false, false, false])
  await pm.markMessageAsRead(pm.messages.value![0]!.id)
  expect(unread(pm.messages.value)).toEqual([false, true, false, false, false, false])
  // Two of the six were unread and one has been marked, which leaves 1.
  expect(inboxStore.unreadInboxMessagesCount).toBe(1)
})

test('a failed load keeps the list, and the next customer gets none of it', async () => {
  const pm = new NotificationsPM()
  await pm.fetch()
  await failNext('chatLoad')
  await pm.fetch()
  expect([pm.messages.value?.length, pm.messages.hasFailed]).toEqual([6, true])

  // The first customer's answer is held back until the second has logged in, so it arrives in the
  // wrong session. The undefined list below shows that it was dropped.
  const release = holdAnswer('chatLoad')
  void pm.fetch()
  loginStore.logout()
  await loginStore.login('empty', password)
  await release()
  expect([pm.messages.value, inboxStore.unreadInboxMessagesCount]).toEqual([undefined, 0])
})

test('an inbox message whose mark failed stays unread and is marked again on closing', async () => {
  const pm = new MessagesPM()
  await pm.fetch()
  const { id } = pm.messages[0]!
  await failNext('markMessagesAsRead')
  // Not awaited yet, because markedMessageId holds the id only while the request runs.
  const opening = pm.toggleMessage(pm.messages[0]!)
  expect(pm.markedMessageId).toBe(id)
  await opening
  expect([[...pm.openMessages], pm.markedMessageId, pm.messages[0]!.read]).toEqual([[id], undefined, false])
  await pm.toggleMessage(pm.messages[0]!)
  expect([[...pm.openMessages], pm.messages[0]!.read]).toEqual([[], true])
})

test.each([
  [false, [1, 2]],
  [true, [2, 1]],
])('with orderDescending %s the inbox order is %j', (orderDescending, order) => {
  appStore.features = overrideFeatures({ messages: { orderDescending } })
  // Each id is also the time stamp, so descending order gives [2, 1].
  const chatMessageHistory = [1, 2].map((id) => ({ id, message: '', read: true, timeStamp: id }))
  inboxStore.inbox.set({ chatMessageHistory, unreadMessagesCount: 0 })
  expect(new MessagesPM().messages.map(({ id }) => id)).toEqual(order)
})

test.each([
  [-5, '0 mins ago'],
  [59.7, '60 mins ago'],
  [60, '1 hours ago'],
  [26 * 60, '1 days ago'],
  [36 * 60, '2 days ago'],
])('a notification sent %d minutes ago reads "%s"', (minutes, text) => {
  // A fixed time keeps the server's clock out of the results. 59.7 minutes is under an hour, so it
  // is rounded as minutes, to 60; 36 hours is 1.5 days and rounds to 2; a time stamp 5 minutes
  // ahead counts as 0.
  const now = Date.UTC(2026, 5, 1)
  expect(timeSince(String(now - minutes * 60_000), now)).toBe(text)
})
