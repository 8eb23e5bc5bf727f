import { makeObservable, observable, runInAction } from 'mobx'
import { sessionState } from '@/base/sessionState'
import { isDefiniteRefusal, RefusedError } from '@/core/errors'
import { devWarn } from '@/platform/devWarn'

type Verdict = 'confirmed' | 'refused' | 'unknown'

export type Outcome<Reply> =
  | { kind: 'confirmed'; reply: Reply }
  /** Nothing was changed. A refusal found by `verdict` has the reply as its `body`. */
  | { kind: 'refused'; refusal: RefusedError }
  /** It may have been carried out. With `isReloaded`, the stores hold the server's state: say what they show. */
  | { kind: 'unknown'; isReloaded: boolean }
  /** Not sent because the first call still runs, or its session has ended: show nothing. */
  | { kind: 'ignored' }

interface Definition<Args extends unknown[], Reply> {
  send: (...args: Args) => Promise<Reply>
  /** Reads a reply that resolved. Say "confirmed" only where the reply says so. */
  verdict: (reply: Reply) => Verdict
  /** Reads the server's state after an unknown outcome. Rejects, or resolves with `false`, when that fails too. */
  reload: (...args: Args) => Promise<unknown>
  /** For a request that ends the session itself (an exclusion): its outcome counts after the logout too. */
  endsSession?: boolean
}

/** A request that moves money or protects the customer: one at a time, never retried, and `run` never rejects. */
export class CriticalRequest<Args extends unknown[], Reply> {
  /** Observable. Stays true during the reload, so that nobody repeats a request whose outcome is still open. */
  isRunning = false

  constructor(private readonly definition: Definition<Args, Reply>) {
    makeObservable(this, { isRunning: observable })
  }

  async run(...args: Args): Promise<Outcome<Reply>> {
    if (this.isRunning) return { kind: 'ignored' }
    const isCurrent = sessionState.mark()
    runInAction(() => (this.isRunning = true))
    const outcome = await this.send(args)
    if (outcome.kind === 'unknown' && isCurrent()) outcome.isReloaded = await this.reload(args)
    runInAction(() => (this.isRunning = false))
    return isCurrent() || this.definition.endsSession ? outcome : { kind: 'ignored' }
  }

  private async send(args: Args): Promise<Outcome<Reply>> {
    try {
      const reply = await this.definition.send(...args)
      const verdict = this.definition.verdict(reply)
      if (verdict === 'confirmed') return { kind: 'confirmed', reply }
      if (verdict === 'refused') return { kind: 'refused', refusal: new RefusedError(reply) }
    } catch (error) {
      if (isDefiniteRefusal(error)) return { kind: 'refused', refusal: error }
      devWarn('The outcome of a request is unknown', error)
    }
    return { kind: 'unknown', isReloaded: false }
  }

  private async reload(args: Args): Promise<boolean> {
    try {
      return (await this.definition.reload(...args)) !== false
    } catch {
      return false
    }
  }
}
