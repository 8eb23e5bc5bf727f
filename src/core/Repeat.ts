import { onBecomeObserved, onBecomeUnobserved, reaction, when } from 'mobx'
import { Backoff } from './Backoff'
import { global } from './global'
import { retryNow } from './http'
import { sportWS } from './stream/sportWS'

/** Something that can be read again: a `Resource`, a widget, or several of them that fill one place. */
export interface Repeatable {
  /** For a press. Never rejects. */
  reload(): unknown
  readonly repeat: Repeat
}

/** What the server has refused it will most likely refuse again. */
const longestPauseIfRefused = 5 * 60_000

/**
 * Repeats a failed read while its failure is on screen or its value is missing there: after pauses that grow, and at once
 * when the price stream opens, as the network and the server are back then. Not while the app is in the background. Only
 * reads: what sends or opens something waits for a press.
 */
export class Repeat {
  private readonly backoff = new Backoff()
  private views = 0
  private stop = () => {}

  constructor(
    private readonly read: () => unknown,
    private readonly isRefused = () => false,
  ) {}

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

  /** For what is used without telling of its failure. */
  whileObserved<Owner extends object>(owner: Owner, property: keyof Owner, hasFailed: () => boolean): void {
    let stop = () => {}
    onBecomeObserved(owner, property, () => (stop = this.wheneverFailed(hasFailed)))
    onBecomeUnobserved(owner, property, () => stop())
  }

  private start(): () => void {
    let timer: ReturnType<typeof setTimeout> | undefined
    let isOver = false
    const read = () => (isOver || global.backgrounded ? undefined : this.read())
    const attempt = async () => {
      await when(() => !global.backgrounded)
      await read()
      plan()
    }
    const plan = () => {
      if (isOver) return
      timer = setTimeout(attempt, this.backoff.next(this.isRefused() ? longestPauseIfRefused : undefined))
    }
    plan()
    const forget = reaction(sportWS.isConnected, (isConnected) => {
      if (!isConnected) return
      // An attempt from before the break may hang on the dead connection, and the new one would only join it.
      if (sportWS.socket.openings > 1) retryNow()
      void read()
    })
    return () => {
      isOver = true
      clearTimeout(timer)
      forget()
    }
  }
}
