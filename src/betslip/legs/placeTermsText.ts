import type { PlacedLeg } from '@/net/replies/bets'

/** " | 1/5 odds, first 3 places" after "Each Way". Empty where the server names no terms. */
export const placeTermsText = (terms: PlacedLeg['placeTerms']): string =>
  terms ? ` | ${terms.placedFraction} odds, first ${terms.numPlaces} places` : ''
