import { lateView } from './lateView'
import { PickerItem } from './PickerItem'
import { themed } from './theme/themedComponent'

// One value out of a list looks the same on every platform.
export const ThemedPicker = themed(lateView(async () => (await import('./Picker')).Picker))
export const ThemedAndroidPicker = ThemedPicker
export const ThemedIOSPicker = ThemedPicker
export const ThemedPickerItem = PickerItem
