import { createAtom, observable, reaction, runInAction } from 'mobx'
import { devWarn } from '@/platform/devWarn'

type Listener<Args extends unknown[]> = (...args: Args) => unknown

/** An event that higher layers listen to. A listener that throws or rejects stops neither the others nor the caller. */
export class Hook<Args extends unknown[] = []> {
  private listeners = new Set<Listener<Args>>()

  constructor(private name: string) {}

  /** The result removes the listener. */
  add(listener: Listener<Args>): () => void {
    this.listeners.add(listener)
    return () => this.listeners.delete(listener)
  }

  /** Resolves when every listener has finished or failed. */
  async run(...args: Args): Promise<void> {
    await Promise.all([...this.listeners].map((listener) => this.call(listener, args)))
  }

  protected async call(listener: Listener<Args>, args: Args): Promise<void> {
    try {
      await listener(...args)
    } catch (error) {
      devWarn(`A listener of "${this.name}" failed`, error)
    }
  }
}

/** An event that can't be missed: a listener added after it is called at once, with the latest arguments. */
export class ReplayHook<Args extends unknown[] = []> extends Hook<Args> {
  private latest: Args | undefined

  override add(listener: Listener<Args>): () => void {
    const remove = super.add(listener)
    if (this.latest) void this.call(listener, this.latest)
    return remove
  }

  override run(...args: Args): Promise<void> {
    this.latest = args
    return super.run(...args)
  }

  /** The event no longer holds, so later listeners wait for the next one. */
  reset(): void {
    this.latest = undefined
  }
}

/**
 * A function that a lower layer calls and a higher one fills, in its `start.ts`. Until then the fallback runs. An
 * observer that has called it renders again when it is filled.
 */
interface Slot<Args extends unknown[], Result> {
  (...args: Args): Result
  fill(action: (...args: Args) => Result): void
}

export function slot<Args extends unknown[], Result>(fallback: (...args: Args) => Result): Slot<Args, Result> {
  const atom = createAtom('slot')
  let action = fallback
  const call = (...args: Args) => {
    atom.reportObserved()
    return action(...args)
  }
  const fill = (next: typeof action) => {
    action = next
    atom.reportChanged()
  }
  return Object.assign(call, { fill })
}

/** Starts the lazily loaded features now. Undefined when there is nothing to wait for. */
export const startLateFeatures = slot((): Promise<void> | undefined => undefined)

/** Observable. After a failure they retry by themselves, and at once on `startLateFeatures`. */
export const lateFeaturesState = slot(() => ({ hasFailed: false, isTrying: false }))

/** Shows that a command's code could not be loaded, and offers the retry. */
export const showNotLoaded = slot((_retry: () => void): void => {})

/** How many commands of the customer wait for their feature. */
export const waitingCommands = observable.box(0)
const countWaiting = (change: number) => runInAction(() => waitingCommands.set(waitingCommands.get() + change))

/**
 * A slot for a customer's command that a lazily loaded feature fills. A call that comes first loads the feature and runs
 * then. If that fails it is dropped with a message, so that no modal opens by itself minutes later.
 */
export function lateSlot<Args extends unknown[]>(fallback: (...args: Args) => void): Slot<Args, void> {
  const command: Slot<Args, void> = slot((...args: Args) => {
    const started = startLateFeatures()
    if (!started) return fallback(...args)
    const run = () => command(...args)
    let isDropped = false
    countWaiting(1)
    const stop = reaction(
      () => lateFeaturesState().isTrying,
      (isTrying) => {
        if (isTrying || !lateFeaturesState().hasFailed) return
        isDropped = true
        stop()
        countWaiting(-1)
        showNotLoaded(run)
      },
    )
    void started.then(() => {
      if (isDropped) return
      stop()
      countWaiting(-1)
      run()
    })
  })
  return command
}
