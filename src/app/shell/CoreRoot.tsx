import { useEffect, useState, type ComponentType } from 'react'
import { StyleSheet, Text, View } from 'react-native'
import type { SkinProps } from '@/config/brandTypes'
import { jurisdictionStore } from '@/config/jurisdictionStore'
import { devWarn } from '@/platform/devWarn'

const firstPause = 1000
const longestPause = 30_000

/**
 * Determines the jurisdiction, then loads the startup screen. Everything behind that screen reads the configuration, so
 * its code loads only afterwards.
 */
export function CoreRoot(skin: SkinProps) {
  const [Startup, setStartup] = useState<ComponentType>()
  const [hasFailed, setHasFailed] = useState(false)

  useEffect(() => {
    // Silences third-party console output in production.
    // oxlint-disable-next-line no-console
    if (!__DEV__) console.log = () => {}

    const loadStartup = async (pause = firstPause): Promise<void> => {
      try {
        const { startUp, StartupScreen } = await import('./StartupScreen')
        void startUp()
        setStartup(() => StartupScreen)
      } catch (error) {
        devWarn('The startup screen could not be loaded', error)
        setHasFailed(true)
        setTimeout(() => void loadStartup(Math.min(pause * 2, longestPause)), pause)
      }
    }
    void jurisdictionStore.init(skin).then(() => loadStartup())
    // Once per process: a change of jurisdiction restarts it.
    // oxlint-disable-next-line react-hooks/exhaustive-deps
  }, [])

  if (Startup) return <Startup />
  if (!hasFailed) return null
  return (
    <View style={styles.window}>
      <Text style={styles.text}>The app could not be loaded yet. Check your connection; we keep trying.</Text>
    </View>
  )
}

/** The theme is not available yet. */
const styles = StyleSheet.create({
  window: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 24, backgroundColor: 'black' },
  text: { fontSize: 16, lineHeight: 22, textAlign: 'center', color: 'white' },
})
