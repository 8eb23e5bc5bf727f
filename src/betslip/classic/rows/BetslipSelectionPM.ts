import { action, makeObservable, observable } from 'mobx'
import { Globals } from '@/base/Globals'
import { classicBets } from '@/betslip/bets/classicBets'
import type { SingleBetSummaryImpl } from '@/betslip/bets/SingleBetSummaryImpl'
import { BetslipBetTypes } from '@/betslip/betslipConstants'
import { betslipStore } from '@/betslip/betslipStore'
import { teasedLine } from '@/betslip/legs/teasedLine'
import { selectionController } from '@/betslip/selectionController'
import { legName } from '@/core/betslip/legName'
import { accountStore } from '@/session/account/accountStore'
import { PropsModel } from '@/ui/binding/PropsModel'

export interface SelectionRowOptions {
  hideStake?: boolean | undefined
  /** The row is a leg of a parlay, system bet or teaser. */
  isMultiple?: boolean | undefined
  /** The row is a teaser's leg: its line, moved by `adjust` points, replaces the odds. */
  teaser?: boolean | undefined
  adjust?: number | undefined
}

interface SingleBetItemProps extends SelectionRowOptions {
  item: SingleBetSummaryImpl
}

/** One selection on the slip, in any layout. */
export class BetslipSelectionPM extends PropsModel<SingleBetItemProps> {
  isDeleteMode = false

  constructor(props: SingleBetItemProps) {
    super(props)
    makeObservable(this, {
      isDeleteMode: observable,
      onDeleteMode: action,
      onCancelDeleteMode: action,
      onRemoveItem: action,
    })
  }

  get bet(): SingleBetSummaryImpl {
    return this.props.item
  }

  /** With its line, except where the teased line is shown beside it. */
  get name(): string {
    const { sportingSelection: selection } = this.bet
    return this.props.teaser ? selection.name : legName(selection)
  }

  get competition(): string {
    return this.bet.event?.compName ?? ''
  }

  get adjustedLine(): string {
    const { sportingSelection: selection } = this.bet
    const { adjust } = this.props
    return adjust && selection.name && selection.lineValue ? String(Number(teasedLine(selection, adjust).to)) : ''
  }

  get isShowFreeBet(): boolean {
    return Boolean(accountStore.account) && !this.props.isMultiple && this.bet.isFreeBet
  }

  get isShowEachWayCB(): boolean {
    if (!this.bet.isEachWayAvailable) return false
    const { betTypeTab } = betslipStore
    const { combiBets, filteredSystemBets } = classicBets
    if (betTypeTab === BetslipBetTypes.multiple) return combiBets.some(({ eachWay }) => eachWay)
    if (betTypeTab === BetslipBetTypes.system) return filteredSystemBets.some(({ eachWay }) => eachWay)
    return betTypeTab === BetslipBetTypes.singles
  }

  /** A long press offers the removal. Otherwise each row has a close button. */
  get isTwoStepsBetRemove(): boolean {
    return Globals.Features('betslip.twoStepsBetRemove')
  }

  onDeleteMode = (): void => void (this.isDeleteMode = true)

  onCancelDeleteMode = (): void => void (this.isDeleteMode = false)

  onRemoveItem = (): void => {
    this.isDeleteMode = false
    selectionController.removeSelectionById(this.bet.id)
  }
}
