import { lazyView } from '@/ui/lazy/lazyView'
import { fieldRoom } from '@/ui/lazy/room'
import { themed } from '@/ui/theme/themedComponent'
import { PickerItem } from './PickerItem'

// A select field that looks the same on every platform.
export const ThemedPicker = themed(lazyView(async () => (await import('./Picker')).Picker, { loading: fieldRoom }))
export const ThemedPickerItem = PickerItem
