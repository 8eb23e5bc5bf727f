import type { Page } from 'playwright-core'

/** The text that is looked for, by what it is. A number matches where it is not part of a longer one. */
export type Traces = Record<string, string | number>

export interface Finding {
  /** The key of the trace. */
  what: string
  /** A path from an export, a storage key, or "screen". */
  where: string
}

type Text = [where: string, text: string]

/** Every key, string and number that can be reached from an export of a loaded module, by its shortest path. */
function textsOfModules(modules: { exports: object }[]): Text[] {
  const texts: Text[] = []
  const seen = new Set<unknown>()
  const queue: [string, unknown][] = modules.map(({ exports }) => ['', exports])
  for (const [path, value] of queue) {
    if (typeof value === 'string' || typeof value === 'number') texts.push([path, String(value)])
    if (Object(value) !== value || seen.has(value)) continue
    seen.add(value)
    const object = value as Record<string, unknown>
    // Views are searched through the document. MobX's reactions lead to them too.
    if (object instanceof Node || value === window || 'memoizedProps' in object || 'observing_' in object) continue
    if (ArrayBuffer.isView(object)) continue
    // MobX's maps and sets are no instances of the built-in ones.
    if (/Map|Set/.test(Object.prototype.toString.call(object)) && Symbol.iterator in object) {
      try {
        queue.push([path, [...(object as Iterable<unknown>)]])
      } catch {
        // A prototype has nothing to iterate.
      }
      continue
    }
    for (const key of Object.getOwnPropertyNames(object)) {
      const place = Array.isArray(object) ? `${path}[]` : path ? `${path}.${key}` : key
      if (!Array.isArray(object)) texts.push([place, key])
      try {
        queue.push([place, object[key]])
      } catch {
        // Some getters need an instance or a login.
      }
    }
  }
  return texts
}

async function textsOfStorages(): Promise<Text[]> {
  const texts: Text[] = [['cookies', document.cookie]]
  for (const [name, storage] of Object.entries({ localStorage, sessionStorage }))
    for (const [key, value] of Object.entries(storage)) texts.push([`${name}: ${key}`, `${key} ${value}`])
  for (const { name } of await indexedDB.databases()) {
    const database = await new Promise<IDBDatabase>((resolve) => {
      indexedDB.open(name!).onsuccess = ({ target }) => resolve((target as IDBOpenDBRequest).result)
    })
    for (const table of database.objectStoreNames) {
      const keys = await new Promise<string[]>((resolve) => {
        const request = database.transaction(table).objectStore(table).getAllKeys()
        request.onsuccess = () => resolve(request.result as string[])
      })
      // The app's only database is the encrypted storage.
      for (const key of keys)
        texts.push([`secureStorage: ${key}`, `${key} ${await appExports.secureStorage.getItem(key)}`])
    }
    database.close()
  }
  return texts
}

/** Hidden pages, labels and the contents of fields included. */
function textsOfScreen(): Text[] {
  const root = document.getElementById('root')!.parentElement!
  const texts = [...root.querySelectorAll(':not(script, style)')].flatMap((element) => [
    ...[...element.childNodes].map(({ nodeValue }) => nodeValue),
    ...['aria-label', 'src', 'href', 'placeholder'].map((name) => element.getAttribute(name)),
    (element as HTMLInputElement).value,
  ])
  return [location.href, ...texts].filter(Boolean).map((text) => ['screen', String(text)])
}

declare const appExports: { secureStorage: { getItem(key: string): Promise<string | null> } }

const sources = {
  stores: `(${textsOfModules})(appModules)`,
  storages: `await (${textsOfStorages})()`,
  screen: `(${textsOfScreen})()`,
}

const patternOf = (trace: string | number) =>
  typeof trace === 'number' ? `(?<![\\w.-])${String(trace).replace('.', '\\.')}(?!\\w)` : trace.replace(/\W/g, '\\$&')

/** Searches the running app, which must have been started with `exposeExports`. */
export async function findTraces(page: Page, traces: Traces, only?: keyof typeof sources): Promise<Finding[]> {
  const patterns = Object.entries(traces).map(([what, trace]) => [what, patternOf(trace)])
  // The test runner wraps named functions in `__name`.
  return page.evaluate(`(async () => {
    const __name = (named) => named
    const texts = [${only ? sources[only] : Object.values(sources).join()}].flat()
    return ${JSON.stringify(patterns)}.flatMap(([what, source]) => {
      const pattern = new RegExp(source, 'i')
      const places = texts.filter(([, text]) => pattern.test(text)).map(([where]) => where)
      return [...new Set(places)].map((where) => ({ what, where }))
    })
  })()`)
}
