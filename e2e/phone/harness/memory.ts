/** What a phone keeps when the system ends the app. */
interface Memory {
  storage: Record<string, string>
  /** The keychain, by service and key. */
  secrets: Map<string, string>
  /** A face or finger is enrolled, and the app's prompts recognise it. */
  hasBiometry: boolean
  /** The storage can't be read. */
  isStorageLocked: boolean
}

const emptyMemory = (): Memory => ({ storage: {}, secrets: new Map(), hasBiometry: false, isStorageLocked: false })

const realm = globalThis as unknown as { __memory?: Memory }

/** Outlasts the modules, which each start of the app loads anew. */
export const memory = (): Memory => (realm.__memory ??= emptyMemory())

export const forgetAll = (): void => void (realm.__memory = emptyMemory())
