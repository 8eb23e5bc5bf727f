import { startSandbox, type Sandbox } from '@sandbox/server'
import { buildSettings } from '@/brand/buildSettings'

// Its world takes a while to build on a busy machine.
jest.setTimeout(30_000)

/** The real operator of the sandbox, to which every request of a test goes. */
export async function openSandbox(): Promise<Sandbox> {
  const sandbox = await startSandbox({ port: 0 })
  buildSettings.sandbox = `localhost:${sandbox.port}`
  return sandbox
}
