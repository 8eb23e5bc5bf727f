import { useRef, useState, type ComponentRef, type ReactNode } from 'react'
import { KeyboardAvoidingView, View } from 'react-native'

/** Fills a page, and shrinks to the space above the keyboard. */
export function PageAboveKeyboard({ children }: { children: ReactNode }) {
  const frame = useRef<ComponentRef<typeof View>>(null)
  const [top, setTop] = useState(0)
  // The avoiding view knows only its place in its parent. Without the headers above, it would shrink too little.
  const measure = () => frame.current?.measure((_x, _y, _width, _height, _pageX, pageY) => setTop(pageY))
  return (
    <View ref={frame} onLayout={measure} style={fill}>
      <KeyboardAvoidingView behavior="padding" keyboardVerticalOffset={top} style={fill}>
        {children}
      </KeyboardAvoidingView>
    </View>
  )
}

const fill = { flex: 1 }
