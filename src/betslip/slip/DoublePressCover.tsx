import { useEffect, useState } from 'react'
import { StyleSheet, View, type ViewStyle } from 'react-native'
import { HALF_SECOND } from '../../ui/utils'
import { heldPress } from './heldPress'

/** Lies for a moment over what has just come up where something else was pressed: the second press was meant for that. */
export function DoublePressCover({ style }: { style?: ViewStyle }) {
  const [isNew, setIsNew] = useState(true)
  useEffect(() => {
    const timer = setTimeout(() => setIsNew(false), HALF_SECOND)
    return () => clearTimeout(timer)
  }, [])
  return isNew ? <View {...heldPress} style={[StyleSheet.absoluteFill, style]} /> : null
}
