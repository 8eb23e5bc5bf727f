import type { Ref } from 'react'
import { ScrollView, type ScrollViewInstance, type ScrollViewProps } from 'react-native'

/** Browsers would draw each strip on a layer of its own, which slows the scrolling of the page around it. */
const inPage = { transform: [] }

/** Scrolls sideways. */
export function Strip({ style, ...props }: ScrollViewProps & { ref?: Ref<ScrollViewInstance> }) {
  return <ScrollView horizontal showsHorizontalScrollIndicator={false} {...props} style={[inPage, style]} />
}
