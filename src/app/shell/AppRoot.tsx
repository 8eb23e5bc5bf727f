/*
 * Lays out the booted app in a column: the main content, or an error screen when the location is
 * missing, and an optional clock. The larger parts are lazy views, so their code is requested when
 * needed.
 */
import { StatusBar } from 'expo-status-bar'
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { openGallery } from '@/app/gallery/openGallery'
import { Globals } from '@/base/Globals'
import { jurisdictionStore } from '@/config/jurisdictionStore'
import { lockPortrait } from '@/platform/orientation'
import { Column } from '@/ui/layout/Column'
import { lazyView } from '@/ui/lazy/lazyView'
import { placeholder } from '@/ui/lazy/placeholder'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'
import { SportsAppRoot } from './SportsAppRoot'

const GeolocationErrorScreen = lazyView(
  async () => (await import('@/session/location/GeolocationErrorScreen')).GeolocationErrorScreen,
  { loading: null },
)
const HeaderClock = lazyView(async () => (await import('@/ui/header/HeaderClock')).HeaderClock, {
  kind: 'decoration',
  loading: placeholder(14),
})
/**
 * Chosen once, when the module is evaluated: the gallery if there is a function to open it,
 * otherwise the sports app.
 */
const Content = openGallery ? lazyView(openGallery, { loading: null }) : SportsAppRoot

/** The booted app. */
export const AppRoot = observer(function AppRoot() {
  useEffect(lockPortrait, [])
  // Both conditions are needed. A location error without this feature still shows the normal
  // content, and the strict comparison treats an unset feature as off.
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
