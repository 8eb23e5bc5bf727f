/*
 * Gives the betslip header its state and actions. The getters hold nothing themselves: they read
 * the features and stores on each access, so an observing view follows every change in the stores.
 */
import { Globals } from '@/base/Globals'
import { betslipStore } from '@/betslip/betslipStore'
import { core } from '@/core'
import { accountStore } from '@/session/account/accountStore'
import { modalTitle } from './modalTitle'

export class BetslipHeaderPM {
  get isV2(): boolean {
    return Globals.Features('betslip.v2')
  }

  get betsCount(): number {
    return betslipStore.singleBetCount
  }

  /**
   * A missing account hides the wallet trigger, so no balance is shown without one.
   */
  get showWalletMenu(): boolean {
    return Boolean(accountStore.account)
  }

  get isBetslipTabSelected(): boolean {
    return betslipStore.isBetslipTabSelected
  }

  get headerText(): string {
    return modalTitle()
  }

  /**
   * An arrow field, like the one below, because the header passes it to `onPress` without its
   * object.
   */
  onCloseBetslipModal = (): void => betslipStore.toggleBetslipModal(false)

  /** The core's callback closes the modal too. */
  onClearBets = (): void => core.betslip.clear()
}
