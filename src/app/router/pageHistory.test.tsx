import { appStore } from '@/base/appStore'
import { followHistory } from './pageHistory'

const address = () => window.location.hash
/** The browser tells of its steps a moment later. */
const moved = () =>
  new Promise((resolve) => window.addEventListener('popstate', () => setTimeout(resolve), { once: true }))

test('the browser and the app go the same way, whichever moves first', async () => {
  appStore.navRef.current = { has: () => true, show: () => {} }
  followHistory()
  expect(address()).toBe('#/home')

  appStore.navigate('CMS', { route: '/promotions' })
  appStore.navigate('Country', { countryId: 7, event: { no: 'text' } })
  expect(address()).toBe('#/Country?countryId=7')

  const left = moved()
  appStore.goBack()
  await left
  expect([address(), appStore.route]).toEqual(['#/promotions', '/promotions'])

  window.history.back()
  await moved()
  expect([address(), appStore.route, appStore.prevRouteName]).toEqual(['#/home', '/home', ''])

  // Forward is a page that the app has left behind: the address brings it back.
  window.history.forward()
  await moved()
  expect([address(), appStore.route, appStore.prevRouteName]).toEqual(['#/promotions', '/promotions', '/home'])

  const entries = window.history.length
  appStore.navigate('CMS', { route: '/promotions', tab: 'new' })
  expect(window.history.length).toBe(entries)
})
