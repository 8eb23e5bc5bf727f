/*
 * Runs the page model against a fake backend and checks which widgets it shows after route
 * changes, tab presses, failures and returns to the app. Widgets are compared by title, so an
 * expected list reads like the page from top to bottom. The core and its cache are started once
 * and shared, which is why some tests clear a cache entry or use a key of their own.
 */
import { onLongAbsence } from '@/base/lifecycle'
import { core } from '@/core'
import { requests, settle, startCore, type Replies } from '@/core/test/fakeBackend'
import { CmsPagePM, type CmsPageProps } from './CmsPagePM'

const widget = (type: string, title: string) => [{ type, props: { title } }]
const tabs = [{ type: 'tabs', props: { subRoutes: true, tabs: [{ label: 'Games' }] } }]

/** Pages by route. Any other route gets an empty page. */
const pages: Record<string, unknown[]> = {
  '/sports/golf': [widget('title', 'above'), tabs, widget('title', 'games')],
  '/sports/golf/leagues': [tabs, widget('title', 'leagues')],
  '/plain': [widget('title', 'plain')],
}
const served = (_: unknown, query: URLSearchParams) => ({ rows: pages[query.get('route') ?? ''] ?? [] })
const replies: Replies = { 'cms/page': served }
let pm: CmsPagePM
let leave: () => void

beforeAll(() => startCore(replies))
// `replies` is changed in place because the backend was started with this very object. The served
// page is restored here, since some tests replace it.
beforeEach(() => {
  jest.spyOn(console, 'warn').mockImplementation()
  replies['cms/page'] = served
  requests.length = 0
})
afterEach(() => leave())

/**
 * `fetch` does nothing yet, as the route is still empty; `update` sets it and makes the first
 * request. The request counts below rely on that.
 */
async function open(props: CmsPageProps): Promise<CmsPagePM> {
  pm = new CmsPagePM(props)
  pm.fetch()
  leave = pm.mount()
  pm.update(props)
  await settle()
  return pm
}

const titles = () =>
  pm.widgets.map(({ type, props }) => (type === 'tabs' ? 'tabs' : (props as { title: string }).title))

// The last two cases ask for nothing: an undefined route equals the empty one the model starts
// with, and the sports route is turned away before loading.
test.each<[string | undefined, string[], number]>([
  ['plain', ['plain'], 1],
  ['/plain', ['plain'], 1],
  ['/nowhere', [], 1],
  [undefined, [], 0],
  ['CMS_SPORTS_VIEW', [], 0],
])('the route %s shows %j', async (route, expected, asked) => {
  // "plain" and "/plain" share this cache key, so clearing it makes each case start without the
  // page.
  core.cms.cache['/plain_'] = undefined
  await open({ route })
  expect([titles(), pm.request.isLoading, pm.request.hasFailed]).toEqual([expected, false, false])
  expect(requests.filter(({ path }) => path === 'cms/page')).toHaveLength(asked)
})

test('a tab replaces the content below the tabs, and the first tab restores it', async () => {
  await open({ route: '/sports/golf', fallback: '/sports/default' })
  expect(titles()).toEqual(['above', 'tabs', 'games'])
  const [above] = pm.widgets
  // The rows down to the tabs, "above" and "tabs", are kept. The new page has its tabs in row 0,
  // so only what follows, "leagues", is added. Until the reply arrives there is nothing to add,
  // which explains the two titles expected while loading.
  const leagues = pm.updateRoute('/sports/golf/LEAGUES', true, '/leagues')
  expect([titles(), pm.request.isLoading]).toEqual([['above', 'tabs'], true])
  await leagues
  expect(titles()).toEqual(['above', 'tabs', 'leagues'])
  // The widget above the tabs must be the same object, not a fresh copy, and the suffix must reach
  // the fallback.
  expect([pm.widgets[0], pm.fallback]).toEqual([above, '/sports/default/leagues'])

  // The parent re-renders: the chosen tab stays.
  pm.update({ route: '/sports/golf', fallback: '/sports/default' })
  await settle()
  expect(titles()).toEqual(['above', 'tabs', 'leagues'])
  // The page's own tabs are in row 1, so only "games" is taken from it and "above" does not appear
  // twice.
  await pm.updateRoute('/sports/golf', true)
  expect(titles()).toEqual(['above', 'tabs', 'games'])
})

test('of two tabs pressed in a row the second shows, whichever reply comes first', async () => {
  await open({ route: '/sports/golf' })
  replies['cms/page'] = async (_: unknown, query: URLSearchParams) => {
    if (query.get('route')?.endsWith('slow')) await new Promise((done) => setTimeout(done, 500))
    return served(_, query)
  }
  // The slow reply arrives after 500 ms, and the wait of 1000 ms below lets it land. It must not
  // replace the tab chosen last.
  void pm.updateRoute('/sports/golf/slow', true)
  await pm.updateRoute('/sports/golf/leagues', true)
  await settle(1000)
  expect([titles(), pm.request.isLoading]).toEqual([['above', 'tabs', 'leagues'], false])
})

test('a page that fails to load shows an error, and a retry loads it', async () => {
  replies['cms/page'] = undefined
  // The fallback gives this page its own cache key; otherwise the copy loaded by an earlier test
  // would be found and `page` would not be undefined.
  await open({ route: '/sports/golf/leagues', fallback: 'again' })
  expect([pm.request.hasFailed, pm.request.isLoading, pm.page]).toEqual([true, false, undefined])
  replies['cms/page'] = served
  await pm.load()
  expect([pm.request.hasFailed, titles()]).toEqual([false, ['tabs', 'leagues']])
})

// Seven widgets against a limit of five: positions 0 to 4 start with the page, while 5 and 6 wait.
test('only the first five widgets load with the page', async () => {
  pages['/long'] = Array.from({ length: 7 }, (_, place) => widget('title', String(place)))
  await open({ route: '/long' })
  expect(pm.widgets.map(({ initialized }) => initialized)).toEqual([true, true, true, true, true, false, false])
})

test('a page refreshes when the app returns to the foreground, but not after it was left', async () => {
  await open({ route: '/plain' })
  const asked = () => requests.filter(({ path }) => path === 'cms/page').length
  requests.length = 0
  void onLongAbsence.run()
  await settle()
  expect(asked()).toBe(1)
  // `afterEach` calls `leave` once more, so unsubscribing twice must do no harm.
  leave()
  void onLongAbsence.run()
  await settle()
  expect(asked()).toBe(1)
})
