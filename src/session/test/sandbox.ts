import type { Sandbox } from '@sandbox/server'
import { startTestSandbox } from '@sandbox/test/startTestSandbox'
import { buildSettings } from '@/brand/buildSettings'
import { options } from '@/core/options'

// Its world takes a while to build on a busy machine.
jest.setTimeout(30_000)

/** Starts the real sandbox, which serves all of the test's requests. */
export async function openSandbox(): Promise<Sandbox> {
  const sandbox = await startTestSandbox()
  buildSettings.sandbox = options.domain = `localhost:${sandbox.port}`
  return sandbox
}
