/*
 * Renders CMS pages against a fake backend and checks when a page counts as empty, as failed or as
 * having content. The core starts once with `replies`, an object that tests change in place to
 * decide what the next requests get, so a reply must be set before the render or refresh that
 * needs it. `show` serves some widgets under a fresh route and waits for them to load, `wait` lets
 * more time pass, and `saysEmpty` reads the outcome from the screen.
 */
import { act, render, screen } from '@testing-library/react'
import { Profiler } from 'react'
import { onLongAbsence } from '@/base/lifecycle'
import { createWidget } from '@/core/cms/widgets'
import { settle, startCore, type Replies } from '@/core/test/fakeBackend'
import { installTexts } from '@/test/installTexts'
import { CmsPageView } from './CmsPageView'
import { widgetRows } from './pageRows'

/**
 * The cases with withdrawn promotions rely on this empty list; later tests put offers into it and
 * leave them there.
 */
const replies: Replies = { events: { events: [] }, 'cms/promotions': { promotions: [] } }
/**
 * Gives each call of `show` its own route, "/page1" and then "/page2", so that a second page in
 * the same test starts with widgets of its own.
 */
let shown = 0

beforeAll(async () => {
  // The JSON copy stands in only where the environment lacks the function. It is enough for plain
  // data, but would drop functions and undefined fields.
  globalThis.structuredClone ??= (value) => JSON.parse(JSON.stringify(value))
  await installTexts()
  await startCore(replies)
})
beforeEach(() => jest.spyOn(console, 'warn').mockImplementation())

type Widget = [type: string, props?: object]

/** Any route below the page's own gets an empty page. */
async function show(widgets: Widget[]): Promise<void> {
  const route = `/page${++shown}`
  const rows = widgets.map(([type, props]) => [{ type, props }])
  // Replaces the reply of the call before, so an earlier page that asks again now gets no rows.
  // Each widget sits in a row of its own.
  replies['cms/page'] = (_: unknown, query: URLSearchParams) => ({ rows: query.get('route') === route ? rows : [] })
  render(<CmsPageView route={route} scrollable={false} footer={false} />)
  await wait(1)
}

/** In steps, as each render may start another load. */
async function wait(seconds: number): Promise<void> {
  // One second makes four steps of 250 ms, and a single step already outlasts the 200 ms a widget
  // waits before it loads.
  for (let step = 0; step < seconds * 4; step++) await act(() => settle(250))
}

const saysEmpty = () => screen.queryByText('There is nothing here yet') !== null

const text: Widget = ['markdown', { markdown: ['Welcome'] }]
/**
 * With `subRoutes` the tabs replace what is below them, so content above them, such as a text, no
 * longer keeps the page from being empty.
 */
const tabs: Widget = ['tabs', { subRoutes: true, tabs: [{ label: 'Games', route: 'games' }] }]
const bare = ['tabs', 'carousel', 'tree', 'quickLinks', 'sports'].map((type): Widget => [type])

test.each<[string, Widget[]]>([
  ['widgets without settings', [...bare, ...bare]],
  ['an unsupported widget', [['nativeLinks']]],
  ['a title alone', [['title', { title: 'Offers' }]]],
  ['a text of blanks', [['markdown', { markdown: [' \n'] }]]],
  ['a withdrawn promotion', [['promotion', { id: 1 }]]],
  ['a carousel of withdrawn promotions', [['carousel', { promotions: [1, 2] }]]],
  ['links to events that are over', [['quickLinks', { links: [[{ nodeId: 99 }]] }]]],
  ['a list without games', [['sports', { title: 'Today' }]]],
  ['the leagues of an unknown sport', [['tree', { sport: 'GOLF', title: 'Leagues' }]]],
  ['the cards of an unknown sport', [['tree', { sport: 'GOLF', displayType: 'cards' }]]],
  ['a menu of unknown sports', [['sportsMenu', { sports: ['GOLF'] }]]],
  ['a schedule without outrights', [['leagueSchedule', { paths: ['2'] }]]],
  ['boosts that are over', [['boostsSpecialsBets', { tabs: [{ paths: [{ path: '1' }] }] }]]],
  ['a link to an unknown network', [['socialLinks', { links: [{ type: 'other', url: 'https://example.com' }] }]]],
  ['a tab whose page is empty', [text, tabs]],
])('a page with %s shows its empty state', async (_, widgets) => {
  await show(widgets)
  expect(saysEmpty()).toBe(true)
})

