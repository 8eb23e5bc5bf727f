import { within } from '@/base/within'
import { LOCAL_STORAGE_KEYS } from '@/config/storageKeys'
import { devWarn } from '@/platform/devWarn'
import { secureStorage } from '@/platform/secureStorage'

const key = LOCAL_STORAGE_KEYS.SESSION_TOKEN
/** The start waits for the storage, which may need a second or two to wake up. */
const startTimeout = 5000
const loginTimeout = 1000

let last: Promise<unknown> = Promise.resolve()

/**
 * In call order: a slow write must not restore a token that a logout has removed. The result comes within the limit:
 * hanging storage must block neither the start nor a login.
 */
function serialized<Result>(limit: number, work: () => Promise<Result>): Promise<Result | undefined> {
  const turn = last.then(work).catch((error: unknown) => {
    devWarn('The session could not be kept or found on this device', error)
    return undefined
  })
  last = turn
  return within(limit, turn)
}

/** The stored session token, from which the next start restores the session. Never rejects. */
export const storedSession = {
  read: async (): Promise<string> => (await serialized(startTimeout, () => secureStorage.getItem(key))) ?? '',
  write: (token: string): Promise<void> => serialized(loginTimeout, () => secureStorage.setItem(key, token)),
  /** Clears only the given token: the customer may have logged in again in another tab. */
  clear: (token: string): Promise<void> =>
    serialized(startTimeout, async () => {
      if (!token || (await secureStorage.getItem(key)) === token) await secureStorage.removeItem(key)
    }),
}
