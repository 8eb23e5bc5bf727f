import { autorun } from 'mobx'
import { core, type WidgetProps } from '@/core'
import {
  match,
  openSportsStream,
  requests,
  settle,
  soccer,
  startCore,
  type FakeSocket,
  type Replies,
} from '@/core/test/fakeBackend'
import type { EventsQuery } from '@/core/wire/wire'

const game = (id: number, compId = 10001) => match({ id, compId, name: `Game ${id}`, markets: [] })
const inSoccer = [game(1), game(2), game(3)]
const inBasketball = [game(11, 10002), game(12, 10002)]

type Answer = (query: EventsQuery) => unknown
const usual: Answer = ({ sports, slice = { from: 0, to: 20 } }) => ({
  events: (sports?.[0] === 'BASKETBALL' ? inBasketball : inSoccer).slice(slice.from, slice.to),
})
const replies: Replies = { events: usual }
let stream: FakeSocket

beforeAll(async () => {
  await startCore(replies)
  stream = openSportsStream()
})

beforeEach(() => {
  jest.spyOn(console, 'warn').mockImplementation(() => undefined)
  replies.events = usual
  requests.length = 0
})

async function widget(props: WidgetProps<'sports'>) {
  const made = new core.cms.widgets.SportsWidget(props, 'sports', '/home')
  await made.initialize()
  return made
}

const queries = () => requests.filter(({ path }) => path === 'events').map(({ body }) => body as EventsQuery)
const names = (made: Awaited<ReturnType<typeof widget>>) => made.events.map(({ id }) => Number(id))

const outright = { field: 'outright', value: false }
test.each<[string, WidgetProps<'sports'>, object, string]>([
  ['all sports', {}, { filters: [outright], sort: 'eventTime', slice: { from: 0, to: 20 } }, ''],
  [
    'games in play, the first sport that has some',
    { inplay: true, showTabs: true, tabsType: 'v1', pageSize: 5 },
    { filters: [outright, { field: 'isInplay', value: true }], sports: ['SOCCER'], slice: { from: 0, to: 5 } },
    'SOCCER',
  ],
  ['one sport, named in any way', { sports: ['football'] }, { sports: ['SOCCER'] }, 'SOCCER'],
  [
    'a competition',
    { path: ['2:1002:10002'] },
    { filters: [outright, { field: 'path', values: ['2:1002:10002'] }] },
    'BASKETBALL',
  ],
  [
    'outrights, which only one sport has',
    { outright: true, showTabs: true },
    { filters: [{ field: 'outright', value: true }], sports: ['SOCCER'] },
    'SOCCER',
  ],
  ['leagues in the order of their weight', { groupBy: 'competition' }, { sort: 'compWeighting' }, ''],
  ['a page that names no place', { path: [] }, { filters: [outright, { field: 'path', values: [] }] }, ''],
])('requests %s', async (_, props, query, selected) => {
  const made = await widget(props)
  expect(queries()).toMatchObject([query])
  expect([made.selectedSportCode, made.failed, made._loading]).toEqual([selected, false, false])
})

test('a sport is chosen at once, and its list is still there on return', async () => {
  const made = await widget({ showTabs: true })
  expect(names(made)).toEqual([1, 2, 3])
  made.onChange('basketball')
  expect([made.selectedSportCode, made._loading, names(made)]).toEqual(['BASKETBALL', true, []])
  await settle()
  expect(names(made)).toEqual([11, 12])
  made.onChange('SOCCER')
  expect(names(made)).toEqual([1, 2, 3])
})

test("a late reply replaces neither a newer one nor another sport's list", async () => {
  const made = await widget({ showTabs: true })
  const late = (events: unknown[], time: number) => new Promise((answer) => setTimeout(() => answer({ events }), time))
  replies.events = () => late([game(1)], 500)
  made.onChange('SOCCER')
  replies.events = () => late([game(3)], 100)
  made.onChange('SOCCER')
  replies.events = usual
  made.onChange('BASKETBALL')
  await settle(1000)
  expect(names(made)).toEqual([11, 12])
  made.onChange('SOCCER')
  expect(names(made)).toEqual([3])
})

test('paging loads each event once, until there are no more', async () => {
  const made = await widget({ sports: ['SOCCER'], pageSize: 2 })
  void made.loadMore()
  void made.loadMore()
  await settle()
  void made.loadMore()
  await settle()
  expect(names(made)).toEqual([1, 2, 3])
  expect(queries().map(({ slice }) => slice)).toEqual([
    { from: 0, to: 2 },
    { from: 2, to: 4 },
  ])
  await made.reload()
  expect(queries().at(-1)?.slice).toEqual({ from: 0, to: 3 })
})

test('the next page has more games also where the server still lists finished ones', async () => {
  const finished = [21, 22].map((id) => ({ ...game(id), state: 'COMPLETED' }))
  replies.events = ({ slice }: EventsQuery) => ({ events: [...finished, ...inSoccer].slice(slice?.from, slice?.to) })
  const made = await widget({ sports: ['SOCCER'], pageSize: 2 })
  await made.loadMore()
  expect(names(made)).toEqual([1, 2])
  await made.loadMore()
  expect([names(made), made.hasMore]).toEqual([[1, 2, 3], false])
})

