/*
 * Tests the model behind the market list: how it groups and orders panels, which tabs it offers
 * and which one is selected, and how long it waits for markets. The simple tests build an event
 * and read the model at once. Those about the bet builder and the stream start a fake backend, and
 * settle lets pending work finish and moves the time on by the given milliseconds. The model and
 * its unmount function are shared, so that afterEach can release them.
 */
import { autorun } from 'mobx'
import { appStore } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { betBuilderStore } from '@/betslip/betBuilderStore'
import { core, type EventNode } from '@/core'
import { removeEvents, takeEvent } from '@/core/sports/records'
import { match, matchResult, openSportsStream, settle, startCore } from '@/core/test/fakeBackend'
import type { EventRecord } from '@/core/wire/wire'
import { eventWith, marketRecords, type TestMarket } from '@/sports/event/test/eventWith'
import { MarketGroupsPM } from './MarketGroupsPM'

let pm: MarketGroupsPM
let unmount: () => void

/**
 * Creates the model and mounts it, as the page would. Tests may read the returned model or the
 * shared pm.
 */
function open(event: EventNode): MarketGroupsPM {
  pm = new MarketGroupsPM({ event })
  unmount = pm.mount()
  return pm
}

afterEach(() => {
  unmount()
  pm.dispose()
  appStore.features = undefined
})

/**
 * Reduces each panel to its key followed by the subtypes of its lines, in the order shown.
 */
const panels = () => pm.groups.map(({ groupKey, markets }) => [groupKey, ...markets.map(({ subtype }) => subtype)])

const change = (event: EventNode, record: Omit<EventRecord, 'id'>) =>
  takeEvent({ id: Number(event.id), ...record }, 'change')

const tabs = [{ name: 'Goals', types: ['SOCCER:FT:OU'] }]
const play: TestMarket = { type: 'BASEBALL:P:PROPPITCH', subtype: 'I1:B:M1' }
/**
 * The extra fields are spread last, so a test can override the subtype, even with undefined.
 */
const total = (line: number, more: TestMarket = {}) => ({ type: 'SOCCER:FT:OU', subtype: `M#${line}`, line, ...more })

test('lines of one kind share a panel; panels and lines are in display order, then by subtype; what has none comes last', () => {
  open(
    eventWith([
      total(3.5, { displayOrder: 4 }),
      { type: 'SOCCER:FT:CS', displayOrder: 3 },
      total(2.5, { displayOrder: 4 }),
      total(0.5, { displayOrder: 4, subtype: undefined }),
      { type: 'SOCCER:FT:DC', displayOrder: undefined },
      total(1.5, { displayOrder: 2 }),
      { type: 'SOCCER:FT:BTS', displayOrder: 1, displayed: false },
    ]),
  )
  expect(panels()).toEqual([
    ['SOCCER:FT:OU_M_', 'M#1.5', 'M#2.5', 'M#3.5'],
    ['SOCCER:FT:CS_M_', 'M'],
    ['SOCCER:FT:OU__', ''],
    ['SOCCER:FT:DC_M_', 'M'],
  ])
})

test('play-by-play panels are in chronological order', () => {
  // The three known kinds are given in reverse, from the half inning down to the pitch. A group
  // key that is not known goes last.
  const types = ['BASEBALL:HALFINNING', 'BASEBALL:FT:PROPPAREX', 'BASEBALL:P:PROPPITCH']
  open(eventWith([...types.map((type) => ({ type })), { type: 'BASEBALL:P:NEW', groupKey: 'NEXT PLAY' }]))
  expect(panels().map(([key]) => key)).toEqual(['PITCH BY PITCH', 'NEXT PLATE APPEARANCE', 'HALF INNING', 'NEXT PLAY'])
})

// Each case gives the event's fields, its markets and the tabs expected. A group with an empty
// name makes no tab, a play adds its tab only in play, and a group that already has the name
// Play-by-Play does not make a second one.
test.each<[string, Partial<EventRecord>, TestMarket[], string[]]>([
  ['without groups', {}, [total(2.5)], ['All']],
  ['before the start', { marketGroups: [{ name: '', types: [] }, ...tabs] }, [total(2.5), play], ['All', 'Goals']],
  ['in play', { marketGroups: tabs, state: 'INPLAY' }, [total(2.5), play], ['All', 'Play-by-Play', 'Goals']],
  [
    'with a group of that name',
    { marketGroups: [{ name: 'Play-by-Play', types: [] }], state: 'INPLAY' },
    [play],
    ['All', 'Play-by-Play'],
  ],
])('tabs of an event %s', (_, event, markets, names) => {
  expect(open(eventWith(markets, event)).tabs).toEqual(names)
})

