import { lazyView } from '@/ui/lazy/lazyView'
import { fieldRoom, room } from '@/ui/lazy/room'
import { themed } from './themedComponent'

// Rarely used components load lazily.
export const ThemedCarousel = themed(
  lazyView(async () => (await import('@/ui/layout/Carousel')).Carousel, { loading: room(160) }),
)
export const ThemedDatePicker = themed(
  lazyView(async () => (await import('@/ui/controls/fields/DatePicker')).DatePicker, { loading: fieldRoom }),
)

export const ThemedMenu = themed(lazyView(async () => (await import('@/ui/overlays/Menu')).Menu, { loading: null }))
export const ThemedMenuTrigger = themed(
  lazyView(async () => (await import('@/ui/overlays/Menu')).MenuTrigger, { loading: null }),
)
export const ThemedMenuOptions = themed(
  lazyView(async () => (await import('@/ui/overlays/Menu')).MenuOptions, { loading: null }),
)
