import { appStatusStore } from '@/base/appStatusStore'

/** Every `import()` of the started app runs in this, so that a failure tells a new release from a lost connection. */
export async function loadCode<T>(load: () => Promise<T>): Promise<T> {
  try {
    return await load()
  } catch (error) {
    await appStatusStore.checkRelease(error)
    throw error
  }
}
