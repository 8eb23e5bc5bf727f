import type { ReactNode } from 'react'
import { View, type ViewProps, type ViewStyle } from 'react-native'

// The browser moves it without a script, and knows itself whether the customer wants less movement.
const rule = document.createElement('style')
rule.textContent =
  '@keyframes blink{to{opacity:0}}@media(prefers-reduced-motion:no-preference){[data-blink]{animation:blink .5s infinite alternate}}'
document.head.append(rule)

const marked = { dataSet: { blink: '' } } as ViewProps

/** Fades its children out and in, half a second each. */
export function Blink({ at, children }: { at: ViewStyle; children: ReactNode }) {
  return (
    <View {...marked} style={at}>
      {children}
    </View>
  )
}
