import { LoadWatch } from '@sandbox/http/LoadWatch'
import type { SandboxOptions } from '@sandbox/server'
import { Platform } from 'react-native'
import { startAppProcess } from './appProcess'
import { imitateHermes } from './hermes'
import { forgetAll } from './memory'
import { node } from './node'
import type { Phone } from './Phone'

interface Options {
  /** Options of the sandbox that the journey starts with, such as `profile`. */
  world?: SandboxOptions
  only?: 'ios' | 'android'
  /** Console texts that belong to the journey. Any other error or warning fails it. */
  expected?: RegExp
}

/** Each wait of a journey has a limit of its own. The first one also compiles the app, which takes minutes when busy. */
const timeout = 600_000
/** The list's advice on row sizes, of which there are none here. */
const withoutLayout = /No unused container available/

/**
 * A thing that a customer comes for, done through the iOS and the Android code against a sandbox of its own. Each
 * journey gets fresh modules: to reach those of its app, `await import('@/…')` inside it.
 */
export function journey(name: string, run: (phone: Phone) => Promise<void>, options: Options = {}): void {
  if (options.only && options.only !== Platform.OS) return
  // oxlint-disable-next-line jest/valid-title
  test(name, () => runJourney(run, options), timeout)
}

async function runJourney(run: (phone: Phone) => Promise<void>, { world, expected }: Options): Promise<void> {
  const load = new LoadWatch()
  const sandbox = await node.startTestSandbox({ ...world, load })
  const problems: string[] = []
  let endApp = async () => {}

  /** A new process on the same phone. */
  async function startProcess(): Promise<Phone> {
    await endApp()
    const endProcess = startAppProcess(
      (problem) => withoutLayout.test(problem) || expected?.test(problem) || problems.push(problem),
    )
    process.env.EXPO_PUBLIC_SANDBOX = `localhost:${sandbox.port}`
    // The app runs by itself, on real timers, so its updates come outside `act`.
    Object.assign(globalThis, { __prefetchImport() {}, IS_REACT_ACT_ENVIRONMENT: false })
    jest.resetModules()
    imitateHermes()
    const { Phone } = await import('./Phone')
    const phone = new Phone(sandbox, load, problems, startProcess)
    endApp = async () => {
      endProcess()
      // Still mounted, it would go on rendering, and load modules after the last test.
      await phone.unmount()
    }
    return phone
  }

  forgetAll()
  try {
    await run(await startProcess())
    problems.push(...load.floods)
  } catch (error) {
    problems.push(...load.floods)
    if (!problems.length) throw error
    problems.push(String(error))
  } finally {
    await endApp()
    await sandbox.close()
  }
  if (problems.length) throw new Error(problems.join('\n\n'))
}
