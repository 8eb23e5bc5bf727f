import { makeAutoObservable, reaction, runInAction, when } from 'mobx'
import { appStatusStore } from '@/base/appStatusStore'
import { Backoff } from '@/core/Backoff'
import { within } from '@/core/within'
import { devWarn } from '@/platform/devWarn'

interface BootStep {
  name: string
  run: () => unknown
}

/** A step counts as failed after this long; if it still succeeds later, it is not repeated. */
const stepTimeout = 20_000

/**
 * Runs the boot to completion, however long that takes. Stages run in sequence, the steps of a stage in parallel. Only
 * failed steps are retried: with backoff, at once when the network or the server is back, and on the customer's
 * request.
 */
export class BootSequence {
  /** The last attempt failed; shown to the customer until one succeeds. */
  hasFailed = false
  isTrying = false
  private done = new Set<BootStep>()
  private readonly backoff = new Backoff()
  private isAsked = false
  private wake = () => {}

  constructor(private stages: BootStep[][]) {
    makeAutoObservable<this, 'stages' | 'done' | 'backoff' | 'isAsked' | 'wake'>(
      this,
      { stages: false, done: false, backoff: false, isAsked: false, wake: false },
      { autoBind: true },
    )
  }

  async run(): Promise<void> {
    for (const stage of this.stages) {
      while (!(await this.attempt(stage))) await this.nextTry()
    }
  }

  /** Resolves when the attempt that it brings forward has ended. */
  retry(): Promise<void> {
    this.isAsked = true
    this.isTrying = true
    this.wake()
    return when(() => !this.isTrying)
  }

  private async attempt(stage: BootStep[]): Promise<boolean> {
    this.setState({ isTrying: true })
    let succeeded: boolean
    do {
      this.isAsked = false
      const outcomes = await Promise.all(stage.filter((step) => !this.done.has(step)).map(this.take))
      succeeded = outcomes.every(Boolean)
      // What a customer asked for meanwhile must not fail with requests from before.
    } while (!succeeded && this.isAsked)
    if (!succeeded) void appStatusStore.isSiteInMaintenanceMode()
    this.setState({ isTrying: false, hasFailed: !succeeded })
    return succeeded
  }

  private async take(step: BootStep): Promise<boolean> {
    const work = async () => {
      await step.run()
      this.done.add(step)
    }
    try {
      await within(stepTimeout, work())
      if (!this.done.has(step)) devWarn(`Boot step "${step.name}" has not finished in ${stepTimeout} ms`)
    } catch (error) {
      devWarn(`Boot step "${step.name}" failed`, error)
      await appStatusStore.checkRelease(error)
    }
    return this.done.has(step)
  }

  private async nextTry(): Promise<void> {
    let timer: ReturnType<typeof setTimeout> | undefined
    let forget = () => {}
    await new Promise<void>((resolve) => {
      this.wake = resolve
      // Files that a new release has removed don't come back.
      if (!appStatusStore.isOutdated) timer = setTimeout(resolve, this.backoff.next())
      forget = reaction(
        () => appStatusStore.isReachable,
        (isReachable) => isReachable && resolve(),
      )
    })
    clearTimeout(timer)
    forget()
    this.wake = () => {}
  }

  private setState(state: Partial<Pick<BootSequence, 'hasFailed' | 'isTrying'>>): void {
    runInAction(() => Object.assign(this, state))
  }
}
