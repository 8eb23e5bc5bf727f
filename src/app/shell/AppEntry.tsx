/*
 * Decides what fills the window. Before the boot completes, that is the loading screen or the
 * maintenance page; afterwards it is the app, with a cover as its sibling during an outage. Adding
 * or removing the cover leaves the app's place in the tree unchanged, which is why React keeps it
 * mounted.
 */
import { observer } from 'mobx-react-lite'
import { appStatusStore } from '@/base/appStatusStore'
import { appStore } from '@/base/appStore'
import { connectivityStore } from '@/base/connectivityStore'
import { ErrorBoundary } from '@/ui/feedback/ErrorBoundary'
import { Outage } from '@/ui/feedback/Outage'
import { AppWideModals } from '@/ui/overlays/AppWideModals'
import { ModalLayer } from '@/ui/overlays/ModalLayer'
import { LazyAppRoot, LazyMaintenancePage } from './lazyRoots'
import { LoadingContent, LoadingScreen } from './LoadingScreen'

/** The window's root content. */
export const AppEntry = observer(function AppEntry() {
  return (
    <ErrorBoundary isRoot>
      {appStore.appBootComplete ? (
        <>
          <LazyAppRoot />
          <OutageCover />
        </>
      ) : appStatusStore.isInMaintenanceMode ? (
        <LazyMaintenancePage />
      ) : (
        <LoadingScreen />
      )}
    </ErrorBoundary>
  )
})

/** Covers the app while it has no server. Beneath, it stays mounted with all that was typed, scrolled to and started. */
const OutageCover = observer(function OutageCover() {
  if (appStatusStore.isReachable) return null
  const { isOnline } = connectivityStore
  // The key changes with the connection, so going from offline to maintenance mounts a new
  // `Outage` with its own check. Offline, it gets no check.
  return (
    <Outage key={String(isOnline)} check={isOnline ? appStatusStore.isSiteInMaintenanceMode : undefined}>
      <AppWideModals value>
        <ModalLayer accessibilityLabel={isOnline ? 'Maintenance' : 'Offline'} outlastsLinks onRequestClose={stay}>
          {isOnline ? <LazyMaintenancePage /> : <LoadingContent />}
        </ModalLayer>
      </AppWideModals>
    </Outage>
  )
})

/**
 * Ignores requests to close the cover, which goes when `isReachable` turns true.
 */
const stay = () => {}
