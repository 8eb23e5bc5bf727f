import { StatusBar } from 'expo-status-bar'
import { useEffect } from 'react'
import { lockPortrait } from '../platform/orientation'
import { Column } from '../ui/Column'
import { createStyle } from '../ui/theme/resolveStyle'
import { ThemedView } from '../ui/themed'
import { SportsAppRoot } from './SportsAppRoot'

/** The booted app. */
export function AppRoot() {
  useEffect(lockPortrait, [])
  return (
    <ThemedView style={styles.window}>
      <StatusBar style="light" />
      <Column>
        <SportsAppRoot />
      </Column>
    </ThemedView>
  )
}

const styles = createStyle({ window: { flex: 1, backgroundColor: '@appBackground' } })
