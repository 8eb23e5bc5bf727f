import { appConstants } from '@/base/appConstants'

/** Counts taps that follow each other; a pause starts over. Guards the hidden ways to the environment selector. */
export class TapCounter {
  private taps = 0
  private timer: ReturnType<typeof setTimeout> | undefined

  constructor(
    private wanted: number,
    private pause = appConstants.ONE_SECOND,
  ) {}

  /** True from the wanted number of taps on, until the next pause. */
  tap(): boolean {
    clearTimeout(this.timer)
    this.timer = setTimeout(() => (this.taps = 0), this.pause)
    this.taps += 1
    return this.taps >= this.wanted
  }
}
