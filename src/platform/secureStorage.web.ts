// Browsers have no keychain. The key lives in IndexedDB and is not extractable, so a copy of the stored values alone is
// useless.
const databaseName = 'velmora-secure'
const keysTable = 'keys'
const valuesTable = 'values'

let opened: Promise<IDBDatabase> | undefined
let key: Promise<CryptoKey> | undefined

function openDatabase(): Promise<IDBDatabase> {
  opened ??= new Promise<IDBDatabase>((resolve, reject) => {
    const request = indexedDB.open(databaseName, 1)
    request.onupgradeneeded = () => {
      request.result.createObjectStore(keysTable)
      request.result.createObjectStore(valuesTable)
    }
    request.onsuccess = () => {
      // iPhones close it in the background, and any browser whose customer clears its data, with the key.
      request.result.onclose = () => (opened = key = undefined)
      resolve(request.result)
    }
    request.onerror = () => reject(request.error)
  })
  opened.catch(() => (opened = undefined))
  return opened
}

// Every start reads the session. Opened only then, the database would answer after the first screen is drawn.
openDatabase().catch(() => {})

async function inTable<T>(table: string, mode: IDBTransactionMode, work: (store: IDBObjectStore) => IDBRequest<T>) {
  const database = await openDatabase()
  return new Promise<T>((resolve, reject) => {
    const transaction = database.transaction(table, mode)
    const request = work(transaction.objectStore(table))
    transaction.oncomplete = () => resolve(request.result)
    transaction.onerror = () => reject(transaction.error)
    transaction.onabort = () => reject(transaction.error)
  })
}

function encryptionKey(): Promise<CryptoKey> {
  key ??= (async () => {
    const stored = await inTable<CryptoKey | undefined>(keysTable, 'readonly', (store) => store.get('main'))
    if (stored) return stored
    const fresh = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt', 'decrypt'])
    try {
      await inTable(keysTable, 'readwrite', (store) => store.add(fresh, 'main'))
      return fresh
    } catch {
      // Another tab won the race; only its key decrypts what it stored.
      return (await inTable<CryptoKey>(keysTable, 'readonly', (store) => store.get('main'))) ?? fresh
    }
  })()
  key.catch(() => (key = undefined))
  return key
}

interface Sealed {
  iv: Uint8Array<ArrayBuffer>
  data: ArrayBuffer
}

const read = (name: string) => inTable<Sealed | undefined>(valuesTable, 'readonly', (store) => store.get(name))

async function seal(value: string): Promise<Sealed> {
  const iv = crypto.getRandomValues(new Uint8Array(12))
  const text = new TextEncoder().encode(value)
  return { iv, data: await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, await encryptionKey(), text) }
}

async function unseal(sealed: Sealed | undefined): Promise<string | null> {
  if (!sealed) return null
  try {
    const plain = await crypto.subtle.decrypt({ name: 'AES-GCM', iv: sealed.iv }, await encryptionKey(), sealed.data)
    return new TextDecoder().decode(plain)
  } catch {
    return null // Encrypted with a key that is gone: treat it as absent.
  }
}

export const secureStorage = {
  getItem: async (name: string): Promise<string | null> => unseal(await read(name)),
  async setItem(name: string, value: string): Promise<void> {
    const sealed = await seal(value)
    await inTable(valuesTable, 'readwrite', (store) => store.put(sealed, name))
  },
  /** Another tab may write at any moment but during a transaction, which can't wait for the encryption. */
  async replaceItem(name: string, known: string | null, next: string | null): Promise<boolean> {
    const found = await read(name)
    if ((await unseal(found)) !== known) return false
    const sealed = next === null ? undefined : await seal(next)
    let isThere = false
    await inTable(valuesTable, 'readwrite', (store) => {
      const request = store.get(name) as IDBRequest<Sealed | undefined>
      request.onsuccess = () => {
        // Each writing has an `iv` of its own.
        isThere = String(request.result?.iv) === String(found?.iv)
        if (isThere) void (sealed ? store.put(sealed, name) : store.delete(name))
      }
      return request
    })
    return isThere
  },
  async removeItem(name: string): Promise<void> {
    await inTable(valuesTable, 'readwrite', (store) => store.delete(name))
  },
}
