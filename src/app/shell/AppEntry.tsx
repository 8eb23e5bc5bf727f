import { observer } from 'mobx-react-lite'
import { appStatusStore } from '@/base/appStatusStore'
import { appStore } from '@/base/appStore'
import { ErrorBoundary } from '@/ui/feedback/ErrorBoundary'
import { lateView } from '@/ui/lazy/lateView'
import { LoadingScreen } from './LoadingScreen'
import { MaintenancePage } from './MaintenancePage'

/** The boot has brought it by the time it is drawn. */
const AppRoot = lateView(async () => (await import('./AppRoot')).AppRoot, <LoadingScreen />)

/** What the whole window shows. */
export const AppEntry = observer(function AppEntry() {
  return (
    <ErrorBoundary>
      {appStatusStore.isInMaintenanceMode ? (
        <MaintenancePage />
      ) : appStore.appBootComplete ? (
        <AppRoot />
      ) : (
        <LoadingScreen />
      )}
    </ErrorBoundary>
  )
})
