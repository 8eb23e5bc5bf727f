import { core } from '@/core'
import type { ComboBoostTerms } from '@/core/bets/comboBoost'
import type { ComboBoost } from '@/core/social/SocialBet'
import { is } from '@/core/wire/checks'

const twoDecimals = (price: number) => Number(price.toFixed(2))

/** The boosted price in the customer's odds format. A percentage wins over a fixed addition. */
export function calcTotalOdds({ boostPcnt, fixedPrice }: ComboBoostTerms, totalPrice = 0): string {
  if (!is.number(boostPcnt) && !is.number(fixedPrice)) return 'X'
  // An addition alone would read as the price.
  if (!totalPrice) return core.sports.oddsConverter.convertDecimalTo(0)
  const price = boostPcnt
    ? (twoDecimals(totalPrice) * (boostPcnt + 100)) / 100
    : twoDecimals(totalPrice + (fixedPrice ?? 0))
  return core.sports.oddsConverter.convertDecimalTo(price)
}

/** From 0 to 100. */
export const claimedPercent = ({ claimed, maxBetCount }: Pick<ComboBoost, 'claimed' | 'maxBetCount'>): number =>
  Math.min(100, ((claimed ?? 0) * 100) / (maxBetCount || 1))

export const isUsedUp = ({ claimed, maxBetCount }: Pick<ComboBoost, 'claimed' | 'maxBetCount'>): boolean =>
  Boolean(maxBetCount && (claimed ?? 0) >= maxBetCount)
