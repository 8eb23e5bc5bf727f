import { requireOptionalNativeModule } from 'expo'
import { Platform } from 'react-native'

interface WebStorage {
  clear(): Promise<void>
}

/** In `modules/web-storage`. */
const storage = requireOptionalNativeModule<WebStorage>('WebStorage')

/**
 * Whether a web view that must keep its pages' storage until the logout has to be an ordinary one: on iOS, a private one
 * keeps nothing, on Android all but cookies. Not in an older build, whose code was updated: nothing would delete it there.
 */
export const keepsInOrdinaryView = Platform.OS === 'ios' && storage !== null

/** Deletes what pages have stored. */
export const clearWebStorage = async (): Promise<void> => storage?.clear()
