import { useState } from 'react'
import { Pressable, StyleSheet } from 'react-native'
import { TapCounter } from './TapCounter'

/** An invisible area at the lower left, for testers. Screen readers and keyboards skip it. */
export function HiddenTrigger({ onTrigger }: { onTrigger: () => void }) {
  const [taps] = useState(() => new TapCounter(10))
  return (
    <Pressable
      accessible={false}
      tabIndex={-1}
      aria-hidden
      style={styles.area}
      onPress={() => taps.tap() && onTrigger()}
    />
  )
}

const styles = StyleSheet.create({
  area: { position: 'absolute', left: 0, bottom: 0, width: '50%', height: 100 },
})
