import { appStatusStore } from '@/base/appStatusStore'
import { within } from '@/core/within'

/** Browsers have none for a script: on a connection that has gone silent it never comes and never fails. */
const timeout = 30_000

/** Every `import()` of the started app runs in this, so that a failure tells a new release from a lost connection. */
export async function loadCode<T extends object>(load: () => Promise<T>): Promise<T> {
  try {
    const code = await within(timeout, load())
    if (code) return code
    throw new Error('The code has not come')
  } catch (error) {
    await appStatusStore.checkRelease(error)
    throw error
  }
}
