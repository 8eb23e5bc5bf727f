import { observer } from 'mobx-react-lite'
import { appStatusStore } from '@/base/appStatusStore'
import { appStore } from '@/base/appStore'
import { connectivityStore } from '@/base/connectivityStore'
import { ErrorBoundary } from '@/ui/feedback/ErrorBoundary'
import { Outage } from '@/ui/feedback/Outage'
import { AppWideModals } from '@/ui/overlays/AppWideModals'
import { ModalLayer } from '@/ui/overlays/ModalLayer'
import { LazyAppRoot } from './LazyAppRoot'
import { LoadingContent, LoadingScreen } from './LoadingScreen'
import { MaintenancePage } from './MaintenancePage'

/** The window's root content. */
export const AppEntry = observer(function AppEntry() {
  return (
    <ErrorBoundary isRoot>
      {appStatusStore.isInMaintenanceMode ? (
        <MaintenancePage />
      ) : appStore.appBootComplete ? (
        <>
          <LazyAppRoot />
          <OfflineCover />
        </>
      ) : (
        <LoadingScreen />
      )}
    </ErrorBoundary>
  )
})

/** The app stays mounted, with all that was typed, scrolled to and started. */
const OfflineCover = observer(function OfflineCover() {
  if (connectivityStore.isOnline) return null
  return (
    <Outage>
      <AppWideModals value>
        <ModalLayer accessibilityLabel="Offline" outlastsLinks onRequestClose={stay}>
          <LoadingContent />
        </ModalLayer>
      </AppWideModals>
    </Outage>
  )
})

const stay = () => {}
