import { appStore, AppStateTypes } from '@/base/appStore'
import { NoAnswerError } from '@/core/errors'
import { session } from '@/core/session'
import { parseJson } from '@/core/wire/parseJson'
import { entriesOf, listOf, optional, read, recordOf, type Read } from '@/core/wire/readers'
import { within } from '@/core/within'
import { newRequestId } from '@/net/newRequestId'
import { devWarn } from '@/platform/devWarn'
import { storage } from '@/platform/storage'
import { acquireTabLock } from '@/platform/tabLock'

/** What the server holds of a payment. "none": it has no such payment. "unknown": it could not be asked. */
export type PaymentState = 'completed' | 'pending' | 'none' | 'unknown'

export interface Finding {
  state: PaymentState
  /** The server's amount, where it has the payment. */
  amount: number
  ref?: string
  gateway?: string
}

/** A payment in the server's list. */
export interface Entry {
  state: PaymentState
  ref: string
  /** Of the request that made it, if the server's list names it. */
  requestId?: string | undefined
  method: string
  gateway?: string
  /** Not every list names it. */
  amount?: number | undefined
}

const details = {
  /** 0 when the customer names the amount at the gateway. */
  amount: read.money,
  gateway: read.text,
  /** The methods of other gateways. Its own can't be demanded: a checkout may let the customer switch to another. */
  foreignMethods: optional(listOf(read.text)),
  /** The method, for the marketing events. Without it none are sent. */
  channel: optional(read.text),
}
const readDetails = recordOf(details)

export type PaymentDetails = Read<typeof readDetails>

/** What is stored of a payment until the customer has been told how it ended. */
const readAttempt = recordOf({
  ...details,
  /** The `requestId` of its request. */
  id: read.text,
  startedAt: read.number,
  /** The references of the account's payments before this one. Absent when they could not be read. */
  known: optional(listOf(read.text)),
  ref: optional(read.text),
  /** The last state that the customer was told. */
  told: optional(read.text),
  /** It is over and told, but stays until its reference is known: an earlier attempt could take it for its own. */
  isSettled: optional(read.flag),
})

type Attempt = Read<typeof readAttempt>

interface Definition {
  name: string
  /** The account's pending and completed payments. */
  read(gateway: string): Promise<readonly Entry[]>
  /** The states after which there is nothing more to report. */
  finalStates: readonly PaymentState[]
  /** Runs once for each state that a payment is found in. */
  onFinding(finding: Finding, details: PaymentDetails): void
  /** Tells the customer about a payment whose screen is gone. `wasListed`: the server has had it. */
  announce(finding: Finding, wasListed: boolean): void
}

/** How long a payment that the server doesn't list may still appear. */
const lateArrivalMs = 30 * 60_000

/** A new payment waits for the list of the earlier ones, and goes on without it. */
const longestRead = 5000
const readPause = 1000

const isDisconnected = (error: unknown) => error instanceof NoAnswerError && error.httpStatus === undefined

const lockOf = ({ id }: Attempt) => acquireTabLock(`payment.${id}`)

/** Without a reference, an attempt knows its payment by little more than the amount. */
const couldTake = (attempt: Attempt, other: Attempt) =>
  attempt.id !== other.id && !attempt.ref && (!attempt.amount || !other.amount || attempt.amount === other.amount)

/** Updates or removes the attempt, and keeps the others from taking its payment. */
const withAttempt = (all: Attempt[], attempt: Attempt, isKept: boolean): Attempt[] =>
  all.flatMap((each) => {
    if (each.id === attempt.id) return isKept ? attempt : []
    return attempt.ref && each.known ? { ...each, known: [...new Set([...each.known, attempt.ref])] } : each
  })

/**
 * Finds out from the server how payments ended. A page's message or URL is only a hint, and a reply can be lost.
 * Open payments are stored by account and survive a restart and a logout, so that their outcome is still shown.
 * Browser tabs share that storage, so a tab reports a payment only while it holds the payment's lock.
 */
