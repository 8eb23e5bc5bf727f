/*
 * Gives browsers the same `device` members with fixed values, except for the window's size and an
 * id kept in storage.
 */
import { storage } from '@/platform/storage'
import { columnOf } from './column'

/**
 * Under another key, browsers would lose their stored id and get a new one.
 */
const idKey = 'deviceId'

export const device = {
  isIos: false,
  isAndroid: false,
  hasNotch: false,
  isTablet: false,
  model: 'web',
  appVersion: '1.0.0',
  buildNumber: '1',
  window: { width: columnOf(window.innerWidth), height: window.innerHeight },
  async uniqueId(): Promise<string> {
    const stored = await storage.getItem(idKey)
    if (stored) return stored
    const fresh = crypto.randomUUID()
    await storage.setItem(idKey, fresh)
    return fresh
  },
}
