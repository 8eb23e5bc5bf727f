import { writable } from './writable'

/** Set by the app when it enters and leaves the background. */
export const global = writable({ backgrounded: false })
