import { fireEvent, render, screen, waitFor } from '@testing-library/react'
import dayjs from 'dayjs'
import { Globals } from '@/base/Globals'
import { core, type WidgetProps } from '@/core'
import { match, requests, soccer, startCore, type Replies } from '@/core/test/fakeBackend'
import { RacingWidget } from '@/sports/racing/RacingWidget'
import { sportsWidgetRows } from './sportsWidgetRows'

const racing = {
  id: 9,
  code: 'HORSE_RACING',
  name: 'Horse Racing',
  isRacing: true,
  keyMarkets: [],
  categories: [{ id: 1, name: 'Meadow Park', competitions: [{ id: 51, name: 'Meadow Park', count: [0, 1, 0] }] }],
}
const replies: Replies = { tree: { ...soccer, sports: [...soccer.sports, racing] } }

beforeAll(() => {
  globalThis.structuredClone ??= (value) => JSON.parse(JSON.stringify(value))
  const codes = { segment: '', locale: '', channelCode: '', channelId: 6 }
  Globals.install({ codes, texts: (key) => key, language: '', oddsType: '' })
  return startCore(replies)
})
beforeEach(() => jest.spyOn(console, 'warn').mockImplementation())

const games = { events: [match()] }
const stray = match({ id: 6, compId: 999 })
const races = { events: [match({ id: 5, compId: 51 })] }

test.each<[string, WidgetProps<'sports'>, first: unknown, then: unknown, shown: string[]]>([
  ['cards', { displayType: 'h1', title: 'Big' }, games, games, ['title', 'cards']],
  ['cards without a title', { displayType: 'h1' }, games, games, ['cards']],
  ['no cards', { displayType: 'h1', title: 'Big' }, { events: [] }, { events: [] }, []],
  ['cards that did not come', { displayType: 'h1', title: 'Big' }, undefined, undefined, ['failed']],
  ['games that did not come', { title: 'Games' }, undefined, undefined, ['failed']],
  ['no games', { title: 'Games', emptyContentMessage: 'Later' }, { events: [] }, { events: [] }, ['empty']],
  ['no games and no message', { title: 'Games' }, { events: [] }, { events: [] }, []],
  [
    'only games of an unknown league',
    { showTabs: true },
    { events: [stray] },
    { events: [stray] },
    ['sports', 'empty'],
  ],
  ['a league without games', { path: ['1:1001:10001'] }, { events: [] }, { events: [] }, ['all']],
  ['a league without games or futures', { path: ['2:1002:10002'] }, { events: [] }, { events: [] }, []],
  ['a game of an unknown league first', {}, games, { events: [stray, match()] }, ['0 0 7']],
  ['games without the next ones', { pageSize: 1 }, games, undefined, ['0 0 7', 'more']],
  ['races that were not brought up to date', { sports: ['HORSE_RACING'] }, races, undefined, ['races']],
  ['races that did not come', { sports: ['HORSE_RACING'] }, undefined, undefined, ['failed']],
])('%s', async (_, props, first, then, shown) => {
  replies.events = first
  const widget = new core.cms.widgets.SportsWidget(props, 'sports', '/home')
  await widget.initialize()
  replies.events = then
  await widget.reload()
  expect(sportsWidgetRows('list', widget).map(({ key }) => key.replace('list ', ''))).toEqual(shown)
})

async function loaded(props: WidgetProps<'sports'>, events: unknown) {
  replies.events = events
  const widget = new core.cms.widgets.SportsWidget(props, 'sports', '/home')
  await widget.initialize()
  return widget
}

test('an empty list with tabs says so, also without a message of its own', async () => {
  const widget = await loaded({ showTabs: true }, { events: [] })
  render(sportsWidgetRows('list', widget).at(-1)!.draw())
  expect(screen.queryByText('live_events.empty')).not.toBeNull()
})

test.each<[string, WidgetProps<'sports'>, race: object, asksFor: number]>([
  ['a schedule with only a race next week', {}, { eventTime: Date.now() + 7 * 86_400_000 }, 200],
  ['a strip with only a finished race', { displayType: 'h3' }, { state: 'COMPLETED' }, 20],
])('%s shows the empty state', async (_, props, race, asksFor) => {
  const widget = await loaded(
    { sports: ['HORSE_RACING'], emptyContentMessage: 'No races', ...props },
    { events: [match({ id: 8, compId: 51, ...race })] },
  )
  expect(requests.at(-1)?.body).toMatchObject({ slice: { to: asksFor } })
  render(<RacingWidget widget={widget} />)
  expect(screen.queryByText('No races')).not.toBeNull()
})

test('a schedule offers the rest of the races on the last day that it has', async () => {
  const race = (id: number, days: number) => match({ id, compId: 51, eventTime: dayjs().add(days, 'day').valueOf() })
  const widget = await loaded({ sports: ['HORSE_RACING'], pageSize: 2 }, { events: [race(11, 0), race(12, 1)] })
  render(<RacingWidget widget={widget} />)
  const more = () => screen.queryByText('page.load_more')
  expect(more()).toBeNull()
  fireEvent.click(screen.getByText(/date.tomorrow/))
  expect(more()).not.toBeNull()
  replies.events = { events: [race(13, 1)] }
  fireEvent.click(more()!)
  await waitFor(() => expect(widget.events).toHaveLength(3))
  expect(more()).toBeNull()
})
