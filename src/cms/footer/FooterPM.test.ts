import { Linking } from 'react-native'
import { appStore } from '@/base/appStore'
import { mergedFeatures } from '@/config/features'
import { openOutside } from '@/platform/links/openOutside'
import { openServer } from '@/session/test/server'
import { secureUrl } from './footerOutsideLinks'
import { FooterPM } from './FooterPM'
import { quickLinksStore } from './quickLinksStore'

let close: () => Promise<void>
beforeAll(async () => ({ close } = await openServer()))
afterAll(() => close())

function footerWith(settings: object): FooterPM {
  const features = mergedFeatures()
  appStore.features = { ...features, footer: { ...(features.footer as object), ...settings } }
  return new FooterPM({})
}

const labels = (pm: FooterPM, canGroup: boolean) =>
  pm.linkBlocks(canGroup).map(({ heading = '', links }) => `${heading}: ${links.map(({ label }) => label).join(', ')}`)

test("a footer of the CMS's links is hidden until they are there, then lists them by category or group", async () => {
  const quick = { useFooterByQuickLinks: true }
  expect(footerWith(quick).disabled).toBe(true)
  await quickLinksStore.load()
  expect(footerWith(quick).disabled).toBe(false)
  expect(labels(footerWith(quick), true)).toEqual([': About Us, Contact us', ': House Rules'])
  expect(labels(footerWith({ ...quick, categoryOrder: ['FOOTER_2'] }), false)).toEqual([': House Rules'])

  const grouped = footerWith({ ...quick, useFooterByQuickLinksByFooterGrouped: true })
  expect(labels(grouped, true)).toEqual(['ABOUT: About Us, Contact us', 'RULES: House Rules, Terms of Service'])
  expect(labels(grouped, false)).toEqual([': ', ': '])
})

test.each([
  ['http://help.example/a', 'https://help.example/a'],
  ['help.example', 'https://help.example/'],
  ['mailto:help@velmora.example', 'mailto:help@velmora.example'],
  ['javascript:alert(1)', undefined],
])('the outside link %s opens as %s', (url, opened) => {
  const open = jest.spyOn(Linking, 'openURL').mockResolvedValue(undefined).mockClear()
  openOutside(secureUrl(url))
  expect(open.mock.calls[0]?.[0]).toBe(opened)
})
