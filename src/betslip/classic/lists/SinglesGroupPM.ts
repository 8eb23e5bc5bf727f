import { Globals } from '@/base/Globals'
import { classicBets } from '@/betslip/bets/classicBets'
import type { SingleBetSummaryImpl } from '@/betslip/bets/SingleBetSummaryImpl'
import { core } from '@/core'

/** All singles as one: their summed odds and one stake for each of them. */
export class SinglesGroupPM {
  get bets(): readonly SingleBetSummaryImpl[] {
    return classicBets.singleBets
  }

  /** A lone single is staked here instead of in its row. */
  get bet(): SingleBetSummaryImpl | undefined {
    return this.bets.length === 1 ? this.bets[0] : undefined
  }

  get name(): string {
    return `${this.bets.length} ${Globals.translate('betslip.singles')}`
  }

  get hasSPBets(): boolean {
    return this.bets.some(({ hasSPSelection }) => hasSPSelection)
  }

  get formattedOdds(): string {
    if (this.hasSPBets) return this.bet ? 'SP' : ''
    return this.sumOf(({ odds }) => odds)
  }

  /** Empty unless a single is boosted. */
  get boostedOdds(): string {
    if (this.hasSPBets || !this.bets.some(({ boostedOdds }) => boostedOdds)) return ''
    return this.sumOf(({ boostedOdds, odds }) => boostedOdds || odds)
  }

  get disableInput(): boolean {
    return this.bets.some(({ selectedFreeBet }) => selectedFreeBet?.type === 'Freebet')
  }

  onStakeChange = (amount: number): void => core.betslip.onChangeSinglesStake(String(amount))

  private sumOf(oddsOf: (bet: SingleBetSummaryImpl) => number): string {
    return core.sports.oddsConverter.convertDecimalTo(this.bets.reduce((sum, bet) => sum + oddsOf(bet), 0))
  }
}
