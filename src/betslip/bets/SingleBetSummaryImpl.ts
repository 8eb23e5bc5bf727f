import type { EventNode, SelectionNode } from '@/core'
import { isGone } from '@/core/betslip/betslip'
import { ClassicBet } from './ClassicBet'

/** One selection with its stake. */
export class SingleBetSummaryImpl extends ClassicBet {
  override get id(): string {
    return this.sportingSelection.id
  }

  get sportingSelection(): SelectionNode {
    return this.bet.selections[0]!
  }

  /** Also when it is hidden or has no price: it can't be placed then either. */
  get isSuspended(): boolean {
    return isGone(this.sportingSelection)
  }

  get event(): EventNode | undefined {
    return this.sportingSelection.event
  }

  get eventName(): string {
    return this.event?.name ?? ''
  }

  /** Epoch milliseconds. */
  get eventTime(): number {
    return this.event?.eventTime ?? 0
  }

  get marketName(): string {
    return this.sportingSelection.market?.name ?? ''
  }

  get isPreBuiltAcca(): boolean {
    return this.sportingSelection.market?.isAcca ?? false
  }

  override get eachWayTerms(): string {
    const { deduction = '', numPlaces = 0 } = this.sportingSelection.market ?? {}
    return `Each Way | ${deduction} odds, first ${numPlaces} places`
  }
}
