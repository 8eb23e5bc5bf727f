/**
 * Runs before the bundle and notes each module as Metro's `__d` defines it. `appExports.loginStore` is then that export
 * of whichever loaded module has one, and the app needs no hook for tests.
 */
export const exposeExports = `{
  const modules = []
  let define
  const noting = (factory, ...rest) => define((...args) => (modules.push(args[4]), factory(...args)), ...rest)
  Object.defineProperty(globalThis, '__d', { get: () => define && noting, set: (value) => (define = value) })
  globalThis.appExports = new Proxy({}, {
    get: (_, name) => modules.find(({ exports }) => exports && Object.hasOwn(exports, name))?.exports[name],
  })
}`
