import { observable, runInAction, when } from 'mobx'
import { appStore, AppStateTypes } from '@/base/appStore'
import type { Resource } from '@/base/Resource'
import { countsAtOnce, isDefiniteRefusal, mayBeTrouble, NoAnswerError, RefusedError } from '@/core/errors'
import { session } from '@/core/session'
import { within } from '@/core/within'
import { devWarn } from '@/platform/devWarn'

type Verdict = 'confirmed' | 'refused' | 'unknown'

export type Outcome<Reply> =
  /** Without `reply`, that was lost, and the server's state has shown the change. */
  | { kind: 'confirmed'; reply?: Reply }
  /** Nothing was changed. A refusal found by `verdict` has the reply as its `body`. */
  | { kind: 'refused'; refusal: RefusedError }
  /** The change may have been made, or may still be. `refusal`: the server has said no all the same. */
  | { kind: 'unknown'; refusal?: RefusedError }
  /** Not sent because the first call still runs, or its session has ended: show nothing. */
  | { kind: 'ignored' }

interface Definition<Args extends unknown[], Reply> {
  send: (...args: Args) => Promise<Reply>
  /** Reads a reply that resolved. Say "confirmed" only where the reply says so. */
  verdict: (reply: Reply, ...args: Args) => Verdict
  /**
   * After a lost reply or a refusal: reads the server's state, and resolves with whether it has the change. "unknown"
   * means that the state can't tell; `undefined` or a rejection, that it can't be read now.
   */
  holds: (...args: Args) => Promise<boolean | 'unknown' | undefined>
  /** The server knows a copy of the request for what it is, so that a refusal which `countsAtOnce` needs no lookup. */
  recognisesCopies?: boolean
  /** For a request that ends the session itself (an exclusion): its outcome counts after the logout too. */
  endsSession?: boolean
}

/** The connection that lost the reply may be down for a moment more, and the request may still be on its way. */
export const lookUpTiming = { pause: 2000, limit: 8000 }

/** After a refusal the server can be reached, and the customer is waiting for its reason. */
const refusalTiming = { pause: 500, limit: 3000 }

/** The code of a refusal that no reply has brought: the server's state lacks the change. */
export const NOT_CARRIED_OUT = 'NOT_CARRIED_OUT'

/** The code with which `send` itself refuses, before anything has gone to the server. */
export const NOT_SENT = 'NOT_SENT'

/**
 * For a `send` that also names what it doesn't change: reads that again, as another device may have changed it since. What
 * a customer withdraws or lowers counts all the same, so what is known has to do if the reading fails or takes longer than
 * `limit`, and if the app is left meanwhile. When the session has ended, nothing goes out.
 */
export async function readAgain<Value>(resource: Resource<Value>, limit = 8000): Promise<Value | undefined> {
  const isCurrent = session.mark()
  const leaving = when(() => appStore.appState !== AppStateTypes.active, { timeout: limit })
  await Promise.race([resource.load(), leaving]).catch(() => {})
  leaving.cancel()
  if (!isCurrent()) throw new RefusedError({ Error: { code: NOT_SENT } })
  return resource.value
}

/** Without an answer from the server itself, it may carry the request out after the app has given up on it. */
const mayStillArrive = (error: unknown) => error instanceof NoAnswerError && (error.httpStatus ?? 504) === 504

/** A request that moves money or protects the customer: one at a time, never retried, and `run` never rejects. */
export class CriticalRequest<Args extends unknown[], Reply> {
  /** The accounts that wait for an outcome. */
  private readonly waiting = observable.set<string>()

  constructor(private readonly definition: Definition<Args, Reply>) {}

  /**
   * Observable. Stays true during the lookup, so that nobody repeats a request whose outcome is still open, also after
   * a new login. The next customer doesn't wait for it.
   */
  get isRunning(): boolean {
    return this.waiting.has(session.accountId)
  }

  async run(...args: Args): Promise<Outcome<Reply>> {
    if (this.isRunning) return { kind: 'ignored' }
    const { accountId } = session
    const isCurrent = session.mark()
    runInAction(() => this.waiting.add(accountId))
    const outcome = await this.send(args, isCurrent)
    runInAction(() => this.waiting.delete(accountId))
    return isCurrent() || this.definition.endsSession ? outcome : { kind: 'ignored' }
  }

  private async send(args: Args, isCurrent: () => boolean): Promise<Outcome<Reply>> {
    const sentAt = performance.now()
    let isOver = true
    try {
      const reply = await this.definition.send(...args)
      const verdict = this.definition.verdict(reply, ...args)
      if (verdict === 'confirmed') return { kind: 'confirmed', reply }
      if (verdict === 'refused') return await this.checkRefusal(new RefusedError(reply), sentAt, args, isCurrent)
    } catch (error) {
      if (isDefiniteRefusal(error)) return this.checkRefusal(error, sentAt, args, isCurrent)
      devWarn('The outcome of a request is unknown', error)
      isOver = !mayStillArrive(error)
    }
    const isHeld = await this.readState(args, isCurrent, lookUpTiming, isOver)
    if (isHeld === true) return { kind: 'confirmed' }
    if (isHeld === false && isOver)
      return { kind: 'refused', refusal: new RefusedError({ Error: { code: NOT_CARRIED_OUT } }) }
    return { kind: 'unknown' }
  }

  /**
   * A browser sends a request again by itself when the connection breaks before the reply, and the refusal may only
   * mean that the first copy has been carried out.
   */
  private async checkRefusal(
    refusal: RefusedError,
    sentAt: number,
    args: Args,
    isCurrent: () => boolean,
  ): Promise<Outcome<Reply>> {
    const { recognisesCopies } = this.definition
    const isReliable = recognisesCopies && countsAtOnce(refusal, sentAt)
    if (isReliable || refusal.code === NOT_SENT) return { kind: 'refused', refusal }
    const isHeld = await within(refusalTiming.limit, this.readState(args, isCurrent, refusalTiming))
    if (isHeld === true) return { kind: 'confirmed' }
    // The state often can't tell because the bet has been settled, which is also why the server refuses.
    const isDoubtful = mayBeTrouble(refusal) || (isHeld === 'unknown' && !recognisesCopies)
    const isOpen = isHeld !== false && isDoubtful
    return { kind: isOpen ? 'unknown' : 'refused', refusal }
  }

  /** Tries again while the state can't be read or, unless the request `isOver`, lacks the change. */
  private async readState(
    args: Args,
    isCurrent: () => boolean,
    { pause, limit }: typeof lookUpTiming,
    isOver = true,
  ): Promise<boolean | 'unknown' | undefined> {
    for (const end = Date.now() + limit; isCurrent();) {
      const isHeld = await this.definition.holds(...args).catch(() => undefined)
      if (isHeld || (isHeld === false && isOver) || Date.now() >= end) return isHeld
      await new Promise((resolve) => setTimeout(resolve, pause))
    }
    return 'unknown'
  }
}
