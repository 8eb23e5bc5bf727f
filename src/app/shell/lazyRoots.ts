import { lazyView } from '@/ui/lazy/lazyView'

/** The boot loads it, so that it replaces the loading screen in one render. */
export const LazyAppRoot = lazyView(async () => (await import('./AppRoot')).AppRoot)
