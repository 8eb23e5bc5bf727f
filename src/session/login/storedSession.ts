import { within } from '@/base/within'
import { LOCAL_STORAGE_KEYS } from '@/config/storageKeys'
import { devWarn } from '@/platform/devWarn'
import { secureStorage } from '@/platform/secureStorage'

const key = LOCAL_STORAGE_KEYS.SESSION_TOKEN
const writeTimeout = 1000

let last: Promise<unknown> = Promise.resolve()

/** In call order: a slow write must not restore a token that a logout has removed. */
function serialized<Result>(work: () => Promise<Result>): Promise<Result | undefined> {
  const turn = last.then(work).catch((error: unknown) => {
    devWarn('The session could not be kept or found on this device', error)
    return undefined
  })
  last = turn
  return turn
}

/** The stored session token, from which the next start restores the session. Never rejects. */
export const storedSession = {
  read: async (): Promise<string> => (await serialized(() => secureStorage.getItem(key))) ?? '',
  /** Resolves within a second: hanging storage must not block a login. */
  async write(token: string): Promise<void> {
    await within(
      writeTimeout,
      serialized(() => secureStorage.setItem(key, token)),
    )
  },
  /** Clears only the given token: the customer may have logged in again in another tab. */
  clear: (token: string): Promise<void> =>
    serialized(async () => {
      if (!token || (await secureStorage.getItem(key)) === token) await secureStorage.removeItem(key)
    }),
}
