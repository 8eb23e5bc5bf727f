/** For a page that has no origin: most providers' scripts end at the error with which a browser refuses them storage. */
export const memoryStorage = `
  for (const name of ['localStorage', 'sessionStorage']) {
    const values = new Map()
    const storage = {
      getItem: (key) => values.get(String(key)) ?? null,
      setItem: (key, value) => void values.set(String(key), String(value)),
      removeItem: (key) => void values.delete(String(key)),
      clear: () => values.clear(),
      key: (index) => [...values.keys()][index] ?? null,
      get length() { return values.size },
    }
    Object.defineProperty(window, name, { value: storage })
  }
  Object.defineProperty(document, 'cookie', { value: '', writable: true });
`
