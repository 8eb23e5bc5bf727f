/** A seeded pseudo-random generator. */
export class Random {
  #state: number

  constructor(seed: number) {
    this.#state = seed >>> 0
  }

  /** In [0, 1). */
  next() {
    this.#state = (this.#state + 0x6d2b79f5) >>> 0
    let mixed = this.#state
    mixed = Math.imul(mixed ^ (mixed >>> 15), mixed | 1)
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61)
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 4294967296
  }

  chance(probability: number) {
    return this.next() < probability
  }

  /** An integer, both bounds inclusive. */
  whole(from: number, to: number) {
    // For whole(1, 6), a draw of 0.5 gives 1 + floor(3) = 4.
    return from + Math.floor(this.next() * (to - from + 1))
  }

  between(from: number, to: number) {
    return from + this.next() * (to - from)
  }

  /** Normally distributed. */
  normal(middle: number, deviation: number) {
    // Twelve uniform draws add up to a mean of 6 and a variance of 1, so starting at -6 gives a
    // roughly standard normal value, within 6 deviations of the middle.
    let sum = -6
    for (let i = 0; i < 12; i++) sum += this.next()
    return middle + sum * deviation
  }

  pick<T>(list: readonly T[]): T {
    return list[Math.floor(this.next() * list.length)] as T
  }

  /** A weighted random index. */
  weighted(weights: readonly number[]) {
    // With weights [1, 3] and a draw of 0.5, left goes from 2 to 1 to -2, which picks index 1.
    let left = this.next() * weights.reduce((sum, weight) => sum + weight, 0)
    for (const [position, weight] of weights.entries()) {
      left -= weight
      if (left < 0) return position
    }
    // Reached when rounding leaves left at 0 or more, or when all weights are zero.
    return weights.length - 1
  }

  shuffled<T>(list: readonly T[]): T[] {
    const copy = [...list]
    for (let i = copy.length - 1; i > 0; i--) {
      const other = this.whole(0, i)
      ;[copy[i], copy[other]] = [copy[other] as T, copy[i] as T]
    }
    return copy
  }

  /** An independent generator, so that one consumer's draws do not shift another's. */
  fork() {
    // Costs the parent exactly one draw, however many the child makes.
    return new Random(Math.floor(this.next() * 4294967296))
  }
}
