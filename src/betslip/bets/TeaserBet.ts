/*
 * Presents one sport's teaser on the classic slip, whether or not the core has formed a bet from
 * it. Names, limits and point choices follow from the selections and `teaserStore`; stake, price
 * and returns come from the core's bet. Without that bet, the getters fall back to neutral values
 * and the setters do nothing.
 */
import { Globals } from '@/base/Globals'
import { teaserStore } from '@/betslip/teaserStore'
import type { Bet, SelectionNode } from '@/core'
import { areDistinct } from '@/core/bets/areDistinct'
import type { TeaserPoint } from '@/core/bets/teaser'
import type { SingleBetSummaryImpl } from './SingleBetSummaryImpl'

/** One sport's teasable selections. They form a bet only in a valid number and from different markets. */
export class TeaserBet {
  constructor(
    readonly sportCode: string,
    readonly bets: readonly SingleBetSummaryImpl[],
    readonly bet: Bet | undefined,
  ) {}

  get selections(): readonly SelectionNode[] {
    return this.bets.map(({ sportingSelection }) => sportingSelection)
  }

  get id(): string {
    return `TEASER_${this.sportCode}`
  }

  get displayName(): string {
    // Three selections read "3 Team Teaser" only in English with the `american` feature on;
    // otherwise the name is plain "TEASER".
    const isNamed = Globals.language.startsWith('en') && Globals.Features('american')
    return isNamed ? `${this.selections.length} Team Teaser` : 'TEASER'
  }

  get correctNumberOfSelections(): boolean {
    return teaserStore.isSelectionNumberCorrect(this.sportCode, this.selections.length)
  }

  get minSelections(): number {
    return teaserStore.minSelections(this.sportCode)
  }

  get maxSelections(): number {
    return teaserStore.maxSelections(this.sportCode)
  }

  get isUniqueMarkets(): boolean {
    return areDistinct(this.selections.map(({ market }) => market?.id))
  }

  /**
   * The choices depend on the number of selections, so adding or removing one can change them.
   */
  get adjusts(): readonly TeaserPoint[] {
    return teaserStore.getLineAdjusts(this.sportCode, this.selections.length)
  }

  /** The points by which every line moves. */
  get teaserAdjust(): number {
    // The bet's own points win; before there is a bet, the first choice stands in.
    return this.bet?.teaserPrice.point ?? this.adjusts[0]?.point ?? 0
  }

  set teaserAdjust(point: number) {
    // The core takes a position in the list, not the points: among 6, 6.5 and 7, setting 6.5
    // passes 1.
    this.bet?.choosePoints(this.adjusts.findIndex((entry) => entry.point === point))
  }

  /** "-110"; "-" without a price. */
  get formattedOdds(): string {
    return teaserStore.formattedTeaserPrice(this.bet?.teaserPrice.price ?? 0)
  }

  get stake(): string {
    return this.bet?.stake ?? ''
  }

  setTotalStake(amount: number | string): void {
    // Empty, zero and non-numeric input all become '', which means no stake.
    this.bet?.onStakeChange(Number(amount) ? String(amount) : '')
  }

  get totalReturns(): number {
    return this.bet?.payout ?? 0
  }
}
