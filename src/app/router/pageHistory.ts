import { Globals } from '@/base/Globals'
import { webToAppRoute } from '@/base/webToAppRoute'
import { takeBackKey } from '@/platform/backKey'

/** Where the app was entered by an address; a device has none. */
export const startPath = (): string => ''

export const openAddress = (path: string): void => webToAppRoute(path)

/** The device's back key goes back through the pages and never leaves the app. */
export function followHistory(): void {
  takeBackKey(() => {
    Globals.goBack()
    return true
  })
}
