import { devWarn } from '@/platform/devWarn'
import { withoutUrls } from './withoutSecrets'

interface CrashReporter {
  record(error: Error, componentStack?: string): void
  /** A breadcrumb for later reports. */
  log(text: string): void
}

let reporter: CrashReporter | undefined

/** Errors are dropped until a reporting service is connected. */
export const crashReports = {
  connect(service: CrashReporter): void {
    reporter = service
  },
  record(error: Error, componentStack?: string): void {
    const report = presentable(error)
    devWarn(`A view failed: ${report.message}`, componentStack)
    reporter?.record(report, componentStack)
  },
  /** Anything can be thrown. An object that is no error may be a server's reply, so its content stays out. */
  recordUncaught(thrown: unknown): void {
    const text = typeof thrown === 'string' ? thrown : 'A value that is no error was thrown'
    reporter?.record(presentable(thrown instanceof Error ? thrown : new Error(text)))
  },
  log(text: string): void {
    reporter?.log(withoutUrls(text))
  },
}

/** The message may quote a request. The stack keeps its source URLs. */
function presentable(error: Error): Error {
  const message = withoutUrls(error.message)
  if (message === error.message) return error
  const copy = new Error(message)
  copy.name = error.name
  copy.stack = error.stack?.replace(error.message, message)
  return copy
}
