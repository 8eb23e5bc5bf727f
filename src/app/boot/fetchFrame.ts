export {}

declare const __prefetchImport: (path: string) => void

// Prefetched while the loading screen renders, in parallel with the boot's first requests.
__prefetchImport('@/app/shell/AppRoot')
