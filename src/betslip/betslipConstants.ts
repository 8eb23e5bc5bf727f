/** The bet-type tabs of the classic slip. */
export const BetslipBetTypes = {
  singles: 'singles',
  multiple: 'multiple',
  system: 'system_bets',
  teaser: 'teaser',
  bab: 'bet_builder',
} as const

export type BetslipBetType = (typeof BetslipBetTypes)[keyof typeof BetslipBetTypes]
