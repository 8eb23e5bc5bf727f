/*
 * Tests both menu trees through the filter that the real menu uses, comparing the rows by icon.
 * State lives in shared stores, so the setup before each test puts back the navigation, features,
 * products and customer. Opened pages are recorded in `shown` instead of being displayed.
 */
import { appStore } from '@/base/appStore'
import { overrideFeatures } from '@/config/features'
import { setCustomer } from '@/core/test/setCustomer'
import { isFieldDisplayed } from '@/forms/formSlots'
import { segmentStore } from '@/net/segmentStore'
import { fakeServer } from '@/test/fakeServer'
import { alertQueue } from '@/ui/overlays/alertQueue'
import { accountSections } from './accountSections'
import { shownSections } from './MenuSection'
import { productSections } from './productSections'

const shown: string[] = []

beforeEach(() => {
  fakeServer()
  shown.length = 0
  // Records the last page of the stack that is to be shown, which is the one on top.
  appStore.navRef.current = { show: (pages) => shown.push(pages.at(-1)!.routeName) }
  appStore.features = overrideFeatures({ livechat: { zendesk: { key: 'key' } } })
  segmentStore.productVisibility = {}
  setCustomer(null)
})

/** Translations are not loaded here, so rows are identified by icon. */
const iconsOf = (sections = shownSections(accountSections(), false)) =>
  sections.map(({ rows }) => rows.map(({ icon }) => icon).join(' '))

/**
 * One string for each account section. The `account` row is left out because the account page does
 * not show it, and the test adds it for the drawer.
 */
const own = ['withdraw deposit gift', 'ticket check', 'cash document', 'settings pencil mail alert history']

test('a visitor gets the login rows, a customer the account rows', () => {
  expect(iconsOf()).toEqual(['search home account user-plus', 'chat'])

  setCustomer({ accountId: 7, selfLimits: [] })
  segmentStore.productVisibility = { casino: true }
  expect(iconsOf()).toEqual(['search casino home', `account ${own[0]}`, ...own.slice(1), 'chat'])
  expect(iconsOf(shownSections(accountSections(), true))).toEqual(own)

  // The setup does not reset this slot, so the test itself sets it back to false at the end.
  isFieldDisplayed.fill((name) => name === 'strongAuthentication')
  expect(iconsOf().at(-2)).toBe('settings pencil mail shield alert history')
  isFieldDisplayed.fill(() => false)
})

test('during a time-out some pages are replaced by a notice', () => {
  setCustomer({ accountId: 7, selfLimits: [{ name: 'timeout', value: String(Date.now()) }] })
  const press = (icon: string) =>
    accountSections()
      .flatMap(({ rows }) => rows)
      .find((row) => row.icon === icon)
      ?.link()

  // The customer is in a time-out, but without the feature the page still opens.
  press('gift')
  expect(shown).toEqual(['PROMOTIONS_VIEW'])
  appStore.features = overrideFeatures({ timeoutScreenEnabled: true })
  press('gift')
  expect(alertQueue.current?.title).toBe('TIMEOUT')
  // Withdrawal is not among the closed pages, so it opens even with the notice enabled.
  press('withdraw')
  expect(shown).toEqual(['PROMOTIONS_VIEW', 'WITHDRAWAL_VIEW'])
})

test('products keep their own order, each once, whatever the server sends', () => {
  appStore.features = overrideFeatures({ drawerMenu: { additionalProductItems: ['myBets', 'casino'] } })
  segmentStore.productVisibility = { casino: true, inplayBetting: false, sportsbook: true, lotto: true }
  // `casino` is offered by both sources yet appears once, `lotto` has no entry and is ignored, and
  // `inplayBetting` counts by its key although its value is false.
  expect(iconsOf(shownSections(productSections(), false))).toEqual(['home mybets live casino'])
  // Product rows carry no `onAccountPage`, so nothing remains.
  expect(shownSections(productSections(), true)).toEqual([])
})
