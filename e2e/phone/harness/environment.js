const NativeEnvironment = require('jest-expo/src/preset/nativeEnvironment')
const tsx = require('tsx/cjs/api')

// Loaded by Node itself, once a worker: the sandbox keeps the built-ins and timers that the app's realm loses.
const { startTestSandbox } = tsx.require('@sandbox/test/startTestSandbox', __filename)

/** The preset's environment, with access to Node's own realm. See `node.ts`. */
module.exports = class PhoneEnvironment extends NativeEnvironment {
  constructor(config, context) {
    super(config, context)
    const onUnhandledRejection = (listener) => {
      process.on('unhandledRejection', listener)
      return () => process.off('unhandledRejection', listener)
    }
    // jsdom is slow to load, so only journeys with a web view pay for it.
    const openBrowser = (...args) => new (tsx.require('./WebViewBrowser', __filename).WebViewBrowser)(...args)
    this.global.__node = {
      openBrowser,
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
