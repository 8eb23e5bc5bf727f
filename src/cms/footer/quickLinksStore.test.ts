/*
 * Checks how raw menu links become titles, footer lists and groups, and how loading behaves after
 * a failure. Raw links pass through the reply parser before they reach a fresh store, so parser
 * and store are tested together.
 */
import { appStore } from '@/base/appStore'
import { localeStore } from '@/i18n/localeStore'
import { segmentClassicReplies, type MenuLink } from '@/net/replies/segment'
import { QuickLinksStore } from './quickLinksStore'

/**
 * The French title comes first on purpose: a language without a title of its own falls back to the
 * first entry, which the test can then tell from the English one.
 */
const link = (category: string, subcategory: string, text: string): MenuLink => ({
  category,
  subcategory,
  route: {
    order: 1,
    type: 'PAGE',
    segment: '',
    urls: [{ url: `/${text}` }],
    titles: [
      { locale: 'fr', text: `${text} (fr)` },
      { locale: 'en-us', text },
    ],
  },
})

const storeOf = async (...quickLinks: unknown[]) => {
  const store = new QuickLinksStore(async () => segmentClassicReplies.getMenuLinks({ Result: { quickLinks } })!)
  await store.load()
  return store
}

beforeEach(() => {
  // `appStore` is shared between tests, so features set by one would leak into the next.
  appStore.features = undefined
  jest.spyOn(console, 'warn').mockImplementation(() => {})
})

test.each([
  ['en-us', 'terms'],
  ['de', 'terms (fr)'],
])('in the language %s the title is "%s"', async (locale, title) => {
  localeStore.locale = locale
  const good = link('LEFT_NAV', 'Help:2', 'terms')
  const routes = [null, { titles: [null] }, { titles: [{ text: {} }] }]
  const { titles, urls = [] } = good.route
  // The broken first entries must be dropped by the parser. If `{ locale }` without a text
  // survived, it would match "en-us" before the real title and give an empty one, and `{}` would
  // hide the address "/terms".
  const half = { ...good.route, titles: [{ locale }, ...titles], urls: [{}, ...urls] }
  // Of the five links given, only `half` is usable; the null link and the three broken routes must
  // vanish without failing the others.
  const store = await storeOf(null, ...[half, ...routes].map((route) => ({ ...good, route })))
  expect(store.leftNav).toMatchObject([{ title, url: '/terms', subCategory: 'Help', subCategoryOrder: 2 }])
})

test('the footer shows its own links, grouped when the feature is on', async () => {
  // The position becomes the address, so the expected groups show where each link went. A and C
  // tie on 1 and keep their order of arrival; B has 2 and comes last with links 0 and 2.
  const grouped = ['B:2', 'A:1', 'B:2', 'C:1'].map((group, place) => link('FOOTER_GROUPED', group, String(place)))
  const store = await storeOf(link('FOOTER', '', 'a'), link('FOOTER_2', '', 'b'), link('MINE', '', 'c'), ...grouped)
  expect(store.footerList).toHaveLength(2)
  appStore.features = { footer: { customQuickLink: 'MINE' } }
  expect(store.footerList).toHaveLength(3)
  appStore.features = { footer: { useFooterByQuickLinksByFooterGrouped: true } }
  expect(store.footerList).toMatchObject([
    { title: 'A', links: [{ url: '/1' }] },
    { title: 'C', links: [{ url: '/3' }] },
    { title: 'B', links: [{ url: '/0' }, { url: '/2' }] },
  ])
})

test('after a failure the next menu retries', async () => {
  const ask = jest
    .fn()
    .mockRejectedValueOnce(new Error('no network'))
    .mockResolvedValue({ Result: { quickLinks: [] } })
  // The first load fails, the second succeeds and the third finds the links already there, which
  // makes two requests in total.
  const store = new QuickLinksStore(ask)
  await store.load()
  await store.load()
  await store.load()
  expect([ask.mock.calls.length, store.quickLinks]).toEqual([2, []])
})
