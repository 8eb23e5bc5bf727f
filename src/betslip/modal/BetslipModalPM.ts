/*
 * Decides whether the betslip modal shows, which of its parts appear and what a request to close
 * does, all read afresh from the stores and features.
 */
import { Globals } from '@/base/Globals'
import { betslipStore } from '@/betslip/betslipStore'
import { isSpinWheelOpen } from './modalSlots'
import { onContinueBetting } from './onContinueBetting'

export class BetslipModalPM {
  get showModal(): boolean {
    return betslipStore.showModal && !isSpinWheelOpen()
  }

  get showHeader(): boolean {
    return !Globals.Features('betslip.hideHeader')
  }

  get showTabs(): boolean {
    return betslipStore.tabs.length > 1
  }

  /**
   * Under layout v2 the row is hidden while the slip is selected, however many sub-tabs there are.
   * Otherwise it needs at least two.
   */
  get showSubTabs(): boolean {
    return !(Globals.Features('betslip.v2') && betslipStore.isBetslipTabSelected) && betslipStore.sportsTabs.length > 1
  }

  get isShowBetslipConfirmation(): boolean {
    return betslipStore.isShowBetsConfirmation
  }

  get showFooter(): boolean {
    return !Globals.Features('betslip.new') && betslipStore.isBetslipTabSelected
  }

  /**
   * Leaving a confirmation also clears the slip's errors, the rejections and the wheel. That path
   * closes the modal too, through `closeReceipt`.
   */
  onRequestClose = (): void => {
    if (this.isShowBetslipConfirmation) onContinueBetting()
    else betslipStore.toggleBetslipModal(false)
  }
}
