import { appStore, AppStateTypes } from '@/base/appStore'
import { NoAnswerError } from '@/core/errors'
import { Repeat } from '@/core/Repeat'
import { session } from '@/core/session'
import { within } from '@/core/within'
import { lookUpTiming } from '@/net/CriticalRequest'
import { newRequestId } from '@/net/newRequestId'
import { acquireTabLock } from '@/platform/tabLock'
import { alertsSeen } from '@/ui/overlays/showAlert'
import {
  couldTake,
  ownEntry,
  storeAttempts,
  storedAttempts,
  withAttempt,
  type Attempt,
  type Entry,
  type Finding,
  type PaymentDetails,
  type PaymentState,
} from './attempts'

interface Definition {
  name: string
  /** The account's pending and completed payments. */
  read(gateway: string | undefined): Promise<readonly Entry[]>
  /** The states after which there is nothing more to report. */
  finalStates: readonly PaymentState[]
  /** What to take a payment for that the server doesn't list. */
  unlisted: PaymentState
  /** Runs before the customer is told of the finding. */
  onFinding(finding: Finding, details: PaymentDetails): void
  /** Tells the customer about a payment whose screen is gone. `wasListed`: the server has had it. */
  announce(finding: Finding, wasListed: boolean): unknown
}

/** What has been read, by gateway. */
type Lists = Map<string | undefined, readonly Entry[] | undefined>

/** How long a payment that the server doesn't list may still appear. */
const lateArrivalMs = 30 * 60_000

/** A new payment waits for the list of the earlier ones, and goes on without it. */
const longestRead = 5000
const readPause = 1000

const isDisconnected = (error: unknown) => error instanceof NoAnswerError && error.httpStatus === undefined

const lockOf = ({ id }: Attempt) => acquireTabLock(`payment.${id}`)

/**
 * Finds out from the server how payments ended. A page's message or URL is only a hint, and a reply can be lost.
 * Open payments are stored by account and survive a restart and a logout, until the customer has seen their outcome.
 * Browser tabs share that storage, so a tab reports a payment only while it holds the payment's lock.
 */
export class PaymentWatch {
  /** Payments that a screen is handling or an alert is about to tell of. */
  private readonly active = new Map<string, { attempt: Attempt; unlock: (() => Promise<void>) | undefined }>()
  /** A catch-up has left out an active attempt, or one that could be taken for it. */
  private isBehind = false
  private queue: Promise<unknown> = Promise.resolve()
  private nextCatchUp: Promise<void> | undefined
  /** A server can list a payment later than its gateway, and no push need follow. */
  private readonly repeat = new Repeat(() => this.catchUp())
  private stopRepeating: (() => void) | undefined

  constructor(private readonly definition: Definition) {}

  /** A payment of a screen has begun, and the customer has not been told how it ended. */
  get isHandling(): boolean {
    return this.active.size > 0
  }

  /** Nothing is read or stored before its `begin`. */
  payment(details: PaymentDetails): Payment {
    const attempt: Attempt = { ...details, id: newRequestId(), startedAt: Date.now() }
    const key = this.storageKey
    const isCurrent = session.mark()
    let hasBegun = false
    const payment: Payment = {
      isCurrent,
      finding: { state: 'unknown', amount: details.amount },
      get isIdentified() {
        return attempt.ref !== undefined
      },
      isEarlier: (ref) => attempt.known?.includes(ref) ?? false,
      identify: (ref) => void (attempt.ref ??= ref),
      begin: async () => {
        await this.inTurn(async () => {
          if (!hasBegun) {
            const lists: Lists = new Map()
            await this.announceNews(key, isCurrent, lists)
            attempt.known = (await this.listOf(attempt, lists))?.map(({ ref }) => ref)
          }
          hasBegun = true
          attempt.told = undefined
          if (!this.active.has(attempt.id)) this.active.set(attempt.id, { attempt, unlock: await lockOf(attempt) })
          // The request that follows must never go out under the next customer's session.
          if (!isCurrent()) {
            await this.release(attempt)
            throw new Error('The session has ended')
          }
          // If this payment can't be told from an earlier one, the earlier attempt would announce it again.
          const stays = (other: Attempt) => other.id !== attempt.id && (attempt.known || !couldTake(other, attempt))
          await this.edit(key, (all) => [...all.filter(stays), attempt])
        })
        return attempt.id
      },
      lookUp: (ifUnlisted = this.definition.unlisted) =>
        this.inTurn(async () => {
          if (!isCurrent()) return payment.finding
          // Its callers repeat it.
          const entries = await this.read(attempt.gateway, 0)
          // Other tabs have added the references of their payments.
          attempt.known = (await this.storedAttempt(key, attempt.id))?.known ?? attempt.known
          payment.finding = this.findingOf(attempt, entries, ifUnlisted)
          attempt.ref ??= payment.finding.ref
          if (isCurrent()) await this.edit(key, (all) => withAttempt(all, attempt, true))
          return payment.finding
        }),
      tell: async (show, finding = payment.finding) => {
        if (isCurrent()) await this.tell(key, attempt, finding, show)
      },
      end: () =>
        void this.inTurn(async () => {
          if (isCurrent()) await this.edit(key, (all) => withAttempt(all, attempt, false))
          await this.release(attempt)
        }),
      release: () => void this.inTurn(() => this.release(attempt)),
    }
    return payment
  }

