/*
 * Draws the booted app in one themed column and picks what fills it. A location error together
 * with its feature gives the error screen, and without both the column holds Content, with a live
 * clock after it if that feature is on.
 */
import { StatusBar } from 'expo-status-bar'
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { Globals } from '../base/Globals'
import { jurisdictionStore } from '../config/jurisdictionStore'
import { lockPortrait } from '../platform/orientation'
import { Column } from '../ui/Column'
import { HeaderClock } from '../ui/HeaderClock'
import { lateView } from '../ui/lateView'
import { lazyView } from '../ui/lazyView'
import { createStyle } from '../ui/theme/resolveStyle'
import { ThemedView } from '../ui/themed'
import { openGallery } from './openGallery'
import { SportsAppRoot } from './SportsAppRoot'

const GeolocationErrorScreen = lazyView(
  async () => (await import('../session/location/GeolocationErrorScreen')).GeolocationErrorScreen,
)
/**
 * Chosen once as the module loads, so that the component type stays the same between renders. A
 * type made during a render would mount the whole app anew each time.
 */
const Content = openGallery ? lateView(openGallery) : SportsAppRoot

/** The booted app. */
export const AppRoot = observer(function AppRoot() {
  useEffect(lockPortrait, [])
  // The feature must be exactly true: another truthy value leaves the normal content in place
  // despite the error.
  const hasNoLocation = jurisdictionStore.geolocationError && Globals.Features('geolocationAcceptingView') === true
  return (
    <ThemedView style={styles.window}>
      <StatusBar style="light" />
      <Column>
        {hasNoLocation ? <GeolocationErrorScreen /> : <Content />}
        {!hasNoLocation && Globals.Features('footer.showLiveClock') === true && <HeaderClock />}
      </Column>
    </ThemedView>
  )
})

const styles = createStyle({ window: { flex: 1, backgroundColor: '@appBackground' } })
