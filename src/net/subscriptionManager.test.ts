/*
 * Drives `subscriptionManager` through the shared event bus and checks the JSON messages it emits,
 * along with the ids its topics still hold. The manager and bus outlive a single test, so the
 * state is cleared before each one and messages are gathered afresh in `sent`.
 */
import { SocketMessages } from './eventNames'
import { subscriptionManager } from './subscriptionManager'
import { WebSocketEventEmitter } from './WebSocketEventEmitter'

const bus = WebSocketEventEmitter.getInstance()
const { topics } = subscriptionManager
let sent: unknown[] = []

beforeAll(() => subscriptionManager.start())

beforeEach(() => {
  subscriptionManager.clear()
  subscriptionManager.reset()
  // Emptied after the clean-up, so that a message from it can't count. The collector looks up
  // `sent` when it runs, so assigning a new array is enough.
  sent = []
  bus.subscribe.fill((payload) => void sent.push(JSON.parse(payload)))
})

test('an event view adds its event once, and counts its subscribers', () => {
  bus.add('eventView', undefined, [101])
  // The text '101' is the same id as the number before, so no second message appears.
  bus.add('eventView', undefined, '101')
  expect(sent).toEqual([
    {
      snapshotResponse: true,
      toAdd: [
        { name: 'eventSummaries', ids: '101' },
        { name: 'marketTypes', ids: '' },
        { name: 'schedule', ids: '*' },
      ],
    },
  ])
  // The removal is emitted although one of two subscribers remains, which is why the id is still
  // held below.
  bus.remove('eventView', undefined, '101')
  expect(sent[1]).toMatchObject({ toRemove: [{ ids: '101' }, {}, {}] })
  expect(topics.EventSummary.get()).toEqual({ name: 'eventSummaries', ids: '101' })
})

test.each<[kind: string, values: unknown[], names: string[]]>([
  ['eventDetails', ['7'], ['eventDetails']],
  ['eventDetails', ['7', 'MONEY'], ['eventDetails', 'marketTypes']],
  ['events', ['1', '7'], ['eventSummaries', 'schedule']],
  ['eventSummaryAndSchedule', ['1', '7'], ['eventSummaries', 'schedule']],
  ['summaryOnly', ['1', '7'], ['eventSummaries', 'marketTypes']],
  ['markets', ['1', '7', 'MONEY'], ['eventSummaries', 'marketTypes', 'schedule']],
  ['schedule', ['1'], ['schedule']],
  ['cashout', [[55]], ['cashout']],
  ['anything else', ['1', '7'], ['eventSummaries', 'marketTypes', 'schedule']],
  // Nothing to request.
  ['markets', ['1', '7'], []],
  ['events', ['1', ''], []],
  ['schedule', [], []],
])('%s with %j emits %j', (kind, values, names) => {
  bus.add(kind, ...values)
  // With nothing to request there is no message, and `payload` is undefined.
  const [payload] = sent as { toAdd: { name: string }[] }[]
  expect((payload?.toAdd ?? []).map(({ name }) => name)).toEqual(names)
})

test('clearing removes one subscriber from every id', () => {
  bus.add('cashout', '55')
  bus.add('cashout', '55')
  // Drops the messages of the two adds.
  sent = []
  bus.clear()
  expect(sent).toEqual([
    {
      toRemove: [
        { name: 'cashout', ids: '55' },
        { name: 'eventDetails', ids: '' },
        { name: 'eventSummaries', ids: '' },
        { name: 'marketTypes', ids: '' },
        { name: 'schedule', ids: '' },
      ],
    },
  ])
  // Two subscribers less one leaves the id held.
  expect(topics.Cashout.size()).toBe(1)
})

test('a removal is emitted even for an id that is not held', () => {
  bus.remove('cashout', '55')
  expect(sent).toEqual([{ toRemove: [{ name: 'cashout', ids: '55' }] }])
})

test('a new connection gets all held ids, and nothing when there are none', () => {
  bus.emit(SocketMessages.LOGIN, null)
  expect(sent).toEqual([])
  bus.add('cashout', '55,56')
  bus.emit(SocketMessages.LOGIN, null)
  // Index 1, because the add itself sent the first message.
  expect(sent[1]).toEqual({ subscriptions: [{ name: 'cashout', ids: '55,56' }] })
})
