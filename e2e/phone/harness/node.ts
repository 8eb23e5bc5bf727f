import type { startSandbox } from '@sandbox/server'

interface NodeRealm extends Pick<typeof globalThis, 'fetch' | 'WebSocket' | 'FormData' | 'setTimeout'> {
  startSandbox: typeof startSandbox
  onUnhandledRejection(listener: (reason: unknown) => void): () => void
}

/** Node's own facilities, which `environment.js` passes in. The preset replaces them with stubs. */
export const node = (globalThis as unknown as { __node: NodeRealm }).__node
