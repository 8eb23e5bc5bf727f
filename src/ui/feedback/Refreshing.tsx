import type { ReactNode } from 'react'
import { StyleSheet, View, type ViewStyle } from 'react-native'

interface RefreshingProps {
  active: boolean
  /** The content stays dimmed, but is no longer announced as loading. */
  hasFailed?: boolean
  style?: ViewStyle
  children: ReactNode
}

/** Dims content from an earlier visit until the server has confirmed it, so that an old price never looks current. */
export function Refreshing({ active, hasFailed, style, children }: RefreshingProps) {
  return (
    <View aria-busy={active && !hasFailed} collapsable={false} style={[style, active && styles.dimmed]}>
      {children}
    </View>
  )
}

const styles = StyleSheet.create({ dimmed: { opacity: 0.5 } })
