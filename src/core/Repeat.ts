import { reaction } from 'mobx'
import { Backoff } from './Backoff'
import { retryNow } from './http'
import { sportWS } from './stream/sportWS'

/** Something that can be read again: a `Resource`, a widget, or several of them that fill one place. */
export interface Repeatable {
  /** For a press. Never rejects. */
  reload(): unknown
  readonly repeat: Repeat
}

/**
 * Repeats a failed read while its failure is on screen: after pauses that grow, and at once when the price stream opens,
 * as the network and the server are back then. Only reads: what sends or opens something waits for a press.
 */
export class Repeat {
  private readonly backoff = new Backoff()
  private views = 0
  private stop = () => {}

  constructor(private readonly read: () => unknown) {}

  /** For the view that shows the failure. The result ends it. */
  whileShown(): () => void {
    this.views += 1
    if (this.views === 1) this.stop = this.start()
    return () => {
      this.views -= 1
      if (!this.views) this.stop()
    }
  }

  /** For what stays on screen, out of date, where it could not be read again. The result ends it. */
  wheneverFailed(hasFailed: () => boolean): () => void {
    let stop = () => {}
    const forget = reaction(
      hasFailed,
      (isOld) => {
        stop()
        stop = isOld ? this.whileShown() : () => {}
      },
      { fireImmediately: true },
    )
    return () => {
      forget()
      stop()
    }
  }

  private start(): () => void {
    let timer: ReturnType<typeof setTimeout> | undefined
    let isOver = false
    const plan = () => {
      if (!isOver) timer = setTimeout(() => void Promise.resolve(this.read()).then(plan), this.backoff.next())
    }
    plan()
    const forget = reaction(sportWS.isConnected, (isConnected) => {
      if (!isConnected) return
      // An attempt from before the break may hang on the dead connection, and the new one would only join it.
      if (sportWS.socket.openings > 1) retryNow()
      void this.read()
    })
    return () => {
      isOver = true
      clearTimeout(timer)
      forget()
    }
  }
}
