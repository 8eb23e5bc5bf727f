interface Job {
  interval: number
  dueAt: number
  work(): void
}

/** The sandbox's periodic work. It follows real time, or when `stepped`, only the calls of `advance`. */
export class Timers {
  readonly #isStepped: boolean
  readonly #jobs = new Set<Job>()
  #elapsed = 0

  constructor(stepped = false) {
    this.#isStepped = stepped
  }

  /** For measuring intervals. The date is the `Clock`'s. */
  now(): number {
    return this.#isStepped ? this.#elapsed : Date.now()
  }

  /** Returns a function that stops the work. */
  every(interval: number, work: () => void): () => void {
    if (this.#isStepped) {
      const job = { interval, dueAt: this.#elapsed + interval, work }
      this.#jobs.add(job)
      return () => void this.#jobs.delete(job)
    }
    const timer = setInterval(work, interval).unref()
    return () => clearInterval(timer)
  }

  /** Runs each job that has become due, once. */
  advance(milliseconds: number): void {
    this.#elapsed += milliseconds
    for (const job of this.#jobs) {
      if (job.dueAt > this.#elapsed) continue
      job.dueAt = this.#elapsed + job.interval
      job.work()
    }
  }
}
