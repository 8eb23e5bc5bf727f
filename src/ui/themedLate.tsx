/*
 * Wraps components that `lateView` imports on demand, so that their styles accept token
 * references. The three menu parts import one module, which is evaluated once.
 */
import { lateView } from './lateView'
import { themed } from './theme/themedComponent'

// What few screens use comes with the first of them.
export const ThemedCarousel = themed(lateView(async () => (await import('./Carousel')).Carousel))
export const ThemedDatePicker = themed(lateView(async () => (await import('./DatePicker')).DatePicker))
/**
 * Both colours are props outside `style`, so `themed` resolves them because they are listed.
 */
export const ThemedDateRangePicker = themed(
  lateView(async () => (await import('./Calendar')).Calendar),
  ['selectedDayColor', 'selectedDayTextColor'],
)

export const ThemedMenu = themed(lateView(async () => (await import('./Menu')).Menu))
export const ThemedMenuTrigger = themed(lateView(async () => (await import('./Menu')).MenuTrigger))
export const ThemedMenuOptions = themed(lateView(async () => (await import('./Menu')).MenuOptions))
