// The frame shares it with the testers' modals, and would wait for a file of its own.
import '@/ui/binding/PropsModel'

declare const __prefetchImport: (path: string) => void

// Downloads while this chunk's modules run and the boot makes its first requests.
__prefetchImport('@/app/shell/AppRoot')
