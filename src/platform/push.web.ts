import { buildSettings } from '@/brand/buildSettings'
import type { PushMessage, PushService } from './push'
import { siteTitle } from './siteTitle.web'

// Without a push service, a browser gets messages only while the app is open. They arrive over a channel that any
// same-origin page can post to, for example from the console:
//   new BroadcastChannel('push').postMessage({ data: { redirect: '/promotions' }, notification: { body: 'Hello' } })

const tokenKey = 'pushToken'
const hasSource = __DEV__ || buildSettings.sandbox !== ''

type Listener = (message: PushMessage) => void
const listeners: { message?: Listener; opened?: Listener } = {}

const isAllowed = () => typeof Notification !== 'undefined' && Notification.permission === 'granted'

function receive({ data: message }: MessageEvent<PushMessage>): void {
  if (document.visibilityState === 'visible') return listeners.message?.(message)
  if (!isAllowed()) return
  const notice = new Notification(siteTitle, { body: String(message.notification?.body ?? '') })
  notice.onclick = () => {
    window.focus()
    listeners.opened?.(message)
  }
}

const service: PushService = {
  async token() {
    if (!hasSource || !isAllowed()) return undefined
    const token = localStorage.getItem(tokenKey) ?? crypto.randomUUID()
    localStorage.setItem(tokenKey, token)
    return token
  },
  forgetToken: async () => localStorage.removeItem(tokenKey),
  async requestPermission() {
    return typeof Notification !== 'undefined' && (await Notification.requestPermission()) === 'granted'
  },
  isBlocked: () => !hasSource || typeof Notification === 'undefined' || Notification.permission === 'denied',
  onMessage(listener) {
    listeners.message = listener
    if (hasSource) new BroadcastChannel('push').onmessage = receive
  },
  onOpened(listener) {
    listeners.opened = listener
  },
}

export const push = { service }
