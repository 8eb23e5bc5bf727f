/*
 * Derives what the classic slip's bar shows from the betslip stores and holds no state of its own.
 */
import { makeAutoObservable } from 'mobx'
import { Globals } from '@/base/Globals'
import { betBuilderStore } from '@/betslip/betBuilderStore'
import { classicBets } from '@/betslip/bets/classicBets'
import { betslipStore } from '@/betslip/betslipStore'
import { core } from '@/core'

const noOdds = '--'

/** The classic slip's selection count and combined odds. */
export class BetslipBarPM {
  constructor() {
    // `autoBind` lets the view pass `onBetslipHandleClick` to the button without its object.
    makeAutoObservable(this, {}, { autoBind: true })
  }

  get betsCount(): number {
    return betslipStore.singleBetCount
  }

  get formattedOdds(): string {
    if (betBuilderStore.building) return classicBets.builderBet?.formattedOdds ?? noOdds
    const { singleBets, combiBets } = classicBets
    // One single stands for itself; otherwise the first combination counts, and `bet` is undefined
    // if there is none.
    const [bet] = singleBets.length === 1 ? singleBets : combiBets
    // Selections that form no parlay show the sum of their single odds.
    const odds = bet ? bet.odds : singleBets.reduce((sum, single) => sum + single.odds, 0)
    // An empty slip sums to 0 and ends here too.
    if (odds <= 0 || singleBets.some(({ hasSPSelection }) => hasSPSelection)) return noOdds
    return core.sports.oddsConverter.convertDecimalTo(odds, Globals.oddsType)
  }

  onBetslipHandleClick(): void {
    betslipStore.toggleBetslipModal(!betslipStore.showModal)
  }
}
