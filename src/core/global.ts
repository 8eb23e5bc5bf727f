import { writable } from './writable'

/** Written by the app when it leaves the screen and returns. */
export const global = writable({ backgrounded: false })
