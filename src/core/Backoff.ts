const firstPause = 1000
const longestPause = 30_000

/**
 * How long to wait before something that keeps failing is read or connected again. The pauses grow, and are partly
 * random: the customers of an outage must not all return in the same second.
 */
export class Backoff {
  /** The more there are, the longer the next pause. */
  failures = 0
  private retryAt = 0

  /** So long without a failure means that the service is good again. One good answer does not. */
  constructor(private readonly goodService = 60_000) {}

  get isOver(): boolean {
    return performance.now() >= this.retryAt
  }

  /** Call after each failure. In milliseconds. */
  next(longest = longestPause): number {
    const now = performance.now()
    if (now - this.retryAt > this.goodService) this.failures = 0
    const pause = Math.min(longest, firstPause * 2 ** this.failures)
    this.failures += 1
    const wait = pause * (0.5 + Math.random() / 2)
    this.retryAt = now + wait
    return wait
  }
}
