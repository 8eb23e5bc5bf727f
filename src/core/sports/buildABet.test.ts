/*
 * Runs the shared same-game builder against a fake backend, first its asynchronous start, then the
 * prices and limits of its legs. Both tests use one builder and one cache: the first starts the
 * core, loads the event and leaves building on, and the second needs that event and its loaded
 * terms.
 */
import { core, type SelectionNode } from '@/core'
import { match, matchResult, settle, startCore, type Replies } from '@/core/test/fakeBackend'

const { buildABet, getEvents, nodeCache } = core.sports
const eligible = { buildABetEligible: true }
const total = {
  id: 30,
  name: 'Total',
  type: 'SOCCER:FT:OU',
  selections: [{ id: 301, name: 'Over', type: 'Over', price: 2_000_000 }],
}
const chance = {
  ...total,
  id: 40,
  type: 'SOCCER:FT:DC',
  selections: [{ id: 401, name: 'A or X', type: 'AX', price: 1_300_000 }],
}
const terms = { available: true, maxLegs: 2, discount: 0.5, groups: [['SOCCER:FT:AXB', 'SOCCER:FT:DC']] }
const replies: Replies = {
  events: {
    events: [match({ markets: [matchResult(), total, chance].map((market) => ({ ...market, ...eligible })) })],
  },
  'sgp/7': () => new Promise((answer) => setTimeout(() => answer(terms), 50)),
}

const prices: number[] = []
const owner = { selections: [] as SelectionNode[], onPriceChange: (price: number) => void prices.push(price) }
/**
 * Replaces the list on a plain object, which notifies nobody. The builder's getters still see the
 * new legs, because MobX recomputes a computed value that is read outside a reaction.
 */
const take = (...ids: number[]) => (owner.selections = ids.map((id) => nodeCache.getSelection(id)!))

test('a builder that was stopped while starting does not start', async () => {
  await startCore(replies)
  const [event] = await getEvents({})
  // Without an event there are no terms to load, so the start ends with false.
  expect(await buildABet.start()).toBe(false)
  buildABet.event = event
  const started = buildABet.start()
  // Setting building raises the counter that the pending start remembered. The terms still arrive
  // after 50 ms and make the builder available, but that start returns false.
  buildABet.building = false
  await settle(100)
  expect([await started, buildABet.building, buildABet.isAvailable]).toEqual([false, false, true])
  expect([await buildABet.start(), buildABet.building]).toEqual([true, true])
})

test('legs have one combined price, and none when they exclude each other', () => {
  buildABet.setParentStore(owner)
  expect([buildABet.isValidLine(201), buildABet.isValidLine(999)]).toEqual([true, false])
  // A single leg gives 0, 201 with 401 gives 0 because their market types share a group, and the
  // last three legs exceed maxLegs of 2.
  for (const ids of [[201], [201, 301], [201, 401], [201, 301, 202]]) {
    take(...ids)
    buildABet.getBabBuilder(true)
  }
  // 1 + (1.91 x 2 - 1) x 0.5
  expect(prices).toEqual([0, 2.41, 0, 0])
  // The legs are still the three from the loop's last round.
  expect(buildABet.isOverSelectionLimit).toBe(true)

  take(301)
  expect(buildABet.validSelectionGroups).toEqual({ 'SOCCER:FT:AXB,SOCCER:FT:DC': ['201', '202', '401'] })
  expect(buildABet.isAllActive).toBe(true)
  nodeCache.getSelection(301)?.withdraw()
  expect(buildABet.isAllActive).toBe(false)
})
