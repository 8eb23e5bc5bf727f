export {}

declare const __prefetchImport: (path: string) => void

// Downloads while this chunk's modules run and the boot makes its first requests.
__prefetchImport('@/app/shell/AppRoot')
