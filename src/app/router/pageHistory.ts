import { Globals } from '@/base/Globals'
import { webToAppRoute } from '@/base/webToAppRoute'
import { addBackKeyHandler } from '@/platform/backKey'

/** Where the app was entered by an address; a device has none. */
export const startPath = (): string => ''

/** A device starts afresh. */
export const restorePages = (): boolean => false

export const openPath = (path: string): void => webToAppRoute(path)

/** The device's back key goes back through the pages and never leaves the app. */
export function followHistory(): void {
  addBackKeyHandler(() => {
    Globals.goBack()
    return true
  })
}
