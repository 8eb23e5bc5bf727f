/*
 * Groups shared values for text inputs, device traits and font sizes; the device values are read
 * once, when the module loads.
 */
import { device } from '@/platform/device'

/**
 * `as const` keeps the literal types; plain `string` would not fit stricter props.
 */
export const TextInputConstants = {
  keyboardTypeDecimalPad: 'decimal-pad',
  keyboardTypeNumeric: 'numeric',
  returnKeyTypeDone: 'done',
  returnKeyTypeNext: 'next',
} as const

export const Constants = {
  /** The window size at start-up; not updated on rotation. */
  dimensions: { device: { height: device.window.height, width: device.window.width } },
  generic: { textInput: TextInputConstants },
  device: {
    isIos: device.isIos,
    isAndroid: device.isAndroid,
    hasNotch: device.hasNotch,
    isTablet: device.isTablet,
  },
  fontSize: { s: 10, m: 12, l: 14, xl: 16, xxl: 18 },
} as const
