// Lazily loaded views share these. Imported here, they don't become files, and requests, of their own.
import '@/ui/binding/presenter'
import '@/ui/theme/gradient'
import { lazyView } from '@/ui/lazy/lazyView'

/** The boot loads it, so that it replaces the loading screen in one render. */
export const LazyAppRoot = lazyView(async () => (await import('./AppRoot')).AppRoot, { loading: null })

/** Loads soon after the first page, as the files may be out of reach too when it is needed. */
export const LazyMaintenancePage = lazyView(async () => (await import('./MaintenancePage')).MaintenancePage, {
  loading: null,
})
