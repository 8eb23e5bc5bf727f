import { observer } from 'mobx-react-lite'
import { lazy, Suspense } from 'react'
import { appStatusStore } from '../base/appStatusStore'
import { appStore } from '../base/appStore'
import { ErrorBoundary } from '../ui/ErrorBoundary'
import { LoadingScreen } from './LoadingScreen'
import { MaintenancePage } from './MaintenancePage'

/** The boot has brought it by the time it is drawn. */
const AppRoot = lazy(async () => ({ default: (await import('./AppRoot')).AppRoot }))

/** What the whole window shows. */
export const AppEntry = observer(function AppEntry() {
  return (
    <ErrorBoundary>
      {appStatusStore.isInMaintenanceMode ? (
        <MaintenancePage />
      ) : appStore.appBootComplete ? (
        <Suspense fallback={<LoadingScreen />}>
          <AppRoot />
        </Suspense>
      ) : (
        <LoadingScreen />
      )}
    </ErrorBoundary>
  )
})
