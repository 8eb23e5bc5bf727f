/** Of one kind in this time, without a press. In the journeys, the busiest page sends eight. */
const most = 10
export const watchedTime = 15_000

interface Sent {
  times: number[]
  /** Index of the first that counts. */
  from: number
}

/**
 * Finds clients that flood the server. Requests with other parameters are of another kind: a page may ask for twenty
 * things at once, but not for the same one again and again.
 */
export class LoadWatch {
  /** By kind, since the last press. */
  readonly #sent = new Map<string, Sent>()
  /** By kind, at its worst. */
  readonly #floods = new Map<string, { count: number; milliseconds: number }>()

  /** The customer does something, after which anything may be sent anew. */
  press = (): void => this.#sent.clear()

  count(kind: string, now: number): void {
    const sent = this.#sent.get(kind) ?? { times: [], from: 0 }
    this.#sent.set(kind, sent)
    sent.times.push(now)
    while (sent.times[sent.from]! < now - watchedTime) sent.from += 1
    const count = sent.times.length - sent.from
    if (count > Math.max(most, this.#floods.get(kind)?.count ?? 0))
      this.#floods.set(kind, { count, milliseconds: now - sent.times[sent.from]! })
  }

  /** One line for each. */
  get floods(): string[] {
    return [...this.#floods].map(([kind, { count, milliseconds }]) => {
      const seconds = (milliseconds / 1000).toFixed(1)
      return `flood, ${count} times in ${seconds} s without a press: ${kind.slice(0, 300)}`
    })
  }
}
