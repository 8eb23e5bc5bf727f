import { makeObservable, observable, runInAction } from 'mobx'
import { sessionState } from '@/base/sessionState'
import { isDefiniteRefusal, NoAnswerError, RefusedError } from '@/core/errors'
import { devWarn } from '@/platform/devWarn'

type Verdict = 'confirmed' | 'refused' | 'unknown'

export type Outcome<Reply> =
  /** Without `reply`, that was lost, and the server's state has shown the change. */
  | { kind: 'confirmed'; reply?: Reply }
  /** Nothing was changed. A refusal found by `verdict` has the reply as its `body`. */
  | { kind: 'refused'; refusal: RefusedError }
  /** The change may have been made, or may still be. */
  | { kind: 'unknown' }
  /** Not sent because the first call still runs, or its session has ended: show nothing. */
  | { kind: 'ignored' }

interface Definition<Args extends unknown[], Reply> {
  send: (...args: Args) => Promise<Reply>
  /** Reads a reply that resolved. Say "confirmed" only where the reply says so. */
  verdict: (reply: Reply, ...args: Args) => Verdict
  /**
   * After a lost reply: reads the server's state, and resolves with whether it has the change. "unknown" means that the
   * state can't tell; `undefined` or a rejection, that it can't be read now.
   */
  holds: (...args: Args) => Promise<boolean | 'unknown' | undefined>
  /** For a request that ends the session itself (an exclusion): its outcome counts after the logout too. */
  endsSession?: boolean
}

/** The connection that lost the reply may be down for a moment more, and the request may still be on its way. */
export const lookUpTiming = { pause: 2000, limit: 8000 }

/** The code of a refusal that no reply has brought: the server's state lacks the change. */
export const NOT_CARRIED_OUT = 'NOT_CARRIED_OUT'

/** Without an answer from the server itself, it may carry the request out after the app has given up on it. */
const mayStillArrive = (error: unknown) => error instanceof NoAnswerError && (error.httpStatus ?? 504) === 504

/** A request that moves money or protects the customer: one at a time, never retried, and `run` never rejects. */
export class CriticalRequest<Args extends unknown[], Reply> {
  /** Observable. Stays true during the lookup, so that nobody repeats a request whose outcome is still open. */
  isRunning = false

  constructor(private readonly definition: Definition<Args, Reply>) {
    makeObservable(this, { isRunning: observable })
  }

  async run(...args: Args): Promise<Outcome<Reply>> {
    if (this.isRunning) return { kind: 'ignored' }
    const isCurrent = sessionState.mark()
    runInAction(() => (this.isRunning = true))
    const outcome = await this.send(args, isCurrent)
    runInAction(() => (this.isRunning = false))
    return isCurrent() || this.definition.endsSession ? outcome : { kind: 'ignored' }
  }

  private async send(args: Args, isCurrent: () => boolean): Promise<Outcome<Reply>> {
    let isOver = true
    try {
      const reply = await this.definition.send(...args)
      const verdict = this.definition.verdict(reply, ...args)
      if (verdict === 'confirmed') return { kind: 'confirmed', reply }
      if (verdict === 'refused') return { kind: 'refused', refusal: new RefusedError(reply) }
    } catch (error) {
      if (isDefiniteRefusal(error)) return { kind: 'refused', refusal: error }
      devWarn('The outcome of a request is unknown', error)
      isOver = !mayStillArrive(error)
    }
    return this.lookUp(args, isOver, isCurrent)
  }

  private async lookUp(args: Args, isOver: boolean, isCurrent: () => boolean): Promise<Outcome<Reply>> {
    for (const end = Date.now() + lookUpTiming.limit; isCurrent();) {
      const isHeld = await this.definition.holds(...args).catch(() => undefined)
      if (isHeld === true) return { kind: 'confirmed' }
      if (isHeld === false && isOver)
        return { kind: 'refused', refusal: new RefusedError({ Error: { code: NOT_CARRIED_OUT } }) }
      if (isHeld === 'unknown' || Date.now() >= end) break
      await new Promise((resolve) => setTimeout(resolve, lookUpTiming.pause))
    }
    return { kind: 'unknown' }
  }
}
