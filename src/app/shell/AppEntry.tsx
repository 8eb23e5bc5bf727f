import { observer } from 'mobx-react-lite'
import { appStatusStore } from '@/base/appStatusStore'
import { appStore } from '@/base/appStore'
import { ErrorBoundary } from '@/ui/feedback/ErrorBoundary'
import { LazyAppRoot } from './LazyAppRoot'
import { LoadingScreen } from './LoadingScreen'
import { MaintenancePage } from './MaintenancePage'

/** The window's root content. */
export const AppEntry = observer(function AppEntry() {
  return (
    <ErrorBoundary isRoot>
      {appStatusStore.isInMaintenanceMode ? (
        <MaintenancePage />
      ) : appStore.appBootComplete ? (
        <LazyAppRoot />
      ) : (
        <LoadingScreen />
      )}
    </ErrorBoundary>
  )
})
