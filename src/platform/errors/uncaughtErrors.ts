import { crashReports } from './crashReports'

interface Runtime {
  ErrorUtils: {
    getGlobalHandler(): (error: unknown, isFatal?: boolean) => void
    setGlobalHandler(handler: (error: unknown, isFatal?: boolean) => void): void
  }
  HermesInternal?: {
    enablePromiseRejectionTracker?(options: {
      allRejections: true
      onUnhandled(id: number, error: unknown): void
    }): void
  }
}

/** Sends the errors that no view's boundary sees to the crash reports. */
export function reportUncaughtErrors(): void {
  const { ErrorUtils, HermesInternal } = globalThis as unknown as Runtime
  const defaultHandler = ErrorUtils.getGlobalHandler()
  ErrorUtils.setGlobalHandler((error, isFatal) => {
    try {
      crashReports.recordUncaught(error)
    } finally {
      defaultHandler(error, isFatal)
    }
  })
  // There is one tracker only, and in development React Native's shows the rejection on screen.
  if (!__DEV__)
    HermesInternal?.enablePromiseRejectionTracker?.({
      allRejections: true,
      onUnhandled: (_, error) => crashReports.recordUncaught(error),
    })
}