test('a row that appears with its page can ask for the next one at once', async () => {
  const made = await widget({ sports: ['SOCCER'], pageSize: 1 })
  const stop = autorun(() => made.events.length === 2 && void made.loadMore())
  void made.loadMore()
  await settle()
  expect([names(made), made.isLoadingMore]).toEqual([[1, 2, 3], false])
  stop()
})

test('after a failure the list is read again whole, with the end that it lacks, as long as it is observed', async () => {
  const made = await widget({ sports: ['SOCCER'], pageSize: 1 })
  const stop = autorun(() => made.events.length)
  replies.events = () => undefined
  await made.reload()
  expect([made.failed, names(made)]).toEqual([true, [1]])
  replies.events = usual
  await settle(1000)
  expect([made.failed, names(made)]).toEqual([false, [1, 2]])
  stop()

  replies.events = () => undefined
  await made.reload()
  const asked = queries().length
  await settle(5000)
  expect(queries()).toHaveLength(asked)
})

test('a day is requested from start to end, even across a daylight saving change', async () => {
  const made = await widget({})
  const day = new Date(2026, 9, 25)
  made.onChangeDate(day)
  const end = new Date(2026, 9, 26).getTime()
  expect(queries().at(-1)?.filters?.at(-1)).toEqual({ field: 'eventTime', values: [day.getTime(), end] })
  made.onChangeDate()
  expect(queries().at(-1)?.filters).toEqual([outright])
})

test('in-play games reload when some start or end, while the list is observed', async () => {
  const made = await widget({ inplay: true, showTabs: true, tabsType: 'v1' })
  const stop = autorun(() => made.events.length)
  await settle(500)
  expect(queries().length).toBe(1)
  stream.frame('t', 10001, 2, 5, 1)
  stream.frame('t', 10002, 3, 5, 1)
  await settle(500)
  expect(queries().length).toBe(2)

  // The sport has none left: the next one takes its place.
  stream.frame('t', 10001, 0, 5, 1)
  await settle(500)
  expect([made.selectedSportCode, names(made)]).toEqual(['BASKETBALL', [11, 12]])
  stream.frame('t', 10001, 1, 5, 1)
  await settle(500)
  expect(made.selectedSportCode).toBe('BASKETBALL')

  stop()
  requests.length = 0
  stream.frame('t', 10002, 1, 5, 1)
  await settle(500)
  expect(queries()).toEqual([])
})

test('a finished event leaves the list; events are grouped by league', async () => {
  const made = await widget({ groupBy: 'competition' })
  core.sports.nodeCache.getEvent(2)?.subscribe('keyMarket')
  await settle()
  stream.frame('c', { id: 2, state: 'COMPLETED' })
  await settle()
  expect(made.groups).toMatchObject([{ title: 'Évents Cup', data: [{ id: '1' }, { id: '3' }] }])
})

test('a game that starts leaves the games to come, and the next one is asked for', async () => {
  const made = await widget({ inplay: false, sports: ['SOCCER'] })
  const stop = autorun(() => made.events.length)
  core.sports.nodeCache.getEvent(3)?.subscribe('keyMarket')
  await settle()
  requests.length = 0
  stream.frame('c', { id: 3, state: 'INPLAY' })
  await settle()
  expect(names(made)).not.toContain(3)
  stream.frame('t', 10001, 7, 5, 1)
  await settle(500)
  expect(queries()).toHaveLength(1)
  stop()
})

test('a market filter chooses the columns, and an empty one all of them', async () => {
  const marketFilters = [
    { label: 'All Lines', type: '' },
    { label: 'Total', type: 'SOCCER:FT:OU' },
  ]
  const made = await widget({ sports: ['SOCCER'], marketFilters })
  expect([made.selectedFilter?.label, made.marketTypes]).toEqual(['All Lines', undefined])
  made.onMarketFilterChange('SOCCER:FT:OU')
  expect([made.selectedFilter?.label, made.marketTypes]).toMatchObject([
    'Total',
    [{ type: 'SOCCER:FT:OU', isOU: true }],
  ])
  const cards = await widget({ sports: ['SOCCER'], marketFilters: marketFilters.slice(1) })
  expect(cards.marketTypes).toMatchObject([{ type: 'SOCCER:FT:OU' }])

  const columns = ['BASKETBALL:FT:ML', 'BASKETBALL:FT:OU'].map((type) => ({ type, name: type, selections: [] }))
  replies.tree = {
    ...soccer,
    sports: soccer.sports.map((one) => ({ ...one, keyMarkets: one.id === 2 ? columns : one.keyMarkets })),
  }
  await core.sports.tree.update()
  const allSports = await widget({ marketFilters: marketFilters.slice(1) })
  expect(allSports.marketTypes).toMatchObject([{ type: 'SOCCER:FT:OU' }, { type: 'BASKETBALL:FT:OU' }])
})

test('a failed load is reported, keeps the old list, and can be retried', async () => {
  replies.events = () => undefined
  const made = await widget({})
  expect([made.initialized, made.failed, made._loading]).toEqual([true, true, false])
  replies.events = usual
  await made.reload()
  expect([made.failed, made.events.length]).toEqual([false, 3])
  replies.events = () => undefined
  await made.reload()
  expect([made.failed, made.events.length]).toEqual([true, 3])
})