  /** Announces what has become of the stored payments that no screen is handling. */
  catchUp(): Promise<void> {
    // Each settled bet pushes a balance. The calls that come before it has begun share one.
    this.nextCatchUp ??= this.inTurn(() => {
      this.nextCatchUp = undefined
      return this.announceNews(this.storageKey, session.mark(), new Map())
    })
    return this.nextCatchUp
  }

  /** At logout no screen is left to report anything. */
  releaseAll(): void {
    void this.inTurn(async () => {
      this.isBehind = false
      this.repeatIf(false)
      for (const { attempt } of this.active.values()) await this.release(attempt)
    })
  }

  /** Call within a turn. Each list is read once: a customer can have closed many payment pages. */
  private async announceNews(key: string, isCurrent: () => boolean, lists: Lists): Promise<void> {
    // A hidden tab would take the news from the one that the customer is looking at.
    if (appStore.appState === AppStateTypes.background) return
    const inOtherTabs: Attempt[] = []
    const locked: { attempt: Attempt; unlock: () => Promise<void> }[] = []
    // Newest first: of two equal attempts, a new payment most likely belongs to the later one.
    for (const attempt of (await storedAttempts(key)).reverse()) {
      if (this.mustWait(attempt, inOtherTabs)) continue
      const unlock = await lockOf(attempt)
      if (unlock) locked.push({ attempt, unlock })
      else inOtherTabs.push(attempt)
    }
    for (const { attempt, unlock } of locked) {
      const entries = isCurrent() ? await this.listOf(attempt, lists) : undefined
      if (!(await this.review(key, attempt, unlock, entries, isCurrent))) await unlock()
    }
  }

  /** Whether its payment could be one that is being handled. */
  private mustWait(attempt: Attempt, inOtherTabs: Attempt[] = []): boolean {
    const others = [...[...this.active.values()].map((each) => each.attempt), ...inOtherTabs]
    const isWaiting = this.active.has(attempt.id) || others.some((other) => couldTake(attempt, other))
    this.isBehind ||= isWaiting
    return isWaiting
  }

  /** Resolves with whether an alert tells of it, which then gives the lock back. */
  private async review(
    key: string,
    { id }: Attempt,
    unlock: () => Promise<void>,
    entries: readonly Entry[] | undefined,
    isCurrent: () => boolean,
  ): Promise<boolean> {
    // What the lock's last holder has stored can take a moment to reach this tab.
    const attempt = await this.storedAttempt(key, id)
    if (!attempt || !isCurrent() || this.mustWait(attempt)) return false
    const news = this.newsOf(attempt, entries)
    if (news) {
      const wasListed = attempt.ref !== undefined
      this.active.set(id, { attempt, unlock })
      void this.tell(key, attempt, news, (finding) => this.definition.announce(finding, wasListed))
    } else if (entries) await this.keep(key, attempt)
    return news !== undefined
  }

  /** What the customer doesn't know yet. */
  private newsOf(attempt: Attempt, entries: readonly Entry[] | undefined): Finding | undefined {
    const { told, ref } = attempt
    if (told && !entries) return undefined
    const finding = this.findingOf(attempt, entries, this.definition.unlisted)
    // The gateway has said so of a deposit that was listed as pending, and some servers go on doing that.
    if (told === 'none' && ref && !this.isFinal(finding.state)) return undefined
    attempt.ref = finding.ref ?? ref
    if (!told) return finding
    if (this.isFinal(told)) return undefined
    if (finding.ref) {
      attempt.missingSince = undefined
      return told === finding.state ? undefined : finding
    }
    if (told !== 'pending' || !ref) return undefined
    // It may be complete, and the list of those be behind.
    attempt.missingSince ??= Date.now()
    return Date.now() - attempt.missingSince < lookUpTiming.limit ? undefined : { ...finding, state: 'none' }
  }

  /**
   * Resolves when the notice is due. It counts as told once it is on the screen: the app may be closed, or the session
   * end, before that.
   */
  private async tell(
    key: string,
    attempt: Attempt,
    finding: Finding,
    show: (finding: Finding) => unknown,
  ): Promise<void> {
    const isCurrent = session.mark()
    this.definition.onFinding(finding, attempt)
    await show(finding)
    void alertsSeen().then(() =>
      this.inTurn(async () => {
        const { state: told, amount, ref = attempt.ref } = finding
        if (isCurrent()) await this.keep(key, Object.assign(attempt, { told, amount, ref, missingSince: undefined }))
        await this.release(attempt)
      }),
    )
  }

