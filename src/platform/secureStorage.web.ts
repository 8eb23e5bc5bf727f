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

export const secureStorage = {
  async getItem(name: string): Promise<string | null> {
    const sealed = await inTable<Sealed | undefined>(valuesTable, 'readonly', (store) => store.get(name))
    if (!sealed) return null
    try {
      const plain = await crypto.subtle.decrypt({ name: 'AES-GCM', iv: sealed.iv }, await encryptionKey(), sealed.data)
      return new TextDecoder().decode(plain)
    } catch {
      return null // Encrypted with a key that is gone: treat it as absent.
    }
  },
  async setItem(name: string, value: string): Promise<void> {
    const iv = crypto.getRandomValues(new Uint8Array(12))
    const data = await crypto.subtle.encrypt(
      { name: 'AES-GCM', iv },
      await encryptionKey(),
      new TextEncoder().encode(value),
    )
    await inTable(valuesTable, 'readwrite', (store) => store.put({ iv, data } satisfies Sealed, name))
  },
  async removeItem(name: string): Promise<void> {
    await inTable(valuesTable, 'readwrite', (store) => store.delete(name))
  },
}
