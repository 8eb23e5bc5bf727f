import { requireOptionalNativeModule } from 'expo'

interface WebStorage {
  clear(): Promise<void>
}

/** In `modules/web-storage`. iOS has none, as its private web views keep nothing. */
const storage = requireOptionalNativeModule<WebStorage>('WebStorage')

/** Deletes what pages have stored. Android's web views keep it even when they are private. */
export const clearWebStorage = async (): Promise<void> => storage?.clear()
