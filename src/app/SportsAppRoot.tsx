import { AlertHost } from '../ui/AlertHost'
import { createStyle } from '../ui/theme/resolveStyle'
import { ThemedSafeAreaView } from '../ui/themed'
import { RootNavigator } from './RootNavigator'

/** The navigator with everything that lies above it. What comes later lies higher. */
export function SportsAppRoot() {
  return (
    <ThemedSafeAreaView style={styles.root}>
      <RootNavigator />
      <AlertHost />
    </ThemedSafeAreaView>
  )
}

const styles = createStyle({ root: { flex: 1, backgroundColor: '@sportsAppRootBackground' } })
