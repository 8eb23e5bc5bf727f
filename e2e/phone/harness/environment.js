const NativeEnvironment = require('jest-expo/src/preset/nativeEnvironment')
const { register } = require('tsx/cjs/api')

/** Loads TypeScript by Node itself. What tsx's own `require` compiles is never found in its cache again. */
function load(path) {
  const unregister = register()
  try {
    return require(path)
  } finally {
    unregister()
  }
}

// Once a worker: the sandbox keeps the built-ins and timers that the app's realm loses.
const { startTestSandbox } = load('../../../sandbox/test/startTestSandbox')

/** The preset's environment, with access to Node's own realm. See `node.ts`. */
module.exports = class PhoneEnvironment extends NativeEnvironment {
  constructor(config, context) {
    super(config, context)
    const onUnhandledRejection = (listener) => {
      process.on('unhandledRejection', listener)
      return () => process.off('unhandledRejection', listener)
    }
    // jsdom is slow to load, so only journeys with a web view pay for it.
    const openBrowser = (...args) => new (load('./WebViewBrowser').WebViewBrowser)(...args)
    this.global.__node = {
      openBrowser,
      clearWebStorage: () => load('./WebViewBrowser').clearWebStorage(),
      Blob,
      startTestSandbox,
      fetch,
      WebSocket,
      FormData,
      setTimeout,
      onUnhandledRejection,
    }
  }
}
