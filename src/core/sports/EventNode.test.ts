import { autorun } from 'mobx'
import { core } from '@/core'
import { match, startCore, type Replies } from '@/core/test/fakeBackend'

const replies: Replies = {}
const { getEvents, dummySelection } = core.sports

beforeAll(() => startCore(replies))

const load = async (record: object) => {
  replies.events = { events: [match(record)] }
  const [event] = await getEvents({})
  return event!
}

const participants = [
  { name: 'Bears', names: { veryShortName: 'BEA' } },
  { name: 'Hawks', names: { veryShortName: 'HAW' } },
]

test('swapped sports show the away side first', async () => {
  const home = {
    participantA: 'Bears',
    participantB: 'Hawks',
    participantAVeryShortName: 'BEA',
    separator: 'v',
    name: 'Bears v Hawks',
  }
  const away = {
    participantA: 'Hawks',
    participantB: 'Bears',
    participantAVeryShortName: 'HAW',
    separator: '@',
    name: 'Hawks @ Bears',
  }
  expect(await load({ id: 1, name: undefined, participants })).toMatchObject(home)
  expect(await load({ id: 2, name: undefined, participants, compId: 10002 })).toMatchObject(away)
})

test('what comes only with a later record reaches those who already observe it', async () => {
  const event = await load({ id: 6, markets: [{ id: 61, type: 'SOCCER:FT:AXB' }] })
  const seen: unknown[] = []
  const stop = autorun(() => seen.push([event.betradarId, event.markets[0]?.buildABetEligible]))
  await load({ id: 6, betradarId: 77, markets: [{ id: 61, type: 'SOCCER:FT:AXB', buildABetEligible: true }] })
  await load({ id: 6, markets: [{ id: 61, type: 'SOCCER:FT:AXB' }] })
  expect(seen).toEqual([
    [undefined, false],
    [77, true],
  ])
  stop()
})

test('an outright without a name has that of its competition', async () => {
  expect(await load({ id: 5, name: undefined, outright: true })).toMatchObject({ name: 'Évents Cup' })
})

test('event rows show the main line of each key market, else the first that is displayed', async () => {
  const market = (id: number, type: string, more: object = {}) => ({ id, type: `SOCCER:FT:${type}`, ...more })
  const event = await load({
    id: 3,
    markets: [
      market(31, 'OU', { displayOrder: 2 }),
      market(32, 'OU', { displayOrder: 2, isMostBalanced: true }),
      market(33, 'AXB', { displayOrder: 1, displayed: false }),
      market(34, 'AXB', { displayOrder: 1 }),
      market(35, 'CS'),
    ],
  })
  expect(event.markets.map(({ id }) => id)).toEqual(['33', '34', '32', '31', '35'])
  expect(event.keyMarkets.map(({ id }) => id)).toEqual(['34', '32'])
})

test.each([
  ['SOCCER:FT:OU', 'M#2.5', 2.5, ['Over', 'Under'], ['O 2.5', 'U 2.5'], { isOu: true, groupKey: 'SOCCER:FT:OU_M_' }],
  ['BASKETBALL:FT:AHCP', 'M#-3.5', -3.5, ['AH', 'BH'], ['-3.5', '+3.5'], { isSpread: true, lineValue: '-3.5' }],
  ['SOCCER:FT:3HCP', 'M#1', 1, ['AH', 'X', 'BH'], ['+1', '', '-1'], { isSpread: true }],
  ['SOCCER:FT:AHCP', 'M#0', 0, ['AH', 'BH'], ['0', '0'], {}],
  ['SOCCER:FT:FGSC', 'M', undefined, ['Yes'], [''], { groupKey: 'SOCCER:FT:FGSC_M_', isPlayerProp: false }],
  ['BASKETBALL:FT:PROPPTS', 'Al#M', 20.5, ['Over'], ['O 20.5'], { groupKey: 'OFFENSEPP', isPlayerProp: true }],
  ['BASEBALL:P:PROPPITCH', 'I1:B:M1', undefined, ['Yes'], [''], { groupKey: 'PITCH BY PITCH', isPlayByPlay: true }],
  ['ICE_HOCKEY:FT:PROPG', 'Bo#M', undefined, ['Yes'], [''], { groupKey: 'GOALSCPP', isPlayByPlay: false }],
  ['SOCCER:ACCA:1', 'M', undefined, ['Yes'], [''], { isAcca: true }],
])('%s with subtype %s', async (type, subtype, line, types, lines, expected) => {
  const id = 400 + Math.floor(Math.random() * 1e9)
  const selections = types.map((one, at) => ({ id: id + at + 1, type: one }))
  const event = await load({ id: 4, markets: [{ id, type, subtype, line, selections }] })
  const market = event.markets.find((one) => one.id === String(id))
  expect(market).toMatchObject(expected)
  expect(market?.selections.map(({ lineValue }) => lineValue)).toEqual(lines)
})

test('the placeholder is empty and safe to read', () => {
  expect(dummySelection).toMatchObject({ id: '0', odds: '-', selected: false, isSuspended: false, lineValue: '' })
  expect([dummySelection.market, dummySelection.event]).toEqual([undefined, undefined])
})
