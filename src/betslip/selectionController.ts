import { runInAction } from 'mobx'
import { Globals } from '@/base/Globals'
import { analyticsStore } from '@/base/tracking/analyticsStore'
import { otherLevelsTracker } from '@/base/tracking/otherLevelsTracker'
import { core, type SelectionNode } from '@/core'
import { biometricStore } from '@/session/login/biometricStore'
import { loginStore } from '@/session/login/loginStore'
import { showAlert } from '@/ui/overlays/showAlert'
import { betslipStore } from './betslipStore'
import { refreshBonuses } from './bonuses/slipBonuses'
import { placeBetStore } from './placeBetStore'
import { teaserStore } from './teaserStore'

/** The only way to add and remove selections, for both slips. */
class SelectionController {
  /** A price button was pressed. Refreshes the promotions too, because the slip offers them. */
  pressPrice = (selection?: SelectionNode): void => {
    // The second half of a double tap on "Place Bet" lands on the price that the slip was covering.
    if (placeBetStore.isReceiptOpening()) return
    void refreshBonuses()
    if (selection) this.toggleSelection(selection)
  }

  toggleSelection = (selection: SelectionNode): void => {
    if (selection.selected) this.removeSelectionById(selection.id)
    else this.addSelection(selection)
  }

  /** Never removes a selection. One selection too many changes nothing. */
  addSelection = (selection: SelectionNode): void => {
    const { selections } = core.betslip
    if (selections.has(selection.id)) return
    runInAction(() => {
      selection.selected = true
      core.betslip.addSelectionById(selection.id)
      selection.selected = selections.has(selection.id)
    })
    if (!selection.selected) {
      this.showMaxReachedSelectionsAlert()
      return
    }
    const { market, event, name } = selection
    selection.teaser = Boolean(
      Globals.Features('betslip.teaser') && market?.isMostBalanced && teaserStore.isTeaserMarket(market.type),
    )
    betslipStore.toggleBetslipSportsTab('slip')
    otherLevelsTracker.registerEvent('betSlip', {
      GameName: event?.name ?? '',
      MarketName: market?.name ?? '',
      SelectionName: name,
      SportName: event?.sport ?? '',
    })
    analyticsStore.setCurrentScreen('selectionController', this)
  }

  /** A bet on its way keeps its selections. */
  removeSelectionById = (id: string | number): void => {
    if (placeBetStore.inProgress) return
    core.betslip.remove(id)
  }

  /** A visitor who wants to place a bet returns to the slip after logging in. */
  loginPlaceBet = (): void => {
    betslipStore.toggleBetslipModal(false)
    if (biometricStore.canLogIn) void loginStore.showAuthenticationDialog()
    else loginStore.toggleLoginModal(true, betslipStore.openSlip)
  }

  private showMaxReachedSelectionsAlert(): void {
    showAlert(
      'Error',
      "Looks like you filled up your bet slip. Let's get these bets submitted now then come back for more.",
      [{ text: 'OK' }],
    )
  }
}

export const selectionController = new SelectionController()
