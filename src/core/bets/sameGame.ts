import type { SameGameTerms } from '@/core/wire/wire'
import { areDistinct } from './areDistinct'
import { fraction } from './fraction'
import { exactParlayPrice, parlayPrice } from './returns'

interface SameGameLeg {
  marketId: string | number
  marketType: string
  buildABetEligible: boolean
  /** Decimal. */
  price: number
}

/**
 * Price and validity of a parlay within one event. Its legs are correlated, so each after the first lowers the winnings
 * by the discount.
 */
export function sameGame(legs: readonly SameGameLeg[], terms: SameGameTerms): { price: number; valid: boolean } {
  const product = exactParlayPrice(legs)
  const discount = fraction(terms.discount)
  let { top, bottom } = { top: product.top - product.bottom, bottom: product.bottom }
  for (let leg = 1; leg < legs.length; leg += 1) {
    top *= discount.top
    bottom *= discount.bottom
  }
  const types = legs.map(({ marketType }) => marketType)
  return {
    price: Number(((top + bottom) * 1000n) / bottom) / 1000,
    valid:
      terms.available &&
      legs.length >= 2 &&
      legs.length <= terms.maxLegs &&
      legs.every(({ buildABetEligible, price }) => buildABetEligible && price > 1) &&
      areDistinct(legs.map(({ marketId }) => String(marketId))) &&
      terms.groups.every((group) => types.filter((type) => group.includes(type)).length <= 1),
  }
}

/**
 * The same for legs of one or more events, at least one with several: the product of the same-game prices and of the
 * single ones.
 */
export function sameGameParlay(
  legs: readonly (SameGameLeg & { eventId: string | number })[],
  termsOf: (eventId: string) => SameGameTerms | undefined,
): { price: number; valid: boolean } {
  const parts = [...new Set(legs.map(({ eventId }) => String(eventId)))].map((eventId) => {
    const own = legs.filter((leg) => String(leg.eventId) === eventId)
    if (own.length === 1) return { price: parlayPrice(own), valid: true }
    const terms = termsOf(eventId)
    return terms ? sameGame(own, terms) : { price: 0, valid: false }
  })
  return { price: parlayPrice(parts), valid: parts.length < legs.length && parts.every(({ valid }) => valid) }
}
