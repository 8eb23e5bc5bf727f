import { appStore } from '@/base/appStore'
import { openSportsStream, match, settle, startCore, type Replies } from '@/core/test/fakeOperator'
import { EventDetailPM } from './EventDetailPM'

const replies: Replies = {}
let stream: ReturnType<typeof openSportsStream>
let pm: EventDetailPM

beforeAll(async () => {
  await startCore(replies)
  stream = openSportsStream()
})

/** Asks for all markets of an event. */
const subscriptionsOf = (eventId: number) =>
  stream.sent.flatMap((frame) => (frame as unknown[]).slice(1)).filter((entry) => (entry as number[])[0] === eventId)

const known = (id: number) => ({ events: [match({ id })] })

function open(id: number, reply: unknown = known(id)): EventDetailPM {
  replies.events = reply
  pm = new EventDetailPM({ params: { eventId: id } })
  pm.fetch()
  return pm
}

afterEach(() => pm.dispose())

test('an event that nobody knows is asked for, then all of it is live', async () => {
  open(71)
  expect([pm.event, pm.isLoading]).toEqual([undefined, true])
  await settle()
  expect([pm.event?.id, pm.isLoading]).toEqual(['71', false])
  expect(subscriptionsOf(71)).toEqual([[71, 4]])
})

test('one that a list knows is there at once', () => {
  const event = pm.event!
  pm = new EventDetailPM({ params: { event } })
  expect(pm.event).toBe(event)
})

test('an answer that comes after the page was left subscribes nothing', async () => {
  open(72)
  pm.dispose()
  await settle()
  expect([pm.event, subscriptionsOf(72)]).toEqual([undefined, []])
})

test('a failure is told, and the next try mends it', async () => {
  jest.spyOn(console, 'warn').mockImplementation()
  open(73, () => Promise.reject(new TypeError('no network')))
  await settle()
  expect([pm.hasFailed, pm.isLoading]).toEqual([true, false])
  replies.events = known(73)
  await pm.load()
  expect([pm.hasFailed, pm.event?.id]).toEqual([false, '73'])
})

test('an event that the operator does not have ends the wait', async () => {
  open(74, { events: [] })
  await settle()
  expect([pm.event, pm.isLoading, pm.hasFailed]).toEqual([undefined, false, false])
})

test('the event is asked for again once for each return from the background', async () => {
  open(75)
  await settle()
  const load = jest.spyOn(globalThis, 'fetch')
  load.mockClear()
  for (const state of ['inactive', 'active', 'background', 'inactive', 'active']) appStore.setAppState(state)
  await settle()
  expect(load).toHaveBeenCalledTimes(1)
})
