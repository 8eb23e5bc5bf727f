import { storage } from './storage'

const idKey = 'deviceId'

/** From this width on the app is one centred column, and everything sized by the window uses the column. */
const columnWidth = 560
const wideWindow = 600

export const device = {
  isIos: false,
  isAndroid: false,
  hasNotch: false,
  isTablet: false,
  model: 'web',
  appVersion: '1.0.0',
  buildNumber: '1',
  window: {
    width: window.innerWidth >= wideWindow ? columnWidth : window.innerWidth,
    height: window.innerHeight,
  },
  async uniqueId(): Promise<string> {
    const stored = await storage.getItem(idKey)
    if (stored) return stored
    const fresh = crypto.randomUUID()
    await storage.setItem(idKey, fresh)
    return fresh
  },
}
