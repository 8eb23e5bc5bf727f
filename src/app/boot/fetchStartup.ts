// Brings the loader of further files, which comes with React otherwise.
import 'expo/build/async-require/index'

declare const __prefetchImport: (path: string) => void

// The next files are on their way while this one still builds React. None of their modules runs yet.
__prefetchImport('@/app/shell/StartupScreen')
