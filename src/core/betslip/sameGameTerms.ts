import { makeObservable, observableRef, runInAction } from 'mobx'
import { sameGameParlay } from '@/core/bets/sameGame'
import { isDefiniteRefusal } from '@/core/errors'
import { request } from '@/core/http'
import { Repeat } from '@/core/Repeat'
import type { SelectionNode } from '@/core/sports/SelectionNode'
import type { SameGameTerms } from '@/core/wire/wire'
import { devWarn } from '@/platform/devWarn'

function readTerms({ available, maxLegs, discount, groups }: Record<string, unknown>): SameGameTerms {
  const isGood = typeof maxLegs === 'number' && typeof discount === 'number' && Array.isArray(groups)
  if (!isGood || !groups.every(Array.isArray)) throw new TypeError('These are no terms of same-game parlays')
  return { available: available === true, maxLegs, discount, groups }
}

/** The operator may begin or end its offer, or change it, while the app runs. */
const freshFor = 60_000

class EventTerms {
  value: SameGameTerms | undefined = undefined
  private error: unknown = undefined
  private readAt = -Infinity
  private pending: Promise<void> | undefined = undefined

  constructor(private readonly eventId: string) {
    makeObservable<this, 'error'>(this, { value: observableRef, error: observableRef })
    const repeat = new Repeat(
      () => this.load(),
      () => isDefiniteRefusal(this.error),
    )
    repeat.whileObserved(this, 'value', () => this.error !== undefined)
  }

  /** Resolves as soon as there are any. */
  async load(): Promise<void> {
    if (performance.now() - this.readAt < freshFor) return
    this.pending ??= this.fetch().finally(() => (this.pending = undefined))
    if (!this.value) await this.pending
  }

  private async fetch(): Promise<void> {
    try {
      const terms = readTerms(await request('GET', ['sgp', this.eventId]))
      this.readAt = performance.now()
      runInAction(() => {
        this.error = undefined
        this.value = terms
      })
    } catch (error) {
      devWarn('The terms of same-game parlays were not loaded', error)
      runInAction(() => (this.error = error))
    }
  }
}

const known = new Map<string, EventTerms>()

function termsOf(eventId: string): EventTerms {
  const terms = known.get(eventId) ?? new EventTerms(eventId)
  known.set(eventId, terms)
  return terms
}

/** The server's terms for same-game parlays, by event. After a failure they are read again while they are needed. */
export const sameGameTerms = {
  of: (eventId: string): SameGameTerms | undefined => termsOf(eventId).value,
  load: (eventId: string): Promise<void> => termsOf(eventId).load(),
}

/** Price and validity of a same-game parlay, at current prices unless others are given. */
export const sameGameOf = (
  selections: readonly SelectionNode[],
  priceOf = ({ decimalOdds = 0 }: SelectionNode) => decimalOdds,
): { price: number; valid: boolean } =>
  sameGameParlay(
    selections.map((selection) => ({
      price: priceOf(selection),
      eventId: selection.event?.id ?? '',
      marketId: selection.market?.id ?? '',
      marketType: selection.market?.type ?? '',
      buildABetEligible: selection.market?.buildABetEligible ?? false,
    })),
    sameGameTerms.of,
  )
