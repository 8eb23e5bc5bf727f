/*
 * Passes errors to the one connected reporter, after a warning in development.
 */
import { devWarn } from './devWarn'

export interface CrashReporter {
  record(error: Error, componentStack?: string): void
}

let reporter: CrashReporter | undefined

/** Errors go nowhere until a reporting service is connected. */
export const crashReports = {
  connect(service: CrashReporter): void {
    // A later call replaces the reporter; errors recorded before the first are not kept for it.
    reporter = service
  },
  record(error: Error, componentStack?: string): void {
    devWarn(`A view failed: ${error.message}`, componentStack)
    reporter?.record(error, componentStack)
  },
}
