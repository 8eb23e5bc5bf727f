export type ClockOptions = { speed: number } | { fixed: number }

/** The world's time: real, accelerated, or frozen until a test advances it. */
export class Clock {
  readonly #speed: number
  readonly #realStart = Date.now()
  #start: number

  constructor(options: ClockOptions = { speed: 1 }) {
    this.#speed = 'speed' in options ? options.speed : 0
    this.#start = 'fixed' in options ? options.fixed : this.#realStart
  }

  now() {
    return Math.round(this.#start + (Date.now() - this.#realStart) * this.#speed)
  }

  advance(milliseconds: number) {
    this.#start += milliseconds
  }
}
