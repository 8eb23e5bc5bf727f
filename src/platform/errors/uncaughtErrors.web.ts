/*
 * Passes the window's uncaught errors and unhandled rejections to the crash reports.
 */
import { crashReports } from './crashReports'

export function reportUncaughtErrors(): void {
  // An event may carry no error object; its message is recorded then.
  window.addEventListener('error', ({ error, message }) => crashReports.recordUncaught(error ?? message))
  window.addEventListener('unhandledrejection', ({ reason }) => crashReports.recordUncaught(reason))
}
