export {}

declare const __prefetchImport: (path: string) => void

// On their way while the loading screen is built, and beside the first requests of the boot.
__prefetchImport('@/app/shell/AppRoot')
