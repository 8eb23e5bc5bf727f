/*
 * Runs the tree store against a fake backend, from the first load through later reloads and stream
 * counts. The cases share one tree and one `replies` object and depend on their order: each
 * changes `replies` before it causes a request, and nodes and cached events from earlier cases are
 * still there in later ones. Most expectations compare node identity or derived values, such as
 * sums and paths, with what the reply contained.
 */
import { autorun } from 'mobx'
import { core } from '@/core'
import {
  match,
  openSportsStream,
  settle,
  soccer,
  startCore,
  type FakeSocket,
  type Replies,
} from '@/core/test/fakeBackend'

const replies: Replies = {}
const { tree, getEvents, isRacingSport } = core.sports
let stream: FakeSocket

beforeAll(async () => {
  // Importing `core` loads nothing: the list stays empty until the start has run.
  expect(tree.Sports).toEqual([])
  await startCore(replies)
  stream = openSportsStream()
})

test('sums up its competitions, and finds nodes by number, string and code', () => {
  // A sum over both sports: soccer has 1 event in play, so the other 2 are basketball's.
  expect(tree.numEventsInplayDisplayed).toBe(3)
  expect(tree.getSportByCode('soccer')?.numEventsInplay).toBe(1)
  // The number and the string must lead to the same object, since the map turns both into a string
  // key.
  expect(tree.competitions.get(10001)).toBe(tree.getNodeById('10001'))
  expect(tree.highlights.map(({ name }) => name)).toEqual(['NBA', 'Évents Cup'])
  expect(tree.getSportByCode('SOCCER')?.keyMarkets[1]).toMatchObject({ isOU: true, sport: 'SOCCER' })
  expect([tree.getNodeName(10002), tree.getNodeName(5, 'none'), tree.getNodeName('')]).toEqual(['NBA', 'none', ''])
  expect([isRacingSport('soccer'), isRacingSport('')]).toEqual([false, false])
})

test('web paths', async () => {
  replies.events = { events: [match()] }
  // `getEventUrl` looks only in `nodeCache`, so event 7 has to be fetched before its path can be
  // asked for.
  await getEvents({})
  expect([tree.getSportUrl('SOCCER'), tree.getNodeUrl(1001), tree.getNodeUrl(10001), tree.getEventUrl(7)]).toEqual([
    '/sports/soccer',
    '/sports/soccer/england/1001',
    // A segment starting with "event" would be mistaken for an event link.
    '/sports/soccer/england/-events-cup/10001',
    '/sports/soccer/england/-events-cup/lions-v-bears/7',
  ])
  // Unknown ids give an empty string instead of throwing, also where `getNodeUrl` falls through to
  // the events.
  expect([tree.getNodeUrl(99), tree.getEventUrl('x'), tree.getSportUrl('')]).toEqual(['', '', ''])
  expect(core.sports.nodeCache.getEvent(7)).toMatchObject({
    path: '1:1001:10001:7',
    sport: 'SOCCER',
    countryCode: 'GB',
  })
})

test('counts from the stream and a new tree keep the nodes', async () => {
  const inplay: number[] = []
  const stop = autorun(() => inplay.push(tree.numEventsInplayDisplayed))
  // Groups of four: 10001 gets 4 in play, 5 displayed and 1 outright, and 10002 gets 0, 3 and 0.
  // No competition has the id 99, so that group is skipped.
  stream.frame('t', 10001, 4, 5, 1, 10002, 0, 3, 0, 99, 1, 1, 1)
  await settle()
  // The total goes from 1 + 2 to 4 + 0 in one step. An intermediate value here would mean that the
  // counts are no longer applied in a single action.
  expect(inplay).toEqual([3, 4])
  expect(tree.inplaySports.map(({ code }) => code)).toEqual(['SOCCER'])

  const nba = tree.getNodeById(10002)
  replies.tree = { ...soccer, sports: soccer.sports.toReversed(), highlightedEvents: [{ id: 7, weighting: 3 }] }
  stream.frame('T')
  await settle()
  expect(tree.Sports.map(({ code }) => code)).toEqual(['BASKETBALL', 'SOCCER'])
  // A reload must update the node in place, because other objects hold references to it.
  expect(tree.getNodeById(10002)).toBe(nba)
  expect(tree.highlightedEvents).toEqual([core.sports.nodeCache.getEvent(7)])
  stop()
})

test('a part without a name has that of the part above it', async () => {
  const league = { id: 10009, count: [0, 1, 0] }
  const categories = [{ id: 1009, competitions: [league] }]
  replies.tree = { ...soccer, sports: [...soccer.sports, { id: 9, code: 'GOLF', categories }] }
  await tree.update()
  // The name passes down two levels: the category takes the sport's, and the competition takes the
  // category's.
  expect([9, 1009, 10009].map((id) => tree.getNodeName(id))).toEqual(Array(3).fill('sport.name.golf'))
  // The failure case below counts two sports, so golf has to leave the list again.
  replies.tree = soccer
  await tree.update()
})

test('a failed or malformed tree leaves the old one', async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => undefined)
  // The list has an entry, but one without an id. It must not pass for a valid tree with no
  // sports.
  const nameless = { ...soccer, sports: [{ code: 'SOCCER' }] }
  for (const reply of [undefined, { sports: 'none' }, 'text', nameless]) {
    replies.tree = reply
    await tree.update()
  }
  expect(tree.Sports).toHaveLength(2)

  // Between two seasons, or where only the casino is open.
  replies.tree = { ...soccer, sports: [] }
  // Unlike the replies above, this list is empty as sent, so it replaces the old tree.
  await tree.update()
  expect(tree.Sports).toEqual([])
})
