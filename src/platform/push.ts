export interface PushMessage {
  data?: { redirect?: unknown }
  notification?: { body?: unknown }
}

export interface PushService {
  /** The device's push token; undefined where push is unavailable. */
  token(): Promise<string | undefined>
  requestPermission(): Promise<boolean>
  /** The system does not allow enabling notifications from within the app. */
  isBlocked(): boolean
  /** A message arrived while the app is in the foreground. */
  onMessage(listener: (message: PushMessage) => void): void
  /** The app was opened by pressing a notification. */
  onOpened(listener: (message: PushMessage) => void): void
}

/** No-op until the native shell installs a messaging service, before the app starts. */
const silence: PushService = {
  token: async () => undefined,
  requestPermission: async () => true,
  isBlocked: () => false,
  onMessage: () => {},
  onOpened: () => {},
}

export const push = { service: silence }
