import { lazyView } from '@/ui/lazy/lazyView'
import { fieldPlaceholder } from '@/ui/lazy/placeholder'
import { themed } from '@/ui/theme/themedComponent'
import { PickerItem } from './PickerItem'

// A select field that looks the same on every platform.
export const ThemedPicker = themed(
  lazyView(async () => (await import('./Picker')).Picker, { loading: fieldPlaceholder }),
)
export const ThemedPickerItem = PickerItem
