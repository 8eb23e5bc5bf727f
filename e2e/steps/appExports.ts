/**
 * Runs before the bundle and notes each module as Metro's `__d` defines it. `appExports.loginStore` is then that export
 * of whichever loaded module has one, and the app needs no hook for tests. `appModules` lists them all. A script that
 * uses them acts in the customer's place, so it counts as a press.
 */
export const exposeExports = `{
  const modules = (globalThis.appModules = [])
  let define
  const noting = (factory, ...rest) => define((...args) => (modules.push(args[4]), factory(...args)), ...rest)
  Object.defineProperty(globalThis, '__d', { get: () => define && noting, set: (value) => (define = value) })
  globalThis.appExports = new Proxy({}, {
    get(_, name) {
      notePress()
      return modules.find(({ exports }) => exports && Object.hasOwn(exports, name))?.exports[name]
    },
  })
}`