  private isFinal(state: string): boolean {
    return this.definition.finalStates.some((each) => each === state)
  }

  /** Stores the attempt for as long as there may be more to report. */
  private keep(key: string, attempt: Attempt): Promise<void> {
    const { told = '', ref, known, startedAt } = attempt
    const isLate = Date.now() - startedAt > lateArrivalMs && !(told === 'pending' && ref)
    return this.edit(key, (all) => {
      // One that is over stays until its reference is known, if an earlier attempt could take it for its own.
      const isNeeded = this.isFinal(told)
        ? !ref && all.some((other) => couldTake(other, attempt))
        : ref !== undefined || known !== undefined
      return withAttempt(all, attempt, isNeeded && !isLate)
    })
  }

  /** Call within a turn. The lock must be free before the next, or a catch-up would take it for another tab's. */
  private async release(attempt: Attempt): Promise<void> {
    const own = this.active.get(attempt.id)
    // After a logout, a later session may be telling of it.
    if (own?.attempt !== attempt) return
    await own.unlock?.()
    this.active.delete(attempt.id)
    if (!this.isBehind) return
    this.isBehind = false
    void this.catchUp()
  }

  private get storageKey(): string {
    return `payments.${this.definition.name}.${session.accountId}`
  }

  private async listOf({ gateway }: Attempt, lists: Lists): Promise<readonly Entry[] | undefined> {
    if (!lists.has(gateway)) lists.set(gateway, await this.read(gateway))
    return lists.get(gateway)
  }

  /** Undefined if the server can't be asked. */
  private read(gateway: string | undefined, retryTime = longestRead): Promise<readonly Entry[] | undefined> {
    const end = Date.now() + retryTime
    const ask = (): Promise<readonly Entry[]> =>
      this.definition.read(gateway).catch(async (error: unknown) => {
        // Who returns from another app, where they have paid, may return before the phone's connection does. The streams
        // still look open then, so `acrossOutage` would not wait.
        if (!isDisconnected(error) || Date.now() + readPause >= end) throw error
        await new Promise((resolve) => setTimeout(resolve, readPause))
        return ask()
      })
    return within(longestRead, ask()).catch(() => undefined)
  }

  private findingOf(attempt: Attempt, entries: readonly Entry[] | undefined, ifUnlisted: PaymentState): Finding {
    const { ref, known, amount } = attempt
    const entry = entries && ownEntry(attempt, entries)
    if (entry) return { state: entry.state, amount: entry.amount || amount, ref: entry.ref, gateway: entry.gateway }
    const canTell = ifUnlisted !== 'none' || (entries && (ref || known))
    return { state: canTell ? ifUnlisted : 'unknown', amount }
  }

  private async storedAttempt(key: string, id: string): Promise<Attempt | undefined> {
    return (await storedAttempts(key)).find((each) => each.id === id)
  }

  private async edit(key: string, change: (all: Attempt[]) => Attempt[]): Promise<void> {
    const all = change(await storedAttempts(key))
    this.repeatIf(all.some(({ told, missingSince }) => told === 'unknown' || missingSince !== undefined))
    await storeAttempts(key, all)
  }

  private repeatIf(isAwaited: boolean): void {
    if (isAwaited) this.stopRepeating ??= this.repeat.whileShown()
    else {
      this.stopRepeating?.()
      this.stopRepeating = undefined
    }
  }

  /** One step at a time, so that a push and a screen never report the same payment twice. */
  private inTurn<T>(step: () => Promise<T>): Promise<T> {
    const result = this.queue.then(step)
    this.queue = result.catch(() => {})
    return result
  }
}

/** One deposit or withdrawal, from the press until the customer knows how it ended. */
export interface Payment {
  /** False once the session has ended: show nothing then. */
  isCurrent(): boolean
  /** The result of the last `lookUp`. */
  finding: Finding
  /** The server's reference for it is known. */
  readonly isIdentified: boolean
  /** Whether the reference belongs to a payment that was there before this one. */
  isEarlier(ref: string): boolean
  /** Takes the server's reference from a reply. */
  identify(ref: string | undefined): void
  /** Call before each request, which carries the `requestId` that it resolves with. Rejects when the session has ended. */
  begin(): Promise<string>
  /**
   * Asks the server. Then call `tell`. `ifUnlisted`: what the payment is if the server doesn't list it (yet), by the reply
   * to a request or by the gateway's word.
   */
  lookUp(ifUnlisted?: PaymentState): Promise<Finding>
  /** Tells the customer how it stands: the last finding, or what a reply has said. Later changes are announced. */
  tell(show: (finding: Finding) => unknown, finding?: Finding): Promise<void>
  /** It was refused. */
  end(): void
  /** It goes on outside the app: the watch announces its result. */
  release(): void
}