// A widget still waiting for its feature has a visible row and counts as content, while the title
// above it does not.
test.each<[string, Widget[]]>([
  ['one text among empty widgets', [...bare, text]],
  ['a widget whose feature has yet to start', [['title', { title: 'Chat' }], ['chatRoom']]],
])('a page with %s is not empty', async (_, widgets) => {
  await show(widgets)
  expect(saysEmpty()).toBe(false)
})

// A title is compared with the widget directly before it: the second "Offers" has equal props and
// is skipped, "Terms" differs and stays.
test('a title that repeats the one above it is left out', async () => {
  await show([...['Offers', 'Offers', 'Terms'].map((title): Widget => ['title', { title }]), text])
  expect(screen.getAllByRole('heading').map(({ textContent }) => textContent)).toEqual(['Offers', 'Terms'])
})

test('a list loads although only its skeleton is in view', async () => {
  const list = createWidget({ type: 'sports', props: { title: 'Today' } }, '/page')
  const { rows } = widgetRows([list], { route: '/page', inline: false, updateRoute() {} })
  // Draws the last row alone, so the separate start row never mounts and the load has to come from
  // the starter inside the skeleton's row.
  render(rows.at(-1)?.draw())
  await wait(1)
  expect(list.initialized).toBe(true)
})

test('a promotion that starts later replaces the empty state', async () => {
  // The offer starts in 2 seconds. `show` uses up one of them, so the page is still empty then,
  // and the 3 seconds after that go past the start.
  replies['cms/promotions'] = { promotions: [{ id: 5, data: { title: 'Boost', from: Date.now() + 2000 } }] }
  await show([['carousel', { promotions: [5] }]])
  expect(saysEmpty()).toBe(true)
  await wait(3)
  expect([saysEmpty(), screen.queryByRole('button', { name: 'Boost' }) !== null]).toEqual([false, true])
})

test('a failed refresh leaves the content there, and only what has never loaded says so', async () => {
  replies['cms/promotions'] = { promotions: [{ id: 5, data: { title: 'Boost' } }] }
  await show([['carousel', { promotions: [5] }], text])
  // From here on promotions fail to load, both for the refresh and for the page shown after it.
  replies['cms/promotions'] = undefined
  const hasFailed = () => screen.queryByText('This part could not be loaded') !== null
  await act(() => onLongAbsence.run())
  await wait(1)
  expect([hasFailed(), screen.queryByRole('button', { name: 'Boost' }) !== null]).toEqual([false, true])
  // A new route brings a new carousel that has no earlier content to fall back on, so this time
  // the failure is shown.
  await show([['carousel', { promotions: [5] }], text])
  expect(hasFailed()).toBe(true)
})

test('a page of tabs alone is never called empty on its way to the first tab', async () => {
  const pages: Record<string, Widget[]> = { '/lobby': [tabs], '/lobby/games': [tabs, text] }
  replies['cms/page'] = (_: unknown, query: URLSearchParams) => ({
    rows: pages[query.get('route') ?? '']?.map(([type, props]) => [{ type, props }]),
  })
  // Collects what the screen says at each commit, as a look at the end would miss an empty state
  // that shows only briefly.
  const sightings: boolean[] = []
  render(
    <Profiler id="page" onRender={() => sightings.push(saysEmpty())}>
      <CmsPageView route="/lobby" scrollable={false} footer={false} />
    </Profiler>,
  )
  await wait(1)
  // Proves that the first tab's page did open; without it, the check below would also pass on a
  // page that never got that far.
  expect(screen.getByText('Welcome')).toBeTruthy()
  expect(sightings).not.toContain(true)
})
