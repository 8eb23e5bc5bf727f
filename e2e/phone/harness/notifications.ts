// The double of the notification package.
import { Platform } from 'react-native'

type Listener = (event: object) => void

const received: Listener[] = []
const pressed: Listener[] = []
let permission = { granted: false, canAskAgain: true }
let lastResponse: object | null = null

/** In the shape in which each system delivers a remote message. */
function notificationOf(body: string, data: object) {
  const trigger = Platform.OS === 'ios' ? { payload: data } : { remoteMessage: { data } }
  return { request: { content: { body }, trigger } }
}

export const notifications = {
  /** The customer's answer to the system's question. */
  allows: true,
  /** The device has a token for remote messages. */
  isRegistered: false,
  /** A message comes while the app is on screen. */
  receive: (body: string, data: object): void => received.forEach((listener) => listener(notificationOf(body, data))),
  /** The customer presses a message outside the app. Before `launch`, that is what starts the app. */
  open(body: string, data: object): void {
    const response = (lastResponse = { notification: notificationOf(body, data) })
    for (const listener of pressed) listener(response)
  },
}

export const notificationPackage = {
  AndroidImportance: {},
  setNotificationChannelAsync: async () => {},
  getPermissionsAsync: async () => permission,
  requestPermissionsAsync: async () => (permission = { granted: notifications.allows, canAskAgain: false }),
  async getDevicePushTokenAsync() {
    notifications.isRegistered = true
    return { data: 'device-token' }
  },
  unregisterForNotificationsAsync: async () => void (notifications.isRegistered = false),
  addNotificationReceivedListener: (listener: Listener) => received.push(listener),
  addNotificationResponseReceivedListener: (listener: Listener) => pressed.push(listener),
  getLastNotificationResponse: () => lastResponse,
  clearLastNotificationResponse: () => void (lastResponse = null),
}
