/*
 * Shows one of two maintenance pages, chosen by a build feature; the second comes from a lazily
 * loaded module. The first has a button that asks the server again and a hidden trigger that
 * overrides maintenance mode and leads to the environment selector. Neither action closes the page
 * from here: they go through appStatusStore.
 */
import { useState } from 'react'
import { StyleSheet } from 'react-native'
import { HiddenTrigger } from '@/app/selector/HiddenTrigger'
import { appStatusStore } from '@/base/appStatusStore'
import { appStore, openLogin } from '@/base/appStore'
import { domainStore } from '@/config/domainStore'
import { buildFeature } from '@/config/features'
import { loginStore } from '@/session/login/loginStore'
import { Button } from '@/ui/controls/Button'
import { capitalised } from '@/ui/format/texts'
import { Column } from '@/ui/layout/Column'
import { lazyView } from '@/ui/lazy/lazyView'
import { desiredSkinTheme } from '@/ui/theme/desiredSkinTheme'
import { gradient } from '@/ui/theme/gradient'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedImage, ThemedText, ThemedView } from '@/ui/theme/themed'
import { openSelector } from './LoadingScreen'

const MaintenancePageV2 = lazyView(async () => (await import('./LoadingVariants')).MaintenancePageV2, { loading: null })

/** Shown during maintenance, until a probe finds the server open again. */
export function MaintenancePage() {
  return buildFeature('maintenancePageV2') ? <MaintenancePageV2 /> : <MaintenancePageV1 />
}

function MaintenancePageV1() {
  const [isProbing, setIsProbing] = useState(false)
  const probe = async () => {
    setIsProbing(true)
    // The answer isn't read here. The page only waits for the check to finish, so that the button
    // stays busy meanwhile.
    await appStatusStore.isSiteInMaintenanceMode()
    setIsProbing(false)
  }
  return (
    <ThemedView style={[{ flex: 1 }, glow()]}>
      <Column style={[column, { backgroundColor: desiredSkinTheme.maintenancePageWrapper }]}>
        <ThemedImage accessibilityLabel={domainStore.config.fullname} source="@logo_vertical" style={styles.logo} />
        <ThemedText accessibilityRole="header" style={styles.title}>
          {capitalised(`${domainStore.config.fullname} is currently undergoing maintenance!`)}
        </ThemedText>
        <ThemedText style={styles.hint}>The app will reopen as soon as we are done.</ThemedText>
        <Button label="Try again" icon="retry" busy={isProbing} onPress={probe} style={styles.retry} />
        <HiddenTrigger onTrigger={passMaintenance} />
      </Column>
    </ThemedView>
  )
}

/** Lets a tester in, until the selector is closed. */
function passMaintenance(): void {
  // The override is set before the mode is cleared, so that whatever reacts to the cleared mode
  // runs with the override already requested.
  appStatusStore.setOverrideMaintenanceMode(true)
  appStatusStore.setMaintenanceMode(false)
  // Once the app has booted, the selector is reached through the login: showSelector is handed
  // over, not called here. Before that, the loading screen's own selector is opened directly.
  if (appStore.appBootComplete) openLogin(showSelector)
  else openSelector()
}

function showSelector(): void {
  // Closes the login modal first, so that it isn't left open along with the selector.
  loginStore.toggleLoginModal(false)
  domainStore.onToggleEnvSelector()
}

/**
 * A radial gradient lists its colours from the inside out, so the primary colour is in the centre
 * and the secondary one at the edge.
 */
function glow() {
  const { maintenancePagePrimaryGradient: centre, maintenancePageSecondaryGradient: edge } = desiredSkinTheme
  return gradient(`radial-gradient(${centre}, ${edge})`)
}

const { column } = StyleSheet.create({
  column: { alignItems: 'center', justifyContent: 'center', paddingHorizontal: 24, paddingTop: 40 },
})

const styles = createStyle({
  logo: { width: 200, height: 150, marginBottom: 24, resizeMode: 'contain' },
  title: { fontSize: 18, lineHeight: 24, fontWeight: '700', textAlign: 'center', color: '@extraText' },
  hint: { marginTop: 6, fontSize: 14, lineHeight: 20, textAlign: 'center', color: '@light2' },
  retry: { marginTop: 20, width: 180 },
})
