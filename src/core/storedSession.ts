import { devWarn } from '@/platform/devWarn'
import { secureStorage } from '@/platform/secureStorage'
import { is } from './wire/checks'
import { parseJson } from './wire/parseJson'
import { within } from './within'

const key = 'SESSION_TOKEN'
/** The start waits for the storage, which may need a second or two to wake up. */
const startTimeout = 5000
const loginTimeout = 1000

export interface StoredSession {
  token: string
  /** Empty when an earlier release has stored the token. */
  accountId: string
  /** The token of the login, from which this one was renewed. */
  firstToken: string
}

let last: Promise<unknown> = Promise.resolve()

/** In call order: a slow write must not restore a token that a logout has removed. */
function inTurn<Result>(work: () => Promise<Result>): Promise<Result | undefined> {
  const turn = last.then(work).catch((error: unknown) => {
    devWarn('The session could not be kept or found on this device', error)
    return undefined
  })
  last = turn
  return turn
}

/** The result comes within the limit: hanging storage must block neither the start nor a login. */
const serialized = <Result>(limit: number, work: () => Promise<Result>) => within(limit, inTurn(work))

/** The token that this tab has last found or stored. */
let seen = ''

const readNow = async () => parse(await secureStorage.getItem(key))

function parse(text: string | null): StoredSession | undefined {
  if (!text) return undefined
  const { token, accountId, firstToken = token } = (parseJson(text) ?? {}) as Partial<StoredSession>
  if (!is.code(token) || !is.text(accountId)) return { token: text, accountId: '', firstToken: text }
  return { token, accountId, firstToken: String(firstToken) }
}

async function look(): Promise<StoredSession | undefined> {
  const stored = await readNow()
  seen = stored?.token ?? ''
  return stored
}

const textOf = ({ token, accountId, firstToken }: StoredSession) => JSON.stringify({ token, accountId, firstToken })

/** Puts `next` in place of the session with this token. False when another tab has logged out or in, and be it just now. */
async function exchange(token: string, next: StoredSession | undefined, isCurrent = () => true): Promise<boolean> {
  const text = await secureStorage.getItem(key)
  if ((parse(text)?.token ?? '') !== token || !isCurrent()) return false
  if (!(await secureStorage.replaceItem(key, text, next ? textOf(next) : null))) return false
  seen = next?.token ?? ''
  return true
}

/** The session from which the next start goes on. All tabs share it. Only `session` writes it. Never rejects. */
export const storedSession = {
  /** Undefined without one, and when the storage can't be read. */
  read: (): Promise<StoredSession | undefined> => serialized(startTimeout, look),
  /** The same, however long it takes: a busy start must not make a visitor of the customer. */
  find: (): Promise<StoredSession | undefined> => inTurn(look),
  /** Only what another tab has stored since this one last looked. A failed write must not bring back an old token. */
  async readChanged(): Promise<StoredSession | undefined> {
    const stored = await serialized(startTimeout, readNow)
    if (!stored || stored.token === seen) return undefined
    seen = stored.token
    return stored
  },
  /** Removes it whoever has stored it, and resolves with it. When that takes too long for the start, it still happens. */
  remove: (): Promise<StoredSession | undefined> =>
    serialized(startTimeout, async () => {
      const stored = await readNow().catch(() => undefined)
      await secureStorage.removeItem(key)
      seen = ''
      return stored
    }),
  /** For a login. */
  write: (login: Omit<StoredSession, 'firstToken'>): Promise<void> =>
    serialized(loginTimeout, async () => {
      await secureStorage.setItem(key, textOf({ ...login, firstToken: login.token }))
      seen = login.token
    }),
  /**
   * Another tab may have logged out or in since this one last looked: that holds. The new token waits for it: once it is
   * used, the server refuses the one that the other tabs would still find here. Resolves with whether it is stored.
   */
  replace: (next: StoredSession, isCurrent: () => boolean): Promise<boolean | undefined> =>
    serialized(startTimeout, () => exchange(seen, next, isCurrent)),
  /** By default what this tab has last found or stored, which after a failed write is an older token than its own. */
  clear: (token?: string): Promise<boolean | undefined> =>
    serialized(startTimeout, () => exchange(token ?? seen, undefined)),
}
