import { core, type WidgetProps } from '@/core'
import { match, soccer, startCore, type Replies } from '@/core/test/fakeBackend'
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
  return startCore(replies)
})
beforeEach(() => jest.spyOn(console, 'warn').mockImplementation())

const games = { events: [match()] }
const races = { events: [match({ id: 5, compId: 51 })] }

test.each<[string, WidgetProps<'sports'>, first: unknown, then: unknown, shown: string[]]>([
  ['cards', { displayType: 'h1', title: 'Big' }, games, games, ['title', 'cards']],
  ['cards without a title', { displayType: 'h1' }, games, games, ['cards']],
  ['no cards', { displayType: 'h1', title: 'Big' }, { events: [] }, { events: [] }, []],
  ['cards that did not come', { displayType: 'h1', title: 'Big' }, undefined, undefined, ['failed']],
  ['games that did not come', { title: 'Games' }, undefined, undefined, ['failed']],
  ['no games', { title: 'Games', emptyContentMessage: 'Later' }, { events: [] }, { events: [] }, ['empty']],
  ['no games and no message', { title: 'Games' }, { events: [] }, { events: [] }, []],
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
