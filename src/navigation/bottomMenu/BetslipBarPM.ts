import { makeAutoObservable } from 'mobx'
import { Globals } from '@/base/Globals'
import { betBuilderStore } from '@/betslip/betBuilderStore'
import { betslipStore } from '@/betslip/betslipStore'
import { core } from '@/core'

const noOdds = '--'

/** How many selections the classic slip holds and what they pay together. */
export class BetslipBarPM {
  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  get betsCount(): number {
    return betslipStore.singleBetCount
  }

  get formattedOdds(): string {
    if (betBuilderStore.building) return betBuilderStore.bet?.formattedOdds ?? noOdds
    const { singleBets, combiBets } = betslipStore
    const [bet] = singleBets.length === 1 ? singleBets : combiBets
    // Selections that make no parlay show what they pay one by one.
    const odds = bet ? bet.odds : singleBets.reduce((sum, single) => sum + single.odds, 0)
    if (odds <= 0 || singleBets.some(({ hasSPSelection }) => hasSPSelection)) return noOdds
    return core.sports.oddsConverter.convertDecimalTo(odds, Globals.oddsType)
  }

  onBetslipHandleClick(): void {
    betslipStore.toggleBetslipModal(!betslipStore.showModal)
  }
}