test('a tab shows its markets, or an empty state', () => {
  open(eventWith([total(2.5), { type: 'SOCCER:FT:CS' }, play], { marketGroups: tabs, state: 'INPLAY' }))
  pm.onChangeTab('Goals')
  expect(panels()).toEqual([['SOCCER:FT:OU_M_', 'M#2.5']])
  pm.onChangeTab('Play-by-Play')
  expect(panels()).toEqual([['PITCH BY PITCH', 'I1:B:M1']])
  // A name without a tab shows no panels; it does not fall back to all markets.
  pm.onChangeTab('Gone')
  expect(panels()).toEqual([])
})

test('the brand can set the initial tab', () => {
  // The brand's name matches the tab without regard to case.
  appStore.features = { events: { defaultTab: 'goals' } }
  expect(open(eventWith([total(2.5), play], { marketGroups: tabs })).selected).toBe('Goals')
  expect(panels()).toEqual([['SOCCER:FT:OU_M_', 'M#2.5']])
})

test('a line that opens in play shows, and unaffected panels keep their identity', () => {
  const event = eventWith([total(2.5), { type: 'SOCCER:FT:CS' }], { state: 'INPLAY' })
  open(event)
  const drawn: (typeof pm.groups)[] = []
  // The autorun keeps the groups observed and records each new value, so the length of drawn
  // counts the updates.
  const stop = autorun(() => drawn.push(pm.groups))
  // A new score must not produce new groups, or each goal would redraw all panels.
  change(event, { scores: { status: '1H', mainScore: { A: [1], B: [0] }, fields: ['G'], inplayScore: '1-0' } })
  expect(drawn).toHaveLength(1)

  change(event, { markets: marketRecords([total(3.5)]) })
  stop()
  expect(panels()[0]).toEqual(['SOCCER:FT:OU_M_', 'M#2.5', 'M#3.5'])
  // Index 1 is the SOCCER:FT:CS panel. It must be the same object as before, although the panel
  // ahead of it gained a line.
  expect(drawn[1]?.[1]).toBe(drawn[0]?.[1])
})

test('tabs survive the pause between two plays and a list update that lacks them', () => {
  const event = eventWith([total(2.5), play], { marketGroups: tabs, state: 'INPLAY' })
  open(event)
  // Without its only play the event still keeps the Play-by-Play tab, and the reply without
  // marketGroups does not remove Goals.
  removeEvents([Number(event.markets[1]!.id)])
  takeEvent({ id: Number(event.id), state: 'INPLAY' }, 'reply')
  expect(pm.tabs).toEqual(['All', 'Play-by-Play', 'Goals'])
})

test('the bet builder has a tab while the server allows it, and stops when the tab is left', async () => {
  const event = eventWith([total(2.5), play], { marketGroups: tabs })
  // The backend answers with this very object, so the change of available further down reaches the
  // next request.
  const terms = { available: true, maxLegs: 4, discount: 0.9, groups: [] }
  await startCore({ [`sgp/${event.id}`]: terms })
  // It starts only at a press, as it empties the slip.
  appStore.features = { eventPage: { buildABet: { enabled: true } }, events: { defaultTab: 'SGP' } }
  // Each text reads SGP, which makes that the title of the builder's tab.
  Globals.install({ codes: Globals, texts: () => 'SGP', language: '', oddsType: '' })
  betBuilderStore.setEvent(event)
  await settle()
  expect([open(event).tabs, pm.selected]).toEqual([['All', 'SGP', 'Goals'], 'All'])

  pm.onChangeTab('SGP')
  // The builder's tab shows the same two panels as the tab for all markets.
  expect(panels()).toHaveLength(2)
  await settle()
  expect(betBuilderStore.building).toBe(true)
  // When building ends elsewhere, the selection returns to All by itself.
  betBuilderStore.stop()
  expect(pm.selected).toBe('All')

  pm.onChangeTab('SGP')
  // Leaving directly after the press, before the start has settled, must still end with the
  // builder off.
  pm.onChangeTab('Goals')
  await settle()
  expect([betBuilderStore.building, pm.selected]).toEqual([false, 'Goals'])
  expect(pm.tabs).toEqual(['All', 'SGP', 'Goals'])

  // Once the server has withdrawn the builder and a minute has passed, a press starts nothing: the
  // selection is All and the tab disappears.
  terms.available = false
  await settle(60_000)
  pm.onChangeTab('SGP')
  await settle()
  expect([betBuilderStore.building, pm.selected, pm.tabs]).toEqual([false, 'All', ['All', 'Goals']])
  jest.useRealTimers()
})

