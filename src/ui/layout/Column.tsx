import { StyleSheet, useWindowDimensions, View, type ViewProps } from 'react-native'
import { columnOf } from '@/platform/column'

/** Fills the window; a wide window shows it as one centred column. */
export function Column({ style, ...props }: ViewProps) {
  const { width } = useWindowDimensions()
  return <View {...props} style={[styles.column, { maxWidth: columnOf(width) }, style]} />
}

const styles = StyleSheet.create({ column: { flex: 1, width: '100%', alignSelf: 'center' } })
