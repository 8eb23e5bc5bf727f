import '@/app/boot/fetchFrame'
import { useEffect, useState } from 'react'
import { SafeAreaProvider } from 'react-native-safe-area-context'
import { boot } from '@/app/boot/boot'
import { startEarlyFeatures } from '@/app/boot/startEarlyFeatures'
import { appStatusStore } from '@/base/appStatusStore'
import { connectivityStore } from '@/base/connectivityStore'
import { domainStore } from '@/config/domainStore'
import { buildFeature } from '@/config/features'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedImage, ThemedView } from '@/ui/theme/themed'
import { AppEntry } from './AppEntry'
import { LoadingSpinner } from './LoadingSpinner'

/** Logo and spinner until the environment is known; then the app starts. */
export function StartupScreen() {
  const [isReady, setIsReady] = useState(false)
  useEffect(() => {
    startEarlyFeatures()
    connectivityStore.watch()
    appStatusStore.watchMaintenance()
    void domainStore.getStoredDomain().then(() => {
      setIsReady(true)
      void boot()
    })
  }, [])
  return <SafeAreaProvider>{isReady ? <AppEntry /> : <Mark />}</SafeAreaProvider>
}

function Mark() {
  if (buildFeature('loadingScreenV2')) return null
  return (
    <ThemedView style={styles.window}>
      <ThemedImage source="@logo" style={styles.logo} />
      <LoadingSpinner />
    </ThemedView>
  )
}

const styles = createStyle({
  window: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '@loadingScreenContainerBackground',
  },
  logo: {
    width: '@loadingLogoWidth',
    height: '@loadingLogoHeight',
    marginBottom: '@loadingLogoMarginBottom',
    resizeMode: 'contain',
  },
})
