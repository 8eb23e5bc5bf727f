/** With `utc`, the world's days end at midnight UTC, not at the machine's. */
export type ClockOptions = { speed: number } | { fixed: number; utc?: boolean }

/** The world's time: real, accelerated, or frozen until a test advances it. */
export class Clock {
  readonly #speed: number
  readonly #isUtc: boolean
  readonly #realStart = Date.now()
  #start: number

  constructor(options: ClockOptions = { speed: 1 }) {
    this.#speed = 'speed' in options ? options.speed : 0
    this.#isUtc = 'utc' in options && options.utc === true
    this.#start = 'fixed' in options ? options.fixed : this.#realStart
  }

  now() {
    return Math.round(this.#start + (Date.now() - this.#realStart) * this.#speed)
  }

  nextMidnight() {
    return new Date(this.now())[this.#isUtc ? 'setUTCHours' : 'setHours'](24, 0, 0, 0)
  }

  advance(milliseconds: number) {
    this.#start += milliseconds
  }
}
