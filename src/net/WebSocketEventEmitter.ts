import { slot } from '@/base/hook'
import type { CashoutOffer, DepositCompletion, WithdrawalCompletion } from './replies/pushes'

export interface JackpotsFeed {
  jackpots?: { aggregator: string; jackpots: { jackpotDetails: { gameIds: string[]; value: number }[] }[] }[]
}

/** Payloads by event name. Pushes are external input, so their members may be missing. */
export interface EventPayloads {
  'streaming:accountBalanceUpdate': { amount?: number; currency?: string }
  'streaming:betUpdate': { betId?: number; status?: string }
  'streaming:paymentRegistrationUpdate': { PaymentRegistrationUpdate?: { id?: number; type?: string } }
  'streaming:depositCompletionUpdate': { DepositCompletionUpdate?: DepositCompletion | undefined }
  'streaming:withdrawalCompletionUpdate': WithdrawalCompletion
  'streaming:calculateCashout': CashoutOffer[]
  'streaming:openBets': { OpenbetsCount?: { total?: number } }
  'streaming:AccountRegistrationStatusUpdate': { status?: string }
  'streaming:W2GEvent': { displayW9FormLink?: boolean; type?: string; gameType?: string }
  'streaming:CasinoJackpotSubscriptionRequest': JackpotsFeed
  /** Bet ids joined by ",". */
  CashoutSubscriptionRequest: string
}

type Payload<Name extends string> = Name extends keyof EventPayloads ? EventPayloads[Name] : unknown
type Listener = (payload: never) => void

/** The single event bus for pushes between stores. */
export class WebSocketEventEmitter {
  private static instance: WebSocketEventEmitter | undefined

  // Hooks into the sports stream's subscriptions, filled by their manager; `subscribe` by whoever sends them.
  readonly add = slot((_kind: string, ..._values: unknown[]): void => {})
  readonly remove = slot((_kind: string, ..._values: unknown[]): void => {})
  readonly clear = slot((): void => {})
  readonly subscribe = slot((_payload: string): void => {})

  /** Lists are replaced, not mutated: a listener may be added or removed during an emit. */
  private listeners = new Map<string, readonly Listener[]>()

  constructor() {
    if (WebSocketEventEmitter.instance) {
      throw new Error('Error: Instantiation failed: Use getInstance() instead of new.')
    }
    WebSocketEventEmitter.instance = this
  }

  static getInstance(): WebSocketEventEmitter {
    return WebSocketEventEmitter.instance ?? new WebSocketEventEmitter()
  }

  /** Returns a function that removes only this listener. */
  on<Name extends string>(name: Name, listener: (payload: Payload<Name>) => void): () => void {
    // A wrapper, so that a function registered twice can be removed once.
    const entry: Listener = (payload) => listener(payload)
    this.listeners.set(name, [...this.of(name), entry])
    return () => {
      const others = this.of(name).filter((listener) => listener !== entry)
      this.listeners.set(name, others)
    }
  }

  emit<Name extends string>(name: Name, payload: Payload<Name>): void {
    for (const listener of this.of(name)) listener(payload as never)
  }

  /** Removes every listener of the name. */
  off(name: string): void {
    this.listeners.delete(name)
  }

  _has(name: string): boolean {
    return this.of(name).length > 0
  }

  private of(name: string): readonly Listener[] {
    return this.listeners.get(name) ?? []
  }
}
