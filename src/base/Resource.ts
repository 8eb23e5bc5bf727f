import { actionBound, compareStructural, computed, makeObservable, observableRef, runInAction } from 'mobx'
import { isDefiniteRefusal } from '@/core/errors'
import { Repeat, type Repeatable } from '@/core/Repeat'
import { session } from '@/core/session'
import { acrossOutage } from '@/core/stream/acrossOutage'
import { devWarn } from '@/platform/devWarn'

export interface ResourceOptions<Value = unknown> {
  /** The same for every customer, so it survives a login and a logout. By default it belongs to the session. */
  isPublic?: boolean
  /** The old value stays on screen while other arguments load, as in a search. By default it is dropped at once. */
  keepPrevious?: boolean
  /**
   * A failed load is repeated for as long as anything observes `value`: for what a page uses without telling of its
   * failure. By default only a view that shows the failure repeats it.
   */
  repeatWhileObserved?: boolean
  /** The same whether anything observes it or not: for what many pages use, or `onValue` passes on. Only in stores. */
  repeatAlways?: boolean
  /** Runs in the same action whenever a value is accepted, for stores that pass it on. */
  onValue?: (value: Value) => void
}

/** What `LoadState` needs to render a load. */
export interface Loadable<Value> extends Repeatable {
  readonly value: Value | undefined
  readonly isLoading: boolean
  readonly hasFailed: boolean
  /** Emptied by a login or logout, and not loaded since. */
  readonly isExpired: boolean
  reload(): Promise<unknown>
}

interface State<Value> {
  value?: Value | undefined
  isLoading?: boolean
  failure?: { error: unknown } | undefined
}

/**
 * Something loaded from the server. An older answer never replaces a newer one, a failure keeps the last value, and
 * a login or logout empties it and drops the answers still on their way. While a view shows the failure, the load is
 * repeated.
 *
 *     readonly bets = new Resource((status: BetStatus) => apiService.getBets(status))
 *
 * For reading only: a request that changes something is a method of its store, which reloads afterwards.
 */
export class Resource<Value, Args extends unknown[] = []> implements Loadable<Value> {
  readonly repeat = new Repeat(
    () => (this.hasFailed ? this.reload() : undefined),
    () => isDefiniteRefusal(this.error),
  )
  /** One entry, under `owner`, so that a customer's data does not stay in memory after their session. */
  private state = new WeakMap<object, State<Value>>()
  /** The session that `state` belongs to. Comparing it on every read saves each instance a logout listener. */
  private epoch: number | undefined = undefined
  private args: Args | undefined
  private pending: Promise<Value | undefined> | undefined
  private lastRequest = 0
  /** Answers to requests up to this number are dropped. */
  private superseded = 0

  constructor(
    private readonly fetch: (...args: Args) => Promise<Value>,
    private readonly options: ResourceOptions<NoInfer<Value>> = {},
  ) {
    makeObservable<this, 'state' | 'epoch'>(this, {
      state: observableRef,
      epoch: observableRef,
      value: computed,
      isLoading: computed,
      hasFailed: computed,
      load: actionBound,
      loadOnce: actionBound,
      reload: actionBound,
      set: actionBound,
      cancel: actionBound,
      clear: actionBound,
    })
    const isMissed = () => this.hasFailed && (options.isPublic === true || session.isLoggedIn)
    if (options.repeatAlways) this.repeat.wheneverFailed(isMissed)
    if (options.repeatWhileObserved) this.repeat.whileObserved(this, 'value', isMissed)
  }

  /** Undefined until the first answer. Not deeply observable: replace it with `set`, don't mutate it. */
  get value(): Value | undefined {
    return this.current.value
  }

  get isLoading(): boolean {
    return this.current.isLoading === true
  }

  get hasFailed(): boolean {
    return this.current.failure !== undefined
  }

  get error(): unknown {
    return this.current.failure?.error
  }

  get isExpired(): boolean {
    return !this.options.isPublic && this.epoch !== undefined && this.epoch !== session.epoch
  }

  /** Never rejects. Resolves with the answer, or with undefined if the request failed or its answer was dropped. */
  load(...args: Args): Promise<Value | undefined> {
    const isRepeated = compareStructural(args, this.args)
    if (this.args && !isRepeated) {
      if (this.options.keepPrevious) this.cancel()
      else this.clear()
    }
    // The notice above content that could not be refreshed would come and go with each attempt, and move the page.
    if (!isRepeated || this.value === undefined) this.change({ failure: undefined })
    return this.request(args)
  }

  /** Like `load`, unless the value for these arguments is there or on its way. */
  loadOnce(...args: Args): Promise<Value | undefined> {
    if (compareStructural(args, this.args)) {
      if (this.isLoading && this.pending) return this.pending
      if (this.value !== undefined && !this.hasFailed) return Promise.resolve(this.value)
    }
    return this.load(...args)
  }

  /** Repeats the last load, if there was one. A failure stays on screen until the answer is there. */
  reload(): Promise<Value | undefined> {
    return this.args ? this.request(this.args) : Promise.resolve(undefined)
  }

  /**
   * Takes a value that came another way: from a stream, or in the reply to a change.
   * After an `await`, check `session.mark()` first.
   */
  set(value: Value): void {
    const wasLoading = this.isLoading
    this.cancel()
    this.accept(value, false)
    // The pending reply may be older or newer than this value.
    if (wasLoading) void this.reload()
  }

  /** Drops the answers on their way and keeps the value. */
  cancel(): void {
    this.superseded = this.lastRequest
    this.change({ isLoading: false })
  }

  clear(): void {
    this.cancel()
    this.args = undefined
    this.state = new WeakMap()
  }

  private get owner(): object {
    return this.options.isPublic ? this : session.key
  }

  private get current(): State<Value> {
    return this.isExpired ? {} : (this.state.get(this.owner) ?? {})
  }

  private change(change: State<Value>): void {
    if (this.isExpired) this.superseded = this.lastRequest
    this.state = new WeakMap([[this.owner, { ...this.current, ...change }]])
    this.epoch = session.epoch
  }

  private accept(value: Value, isLoading: boolean, failure?: State<Value>['failure']): void {
    this.options.onValue?.(value)
    this.change({ value, failure, isLoading })
  }

  private request(args: Args): Promise<Value | undefined> {
    this.change({ isLoading: true })
    this.args = args
    this.pending = this.settle(++this.lastRequest, args)
    return this.pending
  }

  private async settle(request: number, args: Args): Promise<Value | undefined> {
    const isWanted = () => request > this.superseded && !this.isExpired
    try {
      const value = await acrossOutage(() => this.fetch(...args), this.hasFailed)
      if (!isWanted()) return undefined
      runInAction(() => {
        const { isLoading = false, failure } = this.current
        // Where nothing loads any more, a newer request has failed: this answer may be out of date.
        this.accept(value, isLoading && request !== this.lastRequest, isLoading ? undefined : failure)
      })
      this.superseded = Math.max(this.superseded, request)
      return value
    } catch (error) {
      if (!isWanted()) return undefined
      devWarn('A load failed', error)
      if (request === this.lastRequest) runInAction(() => this.change({ failure: { error }, isLoading: false }))
      return undefined
    } finally {
      // The promise holds the value too.
      if (request === this.lastRequest) this.pending = undefined
    }
  }
}
