/*
 * Builds bets and their legs in the server's format for tests. `serverBet` derives the type and
 * the number of legs from `legs`, but the price stays 2.5 and the payout 25 unless `more` replaces
 * them.
 */
import type { PlacedLeg } from '@/net/replies/bets'
import type { PlacedBet } from '@/net/replies/myBets'

/**
 * `more` is spread last and only one level deep: passing `odds` replaces the whole object, not
 * just the fields given.
 */
export const leg = (more: Partial<PlacedLeg> = {}): PlacedLeg => ({
  selectionId: 7,
  selection: { id: 7, name: 'Gulls' },
  market: { id: 2, name: 'Money Line', code: 'ML' },
  event: { id: 3, name: 'Gulls v Miners' },
  eventTime: 0,
  eventIsInplay: false,
  competition: { id: 4, name: 'League' },
  sport: { id: 5, name: 'Football', code: 'AMERICAN_FOOTBALL' },
  odds: { decimal: 2.5 },
  winType: 'WIN',
  resultType: 'NOT_SET',
  ...more,
})

/** A bet as the server sends it: $10 at 2.50. */
export const serverBet = (more: Partial<PlacedBet> = {}, legs = [leg()]): PlacedBet => ({
  id: 1,
  betSlipId: 1,
  type: legs.length > 1 ? 'MULTIPLE' : 'SINGLE',
  betStatus: 'ACCEPTED',
  displayStatus: 'OPEN',
  betTime: Date.now(),
  winType: 'WIN',
  numLegs: legs.length,
  stake: { amount: 10 },
  capturedStake: { amount: 10 },
  freeBet: false,
  buildABet: false,
  totalPrice: 2.5,
  potentialPayout: 25,
  oddsBoostBonus: false,
  losingMultiplesBonus: false,
  parts: { betPart: legs },
  ...more,
})
