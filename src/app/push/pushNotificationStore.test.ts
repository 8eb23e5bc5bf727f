import { appStore, type Visit } from '@/base/appStore'
import { overrideFeatures } from '@/config/features'
import { push, type PushMessage } from '@/platform/push'
import { storage } from '@/platform/storage'
import { inboxStore } from '@/session/account/inboxStore'
import { fakeServer } from '@/test/fakeServer'
import { PushNotificationStore } from './pushNotificationStore'

jest.mock('@/platform/secureStorage')

const promotions: PushMessage = { data: { redirect: '/promotions' }, notification: { body: 'A free bet for you' } }
let shown: string | undefined

beforeEach(async () => {
  shown = undefined
  appStore.navRef.current = { show: (pages: Visit[]) => (shown = pages.at(-1)?.route) }
  jest.spyOn(push.service, 'requestPermission').mockResolvedValue(true)
  jest.spyOn(push.service, 'token').mockResolvedValue('device-1')
  await inboxStore.updateNotificationSettings(true)
})

test.each<[what: string, message: PushMessage | undefined, opened: boolean, banner: string, page: string | undefined]>([
  ['a message while the app is open', promotions, false, 'A free bet for you', undefined],
  ['a message that has opened the app', promotions, true, '', '/promotions'],
  ['a message that leads nowhere', { notification: { body: 'Hello' } }, false, '', undefined],
  ['no message at all', undefined, true, '', undefined],
])('%s', (_, message, opened, banner, page) => {
  const store = new PushNotificationStore()
  store.onMessage(message, opened)
  expect([store.isBannerShown, store.message.text, shown]).toEqual([banner !== '', banner, page])
})

test('pressing the banner follows the message, closing it does not', () => {
  const store = new PushNotificationStore()
  store.onMessage(promotions)
  store.closeBanner()
  expect([store.isBannerShown, shown]).toEqual([false, undefined])
  store.onMessage(promotions)
  store.navigateToRoute()
  expect([store.isBannerShown, store.message.route, shown]).toEqual([false, '', '/promotions'])
})

describe('the device is registered', () => {
  const register = async (enabled: boolean) => {
    appStore.features = overrideFeatures({ pushNotifications: { firebase: { enabled } } })
    const sent = fakeServer({ status: 'SUCCESS' })
    await new PushNotificationStore().registerDevice()
    return sent.map(({ body }) => JSON.parse(String(body)))
  }

  test('only when the feature is on and the customer wants notifications', async () => {
    expect(await register(false)).toEqual([])
    expect(await register(true)).toEqual([
      { integrationPartner: 'FIREBASE', deviceType: 'WEB', deviceToken: 'device-1', expiryTime: expect.any(Number) },
    ])
    await inboxStore.updateNotificationSettings(false)
    expect(await register(true)).toEqual([])
  })
})

test('the choice persists across a restart, and the system permission overrides it', async () => {
  await inboxStore.updateNotificationSettings(false)
  expect(await storage.getItem('notificationPermission')).toBe('false')
  const store = new PushNotificationStore()
  store.onMessage(promotions)
  expect(store.isBannerShown).toBe(false)
  jest.spyOn(push.service, 'requestPermission').mockResolvedValue(false)
  await inboxStore.updateNotificationSettings(true)
  expect(inboxStore.hasPermissions()).toBe(false)
})
