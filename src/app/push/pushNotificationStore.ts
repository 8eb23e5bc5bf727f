import dayjs from 'dayjs'
import { makeAutoObservable } from 'mobx'
import { Platform } from 'react-native'
import { Globals } from '@/base/Globals'
import { openLink } from '@/base/webToAppRoute'
import { refusalOf } from '@/core/errors'
import { apiService } from '@/net/apiService'
import { devWarn } from '@/platform/devWarn'
import { push, type PushMessage } from '@/platform/push'
import { inboxStore } from '@/session/account/inboxStore'

const text = (value: unknown) => (typeof value === 'string' ? value : '')

/** Push notifications for this device. */
export class PushNotificationStore {
  /** The banner's text and target. */
  message = { text: '', route: '' }
  isBannerShown = false

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  listen(): void {
    push.service.onOpened((message) => this.onMessage(message, true))
    push.service.onMessage((message) => this.onMessage(message))
  }

  /** Registers this device's push token for the customer who has just logged in. */
  async registerDevice(): Promise<void> {
    if (!Globals.Features('pushNotifications.firebase.enabled') || inboxStore.refusesNotifications) return
    try {
      const deviceToken = await push.service.token()
      if (!deviceToken) return
      await apiService.registerDevice({
        integrationPartner: 'FIREBASE',
        deviceType: Platform.OS.toUpperCase(),
        deviceToken,
        expiryTime: dayjs().add(1, 'month').valueOf(),
      })
    } catch (error) {
      devWarn('This device gets no messages', refusalOf(error).code)
    }
  }

  /**
   * After a logout: what is meant for the last customer must not appear on this device. It asks no feature, as a logout
   * at the start comes before the server's settings.
   */
  async unregisterDevice(): Promise<void> {
    this.clear()
    await push.service.forgetToken()
  }

  /** A message without a target page is ignored. */
  onMessage(message: PushMessage | undefined, opened = false): void {
    const route = text(message?.data?.redirect)
    if (!route) return
    if (opened) return this.navigateToRoute(route)
    if (inboxStore.refusesNotifications) return
    this.message = { text: text(message?.notification?.body), route }
    this.isBannerShown = true
  }

  navigateToRoute(route = this.message.route): void {
    openLink(route)
    this.clear()
  }

  closeBanner(): void {
    this.isBannerShown = false
  }

  clear(): void {
    this.message = { text: '', route: '' }
    this.isBannerShown = false
  }
}

export const pushNotificationStore = new PushNotificationStore()
