import { makeAutoObservable, runInAction } from 'mobx'
import { core } from '@/core'

/** How long to wait for the stream to connect before showing the markets known so far. */
const connectTimeout = 2_000
/** How long to wait for its snapshot. After that, prices of an earlier visit may be out of date, and the page says so. */
const snapshotTimeout = 10_000

/** The wait of a page for the stream's snapshot of its event. */
export class SnapshotWait {
  /** The last of the two timeouts that has passed. */
  private passed = 0

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  start(): () => void {
    const timers = [connectTimeout, snapshotTimeout].map((time) =>
      setTimeout(() => runInAction(() => (this.passed = time)), time),
    )
    return () => timers.forEach(clearTimeout)
  }

  get hasJustBegun(): boolean {
    return this.passed === 0
  }

  /** The page shows what it has. */
  get isOver(): boolean {
    return this.passed >= (core.sportWS.isConnected() ? snapshotTimeout : connectTimeout)
  }

  get hasTimedOut(): boolean {
    return this.passed === snapshotTimeout
  }
}
