/** An offer on a shared bet's combination. A percentage wins over a fixed addition to the decimal price. */
export interface ComboBoostTerms {
  boostPcnt?: number | undefined
  fixedPrice?: number | undefined
}

/** What it adds to a payout. Unlike an odds boost's, its percentage applies to the whole price. All in cents. */
export const comboBoostCents = ({ boostPcnt, fixedPrice }: ComboBoostTerms, payout: number, stake: number): number =>
  Math.round(boostPcnt ? (payout * boostPcnt) / 100 : stake * (fixedPrice ?? 0))

/** "10%", or "0.5" for an addition to the decimal price. */
export const boostedValue = ({ boostPcnt, fixedPrice }: ComboBoostTerms): string =>
  boostPcnt || !fixedPrice ? `${boostPcnt ?? 0}%` : String(fixedPrice)
