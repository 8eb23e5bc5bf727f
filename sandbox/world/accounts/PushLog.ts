export type Push = Record<string, unknown>

interface Kept {
  n: number
  at: number
  push: Push
}

const keptPushes = 200
const keptFor = 10 * 60_000

/** What an account was told, by number, so that a client can ask for what it missed. */
export class PushLog {
  // Numbers begin with the time: one from before a restart is never taken for one of this run.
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

  /** The pushes after a number, or undefined when some of them are no longer there. */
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
