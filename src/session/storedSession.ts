import { LOCAL_STORAGE_KEYS } from '../config/storageKeys'
import { devWarn } from '../platform/devWarn'
import { secureStorage } from '../platform/secureStorage'

const key = LOCAL_STORAGE_KEYS.SESSION_TOKEN

let last: Promise<unknown> = Promise.resolve()

/** In the order of the calls: a slow write must not bring back a token that a logout has removed. */
function inTurn<Result>(work: () => Promise<Result>): Promise<Result | undefined> {
  const turn = last.then(work).catch((error: unknown) => {
    devWarn('The session could not be kept or found on this device', error)
    return undefined
  })
  last = turn
  return turn
}

/** The session's token, from which the next start takes up the session again. Never rejects. */
export const storedSession = {
  read: async (): Promise<string> => (await inTurn(() => secureStorage.getItem(key))) ?? '',
  write: (token: string): Promise<void> => inTurn(() => secureStorage.setItem(key, token)),
  clear: (): Promise<void> => inTurn(() => secureStorage.removeItem(key)),
}
