/** A record built on first read, because the brand layer is not known at module load. */
export function lazyRecord<T extends object>(build: () => T): T {
  let built: T | undefined
  const record = () => (built ??= build())
  return new Proxy({} as T, {
    get: (_, name) => Reflect.get(record(), name),
    has: (_, name) => name in record(),
    ownKeys: () => Reflect.ownKeys(record()),
    getOwnPropertyDescriptor: (_, name) => {
      const entry = Reflect.getOwnPropertyDescriptor(record(), name)
      return entry && { ...entry, configurable: true }
    },
  })
}
