import { Globals } from '@/base/Globals'
import { webToAppRoute } from '@/base/webToAppRoute'
import { addBackKeyHandler } from '@/platform/input/backKey'

/** The path that the app was entered by; phones have none. */
export const startPath = (): string => ''

export const openPath = (path: string): void => webToAppRoute(path)

/** The hardware back key goes back through the pages and never leaves the app. */
export function followHistory(): void {
  addBackKeyHandler(() => {
    Globals.goBack()
    return true
  })
}
