import { observer } from 'mobx-react-lite'
import { appStatusStore } from '@/base/appStatusStore'
import { appStore } from '@/base/appStore'
import { ErrorBoundary } from '@/ui/feedback/ErrorBoundary'
import { lazyView } from '@/ui/lazy/lazyView'
import { LoadingScreen } from './LoadingScreen'
import { MaintenancePage } from './MaintenancePage'

/** The boot has loaded it by the time it renders. */
const AppRoot = lazyView(async () => (await import('./AppRoot')).AppRoot, { loading: <LoadingScreen /> })

/** The window's root content. */
export const AppEntry = observer(function AppEntry() {
  return (
    <ErrorBoundary isRoot>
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
