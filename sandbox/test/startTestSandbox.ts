import { startSandbox, type SandboxOptions } from '@sandbox/server'

/** A sandbox on a free port that offers the same games whenever the test runs and however long it takes. */
export const startTestSandbox = (options: SandboxOptions = {}) =>
  startSandbox({ quiet: true, repeatable: true, ...options })
