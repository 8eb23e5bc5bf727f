/*
 * Builds what the window shows while the app boots or is offline: a brand mark, a progress part
 * and the testers' hidden entries. Build features choose the mark, while the connectivity, status
 * and boot stores choose between an offline notice, a failure notice and a spinner. The hidden
 * area calls `openSelector`, which leads to the login form mounted beside the column.
 */
import { observer } from 'mobx-react-lite'
import { Pressable, StyleSheet } from 'react-native'
import { bootSequence } from '@/app/boot/boot'
import { envSelector, envSelectorLogin } from '@/app/selector/envSelector'
import { HiddenTrigger } from '@/app/selector/HiddenTrigger'
import { appStatusStore } from '@/base/appStatusStore'
import { connectivityStore } from '@/base/connectivityStore'
import { openSelectorLogin } from '@/base/sessionSteps'
import { domainStore } from '@/config/domainStore'
import { buildFeature } from '@/config/features'
import { restart } from '@/platform/restart'
import { StatusBlock } from '@/ui/feedback/StatusBlock'
import { Column } from '@/ui/layout/Column'
import { LoadingLogo } from '@/ui/layout/LoadingLogo'
import { lazyView } from '@/ui/lazy/lazyView'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'
import { LazyModal } from './LazyModal'
import { LoadingSpinner } from './LoadingSpinner'

/**
 * Loaded on demand, because a build shows one kind of mark and needs no code for the others.
 */
const LogoWithMotto = lazyView(async () => (await import('./LoadingVariants')).LogoWithMotto, {
  kind: 'decoration',
  loading: null,
})
const EnvSelectorUnlock = lazyView(
  async () => (await import('@/app/selector/selectorModals')).selectorModals.EnvSelectorUnlock,
  { loading: null },
)
const LoadingSlogan = lazyView(async () => (await import('./LoadingVariants')).LoadingSlogan, {
  kind: 'decoration',
  loading: null,
})

/** Shown while the app boots. */
export function LoadingScreen() {
  return (
    <>
      <LoadingContent />
      <LazyModal row={envSelector} />
    </>
  )
}

/** Also covers the app, which has the selector, while offline. */
export function LoadingContent() {
  return (
    <ThemedView style={styles.window}>
      <Column style={column}>
        <Mark />
        <Progress />
        <HiddenTrigger onTrigger={openSelector} />
      </Column>
      <LazyModal row={envSelectorLogin} />
    </ThemedView>
  )
}

/**
 * Picks one of three marks, and the order counts: `logoV1` wins over the spinner-only feature.
 * Each variant with a logo brings its own testers' entry, a tap strip or a long press.
 */
function Mark() {
  const slogan = buildFeature('loadingScreenSlogan')
  if (buildFeature('logoV1'))
    return (
      <>
        <LogoWithMotto />
        <EnvSelectorUnlock />
      </>
    )
  // The slogan feature is both switch and text: a truthy value is shown as a string, otherwise the
  // spinner stands alone.
  if (buildFeature('onlySpinnerOnLoadingScreen')) return slogan ? <LoadingSlogan slogan={String(slogan)} /> : null
  return (
    <Pressable accessible={false} tabIndex={-1} onLongPress={domainStore.onToggleEnvSelector} style={notControl}>
      <LoadingLogo accessibilityLabel={domainStore.config.fullname} source="@logo_vertical" />
    </Pressable>
  )
}

/**
 * The offline notice comes first, so a boot that failed for lack of a connection shows no retry
 * button. Next comes the failure notice, then the spinner.
 */
const Progress = observer(function Progress() {
  // `retry` is handed to the button without its object, so it must be bound to the boot sequence.
  const { hasFailed, retry } = bootSequence
  if (!connectivityStore.isOnline)
    return (
      <StatusBlock
        icon="cloud-off"
        title="You are not connected to the internet."
        text="The app will continue when you are back online."
        titleStyle={styles.offline}
        style={styles.status}
      />
    )
  // With a newer version available, trying again restarts the app, since repeating the boot steps
  // would run the same old code.
  const { isOutdated } = appStatusStore
  if (hasFailed)
    return (
      <StatusBlock
        icon="cloud-off"
        title="The app could not be started"
        text={
          isOutdated ? 'There is a new version. Try again to load it.' : 'Check your connection. We will keep trying.'
        }
        onRetry={isOutdated ? restart : retry}
        style={styles.status}
      />
    )
  // Builds with `logoV1` show no spinner beside their logo.
  return buildFeature('logoV1') ? null : <LoadingSpinner />
})

/** The testers' entry while the app is not available. */
export function openSelector(): void {
  // `EnvSelectorLoginPM` clears this state again on login and on close.
  appStatusStore.setEnvSelectorState(true)
  openSelectorLogin(domainStore.onToggleEnvSelector)
}

/**
 * These two styles use no theme names, so the plain style sheet is enough.
 */
const { column, notControl } = StyleSheet.create({
  column: { alignItems: 'center', justifyContent: 'center' },
  // A modal gives its first focusable view the focus.
  notControl: { outlineStyle: 'solid', outlineWidth: 0 },
})

/**
 * Values with an @ are theme names for `createStyle` to resolve, so the colours follow the brand.
 */
const styles = createStyle({
  window: { flex: 1, backgroundColor: '@loadingScreenContainerBackground' },
  offline: { color: '@loadingScreenOfflineText' },
  status: { paddingVertical: 0 },
})
