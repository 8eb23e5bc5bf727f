import { StyleSheet, type TextStyle, type ViewStyle } from 'react-native'
import { appStore } from '@/base/appStore'
import { baseTextStyle } from '@/ui/theme/baseTextStyle'
import { resolveStyle } from '@/ui/theme/resolveStyle'
import type { ThemedStyleProp } from '@/ui/theme/themedStyle'

/**
 * Memoises styles by state combination, so that a price move is only a lookup. The cache resets when the features
 * change, as the server may set them at boot.
 */
export function stateStyles<Look>(build: (states: number) => Look): (states: number) => Look {
  const tables = new WeakMap<object, Map<number, Look>>()
  return (states) => {
    const features = appStore.liveFeatures
    let table = tables.get(features)
    if (!table) tables.set(features, (table = new Map()))
    let look = table.get(states)
    if (!look) table.set(states, (look = build(states)))
    return look
  }
}

/** Flattens themed styles into one plain style, with no tokens left to resolve at render. */
export const viewStyle = (...parts: ThemedStyleProp[]): ViewStyle => flat(parts)

export const textStyle = (...parts: ThemedStyleProp[]): TextStyle => flat([baseTextStyle as ThemedStyleProp, ...parts])

function flat(parts: ThemedStyleProp[]): ViewStyle & TextStyle {
  const style = StyleSheet.flatten(resolveStyle(parts) as (ViewStyle & TextStyle)[]) ?? {}
  return StyleSheet.create({ style }).style as ViewStyle & TextStyle
}
