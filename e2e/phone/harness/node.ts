import type { startTestSandbox } from '@sandbox/test/startTestSandbox'
import type { WebViewBrowser } from './WebViewBrowser'

interface NodeRealm extends Pick<typeof globalThis, 'fetch' | 'WebSocket' | 'FormData' | 'Blob' | 'setTimeout'> {
  startTestSandbox: typeof startTestSandbox
  openBrowser(...args: ConstructorParameters<typeof WebViewBrowser>): WebViewBrowser
  clearWebStorage(): void
  onUnhandledRejection(listener: (reason: unknown) => void): () => void
}

/** Node's own facilities, which `environment.js` passes in. The preset replaces them with stubs. */
export const node = (globalThis as unknown as { __node: NodeRealm }).__node
