import { Platform, type GestureResponderEvent } from 'react-native'
import { openOutside } from '@/platform/links/openOutside'

export interface LinkTarget {
  /** Where a link leads: a path of the app, which `onPress` opens, or a URL outside, which needs no `onPress`. */
  to?: string | undefined
  onPress?: ((event: GestureResponderEvent) => unknown) | undefined
}

/** Browsers follow an address without asking the app, so a script must not become one. */
const outside = /^(https?|mailto|tel):/i

function hrefOf(to: string): string | undefined {
  if (to.startsWith('/')) return `#${encodeURI(to)}`
  return outside.test(to) ? to : undefined
}

/** Gives a link its address, so that browsers can copy it and open it in another tab. */
export function linkTo({ to, onPress = to ? () => openOutside(to) : undefined }: LinkTarget) {
  const href = Platform.OS === 'web' && to ? hrefOf(to) : undefined
  if (!href || !onPress) return { onPress, href: undefined }
  return {
    href,
    onPress(event: GestureResponderEvent) {
      const { ctrlKey, metaKey, shiftKey } = event as unknown as MouseEvent
      if (ctrlKey || metaKey || shiftKey) return
      event.preventDefault()
      onPress(event)
    },
  }
}
