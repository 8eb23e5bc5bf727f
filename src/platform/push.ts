export interface PushMessage {
  data?: { redirect?: unknown }
  notification?: { body?: unknown }
}

export interface PushService {
  /** The name of this device for messages; nothing where it can't get any. */
  token(): Promise<string | undefined>
  requestPermission(): Promise<boolean>
  /** The system won't let the customer switch messages on from within the app. */
  isBlocked(): boolean
  /** A message has come while the app is on screen. */
  onMessage(listener: (message: PushMessage) => void): void
  /** A message was pressed outside the app, which has opened by it. */
  onOpened(listener: (message: PushMessage) => void): void
}

/** No messages come until the app's shell puts a messaging service in place of this one, before the app starts. */
const silence: PushService = {
  token: async () => undefined,
  requestPermission: async () => true,
  isBlocked: () => false,
  onMessage: () => {},
  onOpened: () => {},
}

export const push = { service: silence }
