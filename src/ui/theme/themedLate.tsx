import { Checkbox } from '@/ui/controls/Checkbox'
import { Tab, TabBar, Tabs } from '@/ui/controls/Tabs'
import { Flex, FlexItem } from '@/ui/layout/Flex'
import { Grid } from '@/ui/layout/Grid'
import { lazyView } from '@/ui/lazy/lazyView'
import { fieldPlaceholder, placeholder } from '@/ui/lazy/placeholder'
import { themed } from './themedComponent'

export const ThemedCheckbox = themed(Checkbox)
export const ThemedFlex = themed(Flex)
export const ThemedFlexItem = themed(FlexItem)
export const ThemedGrid = themed(Grid)

export const ThemedTabBar = themed(TabBar)
export const ThemedTabs = themed(Tabs, [
  'tabBarActiveTextColor',
  'tabBarInactiveTextColor',
  'tabBarBackgroundColor',
  'tabBarUnderlineStyle',
])
/**
 * Wraps the same `Tabs` as `ThemedTabs` but resolves other props: a token in
 * `tabBarActiveTextColor` would reach `Tabs` unresolved here, as `themed` touches just `style` and
 * the listed names.
 */
export const ThemedNBTabs = themed(Tabs, ['tabContainerStyle', 'tabBarUnderlineStyle'])
/** Its styles are resolved by Tabs, which renders it. */
export const ThemedNBTab = Tab

// Rarely used components load lazily.
export const ThemedCarousel = themed(
  lazyView(async () => (await import('@/ui/layout/Carousel')).Carousel, { loading: placeholder(160) }),
)
export const ThemedDatePicker = themed(
  lazyView(async () => (await import('@/ui/controls/fields/DatePicker')).DatePicker, { loading: fieldPlaceholder }),
)

export const ThemedMenu = themed(lazyView(async () => (await import('@/ui/overlays/Menu')).Menu, { loading: null }))
export const ThemedMenuTrigger = themed(
  lazyView(async () => (await import('@/ui/overlays/Menu')).MenuTrigger, { loading: null }),
)
export const ThemedMenuOptions = themed(
  lazyView(async () => (await import('@/ui/overlays/Menu')).MenuOptions, { loading: null }),
)