// Each case gives the reply, the milliseconds until the tabs must show, and their names. A reply
// that never comes holds them up for 2,000 ms, after which they appear without the builder.
test.each<[string, () => unknown, number, string[]]>([
  ['arrive', () => ({ available: true, maxLegs: 4, discount: 0.9, groups: [] }), 0, ['All', 'SGP', 'Goals']],
  ['fail', () => Promise.reject(new TypeError('no network')), 0, ['All', 'Goals']],
  ['take too long', () => new Promise(() => {}), 2_000, ['All', 'Goals']],
])("the tabs, but not the markets, wait until the builder's terms %s", async (_, reply, wait, names) => {
  jest.spyOn(console, 'warn').mockImplementation()
  const event = eventWith([total(2.5)], { marketGroups: tabs })
  await startCore({ [`sgp/${event.id}`]: reply })
  appStore.features = { eventPage: { buildABet: { enabled: true } } }
  Globals.install({ codes: Globals, texts: () => 'SGP', language: '', oddsType: '' })
  betBuilderStore.setEvent(event)
  // Nothing has settled since setEvent, so the terms are still outstanding here.
  expect([open(event).areTabsWaiting, pm.isWaiting]).toEqual([true, false])
  await settle(wait)
  expect([pm.areTabsWaiting, pm.tabs]).toEqual([false, names])
  jest.useRealTimers()
})

test.each([
  ['2 seconds while the stream is not connected', false, 2_000],
  ['10 seconds while it is', true, 10_000],
])('a partial market list waits for the snapshot, at most %s', async (_, isConnected, longest) => {
  await startCore()
  if (isConnected) openSportsStream()
  // The event claims 60 markets and holds one, which marks its list as partial.
  const event = eventWith([total(2.5)], { numMarkets: 60 })
  open(event)
  // One millisecond before the limit it still waits, and the next one ends the wait.
  await settle(longest - 1)
  expect(pm.isWaiting).toBe(true)
  await settle(1)
  expect(pm.isWaiting).toBe(false)
  // An event that claims no markets has nothing to wait for.
  expect(open(eventWith([], { numMarkets: 0 })).isWaiting).toBe(false)
  jest.useRealTimers()
})

test('an event without tabs shows its markets as soon as the stream has sent them all', async () => {
  await startCore()
  const stream = openSportsStream()
  const record = { ...match({ id: 80 }), numMarkets: 2 }
  const event = takeEvent(record, 'reply')!
  event.subscribe('full')
  open(event)
  await settle()
  expect(pm.isWaiting).toBe(true)
  // The frame brings both of the two markets that numMarkets promises, so the wait ends without a
  // timeout.
  stream.frame('e', { ...record, markets: marketRecords([total(2.5), { type: 'SOCCER:FT:CS' }]) })
  await settle()
  expect([pm.isWaiting, panels().length, pm.tabs]).toEqual([false, 2, ['All']])
  jest.useRealTimers()
})

test.each<[string, EventRecord, boolean]>([
  ['show at once before the start', match({ id: 81 }), false],
  ['are not shown in play', match({ id: 82, state: 'INPLAY' }), true],
])("an earlier visit's markets %s, and are current only after the snapshot", async (_, record, waits) => {
  await startCore()
  const stream = openSportsStream()
  const result = { ...matchResult(), id: record.id * 10, selections: [] }
  // The list's record holds one of two markets and no tabs; the full snapshot adds the second
  // market and the tabs.
  const fromList = { ...record, numMarkets: 2, markets: [result] }
  const whole = { ...fromList, marketGroups: tabs, markets: [result, ...marketRecords([{ type: 'SOCCER:FT:CS' }])] }
  const event = takeEvent(fromList, 'reply')!
  const subscribe = async (level: 'full' | 'keyMarket', snapshot: EventRecord) => {
    // Earlier subscriptions are dropped first, so the event is live only at the given level. The
    // first settle lets the subscription go out before the snapshot answers it.
    await core.subscriptions.events.clearAll()
    event.subscribe(level)
    await settle()
    stream.frame('e', snapshot)
    await settle()
  }
  await subscribe('full', whole)
  // Back on the list, only the key markets stay live.
  await subscribe('keyMarket', fromList)

  open(event)
  // The tabs of the earlier visit are still there, although the later record from the list had
  // none.
  expect([pm.isWaiting, pm.isRefreshing, pm.tabs]).toEqual([waits, true, ['All', 'Goals']])
  await settle(9_000)
  expect([pm.isWaiting, pm.isRefreshing, pm.hasRefreshFailed]).toEqual([waits, true, false])
  // At 9,000 + 1,000 ms the limit of 10 seconds is reached. The old markets now show in play too,
  // marked as failed, while the refresh stays active.
  await settle(1_000)
  expect([pm.isWaiting, pm.isRefreshing, pm.hasRefreshFailed]).toEqual([false, true, true])
  // A late snapshot still clears the failure and ends the refresh.
  await subscribe('full', whole)
  expect([pm.isWaiting, pm.isRefreshing, pm.hasRefreshFailed]).toEqual([false, false, false])
  jest.useRealTimers()
})
