// Imports the chunk loader, which otherwise comes with React.
import 'expo/build/async-require/index'

declare const __prefetchImport: (path: string) => void

// Prefetches the next chunks while this one is still setting up React. None of their modules runs yet.
__prefetchImport('@/app/shell/StartupScreen')
