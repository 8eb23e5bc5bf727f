import { makeAutoObservable } from 'mobx'

/** One shared clock for everything that updates once a second; paused in the background. */
class Ticker {
  _elapsedTime = 0
  private timer: ReturnType<typeof setInterval> | undefined = undefined

  constructor() {
    makeAutoObservable<this, 'timer'>(this, { timer: false }, { autoBind: true })
  }

  run(on: boolean): void {
    clearInterval(this.timer)
    this.timer = on ? setInterval(this.tick, 1000) : undefined
  }

  private tick(): void {
    this._elapsedTime += 1
  }
}

export const ticker = new Ticker()
