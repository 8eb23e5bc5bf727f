/*
 * Stacks the sports app in one safe area: the navigator first, then the betslip and the bottom
 * menu if their features are on, then modals, the push banner and alerts. The inactivity handlers
 * sit on the outermost view, around all of these. The import of loadAhead binds no name and is
 * there for its side effects.
 */
import { Globals } from '../base/Globals'
import { Betslip } from '../betslip/slip/Betslip'
import { BottomMenu } from '../navigation/BottomMenu'
import { inactivityStore } from '../session/inactivityStore'
import { deviceLocationStore } from '../session/location/deviceLocationStore'
import { appUpdateStore } from '../session/updates/appUpdateStore'
import { AlertHost } from '../ui/AlertHost'
import { createStyle } from '../ui/theme/resolveStyle'
import { ThemedSafeAreaView } from '../ui/themed'
import { GlobalModalHost } from './GlobalModalHost'
import { LazyModal, lazyModal } from './LazyModal'
import './loadAhead'
import { PushMessageBanner } from './push/PushMessageBanner'
import { RootNavigator } from './RootNavigator'
import { envSelector } from './selector/envSelector'

const restrictedLocation = lazyModal(
  () => deviceLocationStore.isLocationModalVisible,
  async () => (await import('../session/location/RestrictedLocationModal')).RestrictedLocationModal,
)
const versionUpdate = lazyModal(
  () => appUpdateStore.updateModalVisible,
  async () => (await import('./updates/VersionUpdateModal')).VersionUpdateModal,
)

/** The navigator with everything that lies above it. What comes later lies higher. */
export function SportsAppRoot() {
  // The betslip needs a feature that is exactly true, the menu any truthy one. Boolean matters
  // there: a feature value of 0 would otherwise be drawn itself, and React Native rejects bare
  // numbers outside a Text.
  return (
    <ThemedSafeAreaView edges={['top', 'left', 'right']} style={styles.root} {...inactivityStore.handlers}>
      <RootNavigator />
      {Globals.Features('betslip.new') === true && <Betslip isMobile customKeypad />}
      {Boolean(Globals.Features('bottomMenu')) && <BottomMenu />}
      <GlobalModalHost />
      <LazyModal row={restrictedLocation} />
      <LazyModal row={versionUpdate} />
      <LazyModal row={envSelector} />
      <PushMessageBanner />
      <AlertHost />
    </ThemedSafeAreaView>
  )
}

const styles = createStyle({ root: { flex: 1, backgroundColor: '@sportsAppRootBackground' } })
