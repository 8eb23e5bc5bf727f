import { lazyView } from '@/ui/lazy/lazyView'
import { themed } from './themedComponent'

// Rarely used components load lazily.
export const ThemedCarousel = themed(lazyView(async () => (await import('@/ui/layout/Carousel')).Carousel))
export const ThemedDatePicker = themed(
  lazyView(async () => (await import('@/ui/controls/fields/DatePicker')).DatePicker),
)

export const ThemedMenu = themed(lazyView(async () => (await import('@/ui/overlays/Menu')).Menu))
export const ThemedMenuTrigger = themed(lazyView(async () => (await import('@/ui/overlays/Menu')).MenuTrigger))
export const ThemedMenuOptions = themed(lazyView(async () => (await import('@/ui/overlays/Menu')).MenuOptions))
