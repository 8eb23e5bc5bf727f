import * as Notifications from 'expo-notifications'
import { observable, runInAction } from 'mobx'
import { AppState, Platform } from 'react-native'
import { devWarn } from './devWarn'

export interface PushMessage {
  data?: { redirect?: unknown }
  notification?: { body?: unknown }
}

export interface PushService {
  /** The device's push token; undefined where push is unavailable. */
  token(): Promise<string | undefined>
  /** The device gets no more messages, until the next `token`. */
  forgetToken(): Promise<void>
  requestPermission(): Promise<boolean>
  /** The system does not allow enabling notifications from within the app. */
  isBlocked(): boolean
  /** A message arrived while the app is in the foreground. */
  onMessage(listener: (message: PushMessage) => void): void
  /** The app was opened by pressing a notification. */
  onOpened(listener: (message: PushMessage) => void): void
}

const isBlocked = observable.box(false)

function notePermission({ granted, canAskAgain }: Notifications.NotificationPermissionsStatus): boolean {
  runInAction(() => isBlocked.set(!granted && !canAskAgain))
  return granted
}

function readPermission(): void {
  Notifications.getPermissionsAsync().then(notePermission, (error: unknown) =>
    devWarn('The notification permission could not be read', error),
  )
}

/** A message's own fields arrive in the trigger: as `payload` on iOS, in `remoteMessage` on Android. */
function messageOf({ request: { content, trigger } }: Notifications.Notification): PushMessage {
  const { payload, remoteMessage } = (trigger ?? {}) as Partial<Notifications.PushNotificationTrigger>
  return { data: { ...payload, ...remoteMessage?.data, ...content.data }, notification: { body: content.body } }
}

let forgetting = Promise.resolve()

const service: PushService = {
  async token() {
    // A token that is read while the device deletes it would be gone a moment later.
    await forgetting.catch(() => {})
    return String((await Notifications.getDevicePushTokenAsync()).data)
  },
  forgetToken: () => (forgetting = Notifications.unregisterForNotificationsAsync()),
  async requestPermission() {
    // Android asks the customer only once the app has a channel.
    if (Platform.OS === 'android')
      await Notifications.setNotificationChannelAsync('default', {
        name: 'Messages',
        importance: Notifications.AndroidImportance.DEFAULT,
      })
    return notePermission(await Notifications.requestPermissionsAsync())
  },
  isBlocked: () => isBlocked.get(),
  onMessage(listener) {
    Notifications.addNotificationReceivedListener((notification) => listener(messageOf(notification)))
    readPermission()
    // The customer may come back from the system's settings.
    AppState.addEventListener('change', (state) => state === 'active' && readPermission())
  },
  onOpened(listener) {
    const open = (response: Notifications.NotificationResponse | null) => {
      if (!response) return
      // Or a restart of the app would open the same page again.
      Notifications.clearLastNotificationResponse()
      listener(messageOf(response.notification))
    }
    Notifications.addNotificationResponseReceivedListener(open)
    open(Notifications.getLastNotificationResponse())
  },
}

export const push = { service }
