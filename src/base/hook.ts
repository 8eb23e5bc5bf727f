import { devWarn } from '@/platform/devWarn'

/**
 * A moment that higher rooms can join. Each step stands alone: one that fails or rejects does not stop the others,
 * nor what happens after the moment.
 */
export class Hook<Args extends unknown[] = []> {
  private steps = new Set<(...args: Args) => unknown>()

  constructor(private name: string) {}

  add(step: (...args: Args) => unknown): () => void {
    this.steps.add(step)
    return () => this.steps.delete(step)
  }

  /** Resolves when every step has ended, however it ended. */
  async run(...args: Args): Promise<void> {
    await Promise.all(
      [...this.steps].map(async (step) => {
        try {
          await step(...args)
        } catch (error) {
          devWarn(`A step of "${this.name}" failed`, error)
        }
      }),
    )
  }
}

/**
 * The ways up: a lower room calls, a higher one fills. Unfilled it does what the fallback says, which keeps the lower
 * room usable alone (in tests, and before boot has finished).
 */
export interface Slot<Args extends unknown[], Result> {
  (...args: Args): Result
  fill(action: (...args: Args) => Result): void
}

export function slot<Args extends unknown[], Result>(fallback: (...args: Args) => Result): Slot<Args, Result> {
  let action = fallback
  const call = (...args: Args) => action(...args)
  return Object.assign(call, { fill: (next: (...args: Args) => Result) => void (action = next) })
}
