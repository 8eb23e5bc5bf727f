import type { Ref } from 'react'
import { ScrollView, type ScrollViewInstance, type ScrollViewProps } from 'react-native'

/** Browsers would give each strip its own compositing layer, which slows the page's scrolling. */
const inPage = { transform: [] }

/** A horizontal scroll view. */
export function Strip({ style, ...props }: ScrollViewProps & { ref?: Ref<ScrollViewInstance> }) {
  return <ScrollView horizontal showsHorizontalScrollIndicator={false} {...props} style={[inPage, style]} />
}
