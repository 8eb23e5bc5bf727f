import { lateView } from '@/ui/lazy/lateView'
import { themed } from './themedComponent'

// What few screens use comes with the first of them.
export const ThemedCarousel = themed(lateView(async () => (await import('@/ui/layout/Carousel')).Carousel))
export const ThemedDatePicker = themed(
  lateView(async () => (await import('@/ui/controls/fields/DatePicker')).DatePicker),
)
export const ThemedDateRangePicker = themed(
  lateView(async () => (await import('@/ui/controls/fields/Calendar')).Calendar),
  ['selectedDayColor', 'selectedDayTextColor'],
)

export const ThemedMenu = themed(lateView(async () => (await import('@/ui/overlays/Menu')).Menu))
export const ThemedMenuTrigger = themed(lateView(async () => (await import('@/ui/overlays/Menu')).MenuTrigger))
export const ThemedMenuOptions = themed(lateView(async () => (await import('@/ui/overlays/Menu')).MenuOptions))
