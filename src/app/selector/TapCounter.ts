import { appConstants } from '@/base/appConstants'

/** Counts consecutive taps; a pause resets the count. Guards the hidden entries to the environment selector. */
export class TapCounter {
  private taps = 0
  private timer: ReturnType<typeof setTimeout> | undefined

  constructor(
    private wanted: number,
    private pause = appConstants.ONE_SECOND,
  ) {}

  /** True from the required number of taps until the next pause. */
  tap(): boolean {
    clearTimeout(this.timer)
    this.timer = setTimeout(() => (this.taps = 0), this.pause)
    this.taps += 1
    return this.taps >= this.wanted
  }
}
