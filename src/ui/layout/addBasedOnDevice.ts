import { device } from '@/platform/device'

/** One of three sizes: Android and the web, iOS without a notch, iOS with one. */
export function addBasedOnDevice<Value>(plain: Value, ios: Value, iosWithNotch: Value): Value {
  if (!device.isIos) return plain
  return device.hasNotch ? iosWithNotch : ios
}
