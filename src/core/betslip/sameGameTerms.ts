import { observable, runInAction } from 'mobx'
import { sameGameParlay } from '@/core/bets/sameGame'
import { request } from '@/core/http'
import type { SelectionNode } from '@/core/sports/SelectionNode'
import type { SameGameTerms } from '@/core/wire/wire'
import { devWarn } from '@/platform/devWarn'

const known = observable.map<string, SameGameTerms>({}, { deep: false })
const loading = new Map<string, Promise<void>>()

function readTerms({ available, maxLegs, discount, groups }: Record<string, unknown>): SameGameTerms {
  const isGood = typeof maxLegs === 'number' && typeof discount === 'number' && Array.isArray(groups)
  if (!isGood || !groups.every(Array.isArray)) throw new TypeError('These are no terms of same-game parlays')
  return { available: available === true, maxLegs, discount, groups }
}

async function fetchTerms(eventId: string): Promise<void> {
  try {
    const terms = readTerms(await request('GET', ['sgp', eventId]))
    runInAction(() => known.set(eventId, terms))
  } catch (error) {
    devWarn('The terms of same-game parlays were not loaded', error)
  } finally {
    loading.delete(eventId)
  }
}

/** The server's terms for same-game parlays, by event. */
export const sameGameTerms = {
  of: (eventId: string): SameGameTerms | undefined => known.get(eventId),

  /** Once per event; after a failure the next call retries. */
  async load(eventId: string): Promise<void> {
    if (known.has(eventId)) return
    const running = loading.get(eventId) ?? fetchTerms(eventId)
    loading.set(eventId, running)
    await running
  },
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
