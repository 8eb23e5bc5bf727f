import { useRef, useState, type ComponentRef } from 'react'
import { KeyboardAvoidingView, View, type ScrollViewProps } from 'react-native'
import { PageScrollView } from './PageList'

/** Shrinks to the space above the keyboard, whereupon Android scrolls the focused field into view. */
export function KeyboardAwareScrollView(props: ScrollViewProps) {
  const frame = useRef<ComponentRef<typeof View>>(null)
  const [top, setTop] = useState(0)
  // The avoiding view knows only its place in its parent. Without the headers above, it would shrink too little.
  const measure = () => frame.current?.measure((_x, _y, _width, _height, _pageX, pageY) => setTop(pageY))
  return (
    <View ref={frame} onLayout={measure} style={fill}>
      <KeyboardAvoidingView behavior="padding" keyboardVerticalOffset={top} style={fill}>
        <PageScrollView keyboardShouldPersistTaps="handled" {...props} />
      </KeyboardAvoidingView>
    </View>
  )
}

const fill = { flex: 1 }
