import '@/app/boot/fetchFrame'
import { observable, runInAction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { SafeAreaProvider } from 'react-native-safe-area-context'
import { boot } from '@/app/boot/boot'
import { startEarlyFeatures } from '@/app/boot/startEarlyFeatures'
import { appStatusStore } from '@/base/appStatusStore'
import { connectivityStore } from '@/base/connectivityStore'
import { domainStore } from '@/config/domainStore'
import { buildFeature } from '@/config/features'
import { LoadingLogo } from '@/ui/layout/LoadingLogo'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'
import { AppEntry } from './AppEntry'
import { LoadingSpinner } from './LoadingSpinner'

const isDomainKnown = observable.box(false)

/** Runs once, before the first render, so that the boot's requests are on their way while the screen is drawn. */
export async function startUp(): Promise<void> {
  startEarlyFeatures()
  connectivityStore.watch()
  appStatusStore.watchMaintenance()
  await domainStore.getStoredDomain()
  runInAction(() => isDomainKnown.set(true))
  await boot()
}

/** Logo and spinner until the environment is known; then the app starts. */
export const StartupScreen = observer(function StartupScreen() {
  return <SafeAreaProvider>{isDomainKnown.get() ? <AppEntry /> : <Mark />}</SafeAreaProvider>
})

function Mark() {
  if (buildFeature('loadingScreenV2')) return null
  return (
    <ThemedView style={styles.window}>
      <LoadingLogo source="@logo" />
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
})
