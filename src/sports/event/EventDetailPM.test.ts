/*
 * Runs the event page's model against a fake backend, where replies holds the server's answer and
 * the stream records what was subscribed. Tests share one core and stream, so most open an event
 * id of their own and look only at subscriptions for that id.
 */
import { onLongAbsence } from '@/base/lifecycle'
import { openSportsStream, match, settle, startCore, type Replies } from '@/core/test/fakeBackend'
import { EventDetailPM } from './EventDetailPM'

const replies: Replies = {}
let stream: ReturnType<typeof openSportsStream>
let pm: EventDetailPM

beforeAll(async () => {
  await startCore(replies)
  stream = openSportsStream()
})

/** The subscriptions sent for an event. */
const subscriptionsOf = (eventId: number) =>
  stream.sent.flatMap((frame) => (frame as unknown[]).slice(1)).filter((entry) => (entry as number[])[0] === eventId)

const known = (id: number) => ({ events: [match({ id })] })

/**
 * The reply is set before fetch, which starts the request at once.
 */
function open(id: number, reply: unknown = known(id)): EventDetailPM {
  replies.events = reply
  pm = new EventDetailPM({ params: { eventId: id } })
  pm.fetch()
  return pm
}

afterEach(() => pm.dispose())

test('an unknown event is fetched, then fully subscribed', async () => {
  open(71)
  // Read before settling, so this is the state while the request is still under way.
  expect([pm.event, pm.lookup.isLoading]).toEqual([undefined, true])
  await settle()
  expect([pm.event?.id, pm.lookup.isLoading]).toEqual(['71', false])
  // One entry only: fetch had no event to follow yet, so the subscription comes from the answer
  // alone.
  expect(subscriptionsOf(71)).toEqual([[71, 4]])
})

test('an event known from a list shows at once', () => {
  // Relies on the first test having left its loaded event in pm. The new model is never fetched,
  // so its event can only come from the params.
  const event = pm.event!
  pm = new EventDetailPM({ params: { event } })
  expect(pm.event).toBe(event)
})

test('a reply after the page was left subscribes to nothing', async () => {
  open(72)
  // Leaves while the request is pending, so the answer arrives after the cancel.
  pm.dispose()
  await settle()
  expect([pm.event, subscriptionsOf(72)]).toEqual([undefined, []])
})

test('a failure is shown, and a retry recovers', async () => {
  jest.spyOn(console, 'warn').mockImplementation()
  open(73, () => Promise.reject(new TypeError('no network')))
  await settle()
  expect([pm.lookup.hasFailed, pm.lookup.isLoading]).toEqual([true, false])
  // The reply changes between the two attempts, and the reload must clear the failure as well as
  // bring the event.
  replies.events = known(73)
  await pm.lookup.reload()
  expect([pm.lookup.hasFailed, pm.event?.id]).toEqual([false, '73'])
})

test('an event that the server does not have ends the loading state', async () => {
  open(74, { events: [] })
  await settle()
  // A missing event is an answer and not a failure, so both flags are false.
  expect([pm.event, pm.lookup.isLoading, pm.lookup.hasFailed]).toEqual([undefined, false, false])
})

test('the event is refetched once on each return from the background', async () => {
  const leave = open(75).mount()
  await settle()
  const load = jest.spyOn(globalThis, 'fetch')
  // Requests made while opening the page must not count.
  load.mockClear()
  void onLongAbsence.run()
  await settle()
  expect(load).toHaveBeenCalledTimes(1)
  leave()
})
