export type Push = Record<string, unknown>

interface Kept {
  n: number
  at: number
  push: Push
}

const keptPushes = 200
const keptFor = 10 * 60_000

/** An account's pushes by sequence number, so that a client can request those it missed. */
export class PushLog {
  // Starts at the current time, so that numbers from before a restart never collide with this run's.
  #last = Math.floor(Date.now() / 1000)
  #kept: Kept[] = []
  readonly #listeners = new Set<(text: string) => void>()

  get last() {
    return this.#last
  }

  send(push: Push) {
    const n = ++this.#last
    this.#kept.push({ n, at: Date.now(), push })
    if (this.#kept.length > keptPushes) this.#kept.shift()
    const text = JSON.stringify({ n, ...push })
    for (const listener of this.#listeners) listener(text)
  }

  /** The pushes after a sequence number, or undefined when some have been evicted. */
  after(n: number): string[] | undefined {
    this.#kept = this.#kept.filter(({ at }) => at > Date.now() - keptFor)
    if (n === this.#last) return []
    const first = this.#kept[0]
    if (!first || n < first.n - 1 || n > this.#last) return undefined
    return this.#kept.filter((kept) => kept.n > n).map((kept) => JSON.stringify({ n: kept.n, ...kept.push }))
  }

  listen(listener: (text: string) => void) {
    this.#listeners.add(listener)
    return () => void this.#listeners.delete(listener)
  }
}