export class PaymentWatch {
  /** Payments that a screen is handling, and will report itself. */
  private readonly active = new Map<string, { attempt: Attempt; unlock: (() => Promise<void>) | undefined }>()
  /** A catch-up has left out an attempt that could be taken for an active one. */
  private isBehind = false
  private queue: Promise<unknown> = Promise.resolve()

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
      isEarlier: (ref) => attempt.known?.includes(ref) ?? false,
      identify: (ref) => void (attempt.ref ??= ref),
      begin: async () => {
        if (!hasBegun) await this.catchUp()
        await this.inTurn(async () => {
          if (!hasBegun) attempt.known = (await this.read(attempt))?.map(({ ref }) => ref)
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
      lookUp: () =>
        this.inTurn(async () => {
          const finding = isCurrent() ? await this.find(key, attempt) : payment.finding
          if (isCurrent()) await this.record(key, attempt, finding)
          await this.release(attempt)
          return (payment.finding = finding)
        }),
      end: (finding) => {
        // After a logout nobody is told, so the attempt waits for the customer's next login.
        if (!isCurrent()) return
        if (finding) this.definition.onFinding(finding, attempt)
        Object.assign(attempt, { ref: finding?.ref ?? attempt.ref, told: finding?.state, isSettled: true })
        const isNeeded = (all: Attempt[]) => !!finding && !attempt.ref && all.some((other) => couldTake(other, attempt))
        void this.inTurn(async () => {
          await this.edit(key, (all) => withAttempt(all, attempt, isNeeded(all)))
          await this.release(attempt)
        })
      },
      release: () => void this.inTurn(() => this.release(attempt)),
    }
    return payment
  }

  /** Announces what has become of the stored payments that no screen is handling. */
  catchUp(): Promise<void> {
    const key = this.storageKey
    const isCurrent = session.mark()
    return this.inTurn(async () => {
      // A hidden tab would take the news from the one that the customer is looking at.
      if (appStore.appState === AppStateTypes.background) return
      const inOtherTabs: Attempt[] = []
      // Newest first: of two equal attempts, a new payment most likely belongs to the later one.
      for (const { id } of (await this.stored(key)).reverse()) {
        const attempt = await this.storedAttempt(key, id)
        if (!isCurrent() || !attempt || this.active.has(id)) continue
        const handled = [...this.active.values()].map((each) => each.attempt)
        if ([...handled, ...inOtherTabs].some((other) => couldTake(attempt, other))) {
          this.isBehind = true
          continue
        }
        const unlock = await lockOf(attempt)
        if (!unlock) inOtherTabs.push(attempt)
        else if (!(await this.announceChange(key, attempt, isCurrent).finally(unlock))) return
      }
    })
  }

  /** At logout no screen is left to report anything. */
  releaseAll(): void {
    void this.inTurn(async () => {
      this.isBehind = false
      for (const { attempt } of this.active.values()) await this.release(attempt)
    })
  }

  /** False when the session has ended or the server can't be asked. */
  private async announceChange(key: string, before: Attempt, isCurrent: () => boolean): Promise<boolean> {
    const finding = await this.find(key, before)
    // What the lock's last holder has stored can take a moment to reach this tab.
    const attempt = await this.storedAttempt(key, before.id)
    if (!isCurrent() || (before.told && finding.state === 'unknown')) return false
    if (!attempt) return true
    if (!attempt.isSettled && attempt.told !== finding.state) this.definition.announce(finding, !!before.ref)
    await this.record(key, attempt, finding)
    return true
  }

  /** Call within a turn. The lock must be free before the next, or a catch-up would take it for another tab's. */
  private async release({ id }: Attempt): Promise<void> {
    await this.active.get(id)?.unlock?.()
    this.active.delete(id)
    if (!this.isBehind) return
    this.isBehind = false
    void this.catchUp()
  }

  private get storageKey(): string {
    return `payments.${this.definition.name}.${session.accountId}`
  }

  /** Undefined if the server can't be asked. */
  private read({ gateway }: Attempt): Promise<readonly Entry[] | undefined> {
    const end = Date.now() + longestRead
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

  private async find(key: string, attempt: Attempt): Promise<Finding> {
    const { id, amount, ref, foreignMethods } = attempt
    const entries = await this.read(attempt)
    // Other tabs have added the references of their payments.
    const known = (await this.storedAttempt(key, id))?.known ?? attempt.known
    attempt.known = known
    const fits = (entry: Entry) =>
      known !== undefined &&
      !known.includes(entry.ref) &&
      !foreignMethods?.includes(entry.method) &&
      (!amount || !entry.amount || entry.amount === amount)
    const isOwn = (entry: Entry) => (ref ? entry.ref === ref : entry.requestId ? entry.requestId === id : fits(entry))
    const entry = entries?.find(isOwn)
    if (entry) return { ...entry, amount: entry.amount || amount }
    return { state: entries && (ref || known) ? 'none' : 'unknown', amount }
  }

  private async record(key: string, attempt: Attempt, finding: Finding): Promise<void> {
    const { state } = finding
    if (!attempt.isSettled && attempt.told !== state) this.definition.onFinding(finding, attempt)
    const isOver =
      this.definition.finalStates.includes(state) ||
      (state === 'none' && (attempt.ref !== undefined || Date.now() - attempt.startedAt > lateArrivalMs)) ||
      (state === 'unknown' && !attempt.ref && !attempt.known)
    Object.assign(attempt, { told: state, ref: finding.ref ?? attempt.ref, amount: finding.amount })
    await this.edit(key, (all) => withAttempt(all, attempt, !isOver))
  }

  private async stored(key: string): Promise<Attempt[]> {
    return entriesOf(parseJson((await storage.getItem(key).catch(() => null)) ?? ''), readAttempt)
  }

  private async storedAttempt(key: string, id: string): Promise<Attempt | undefined> {
    return (await this.stored(key)).find((each) => each.id === id)
  }

  private async edit(key: string, change: (all: Attempt[]) => Attempt[]): Promise<void> {
    const all = change(await this.stored(key))
    const written = all.length ? storage.setItem(key, JSON.stringify(all)) : storage.removeItem(key)
    await written.catch((error: unknown) => devWarn('An open payment was not stored', error))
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
  /** Whether the reference belongs to a payment that was there before this one. */
  isEarlier(ref: string): boolean
  /** Takes the server's reference from a reply. */
  identify(ref: string | undefined): void
  /** Call before each request, which carries the `requestId` that it resolves with. Rejects when the session has ended. */
  begin(): Promise<string>
  /** Asks the server. The caller tells the customer; later changes are announced by the watch. */
  lookUp(): Promise<Finding>
  /** A reply has settled it, with this finding or as a refusal. */
  end(finding?: Finding): void
  /** It goes on outside the app: the watch announces its result. */
  release(): void
}
