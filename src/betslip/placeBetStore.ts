import { makeAutoObservable } from 'mobx'
import { Globals } from '@/base/Globals'
import { analyticsStore } from '@/base/tracking/analyticsStore'
import { otherLevelsTracker } from '@/base/tracking/otherLevelsTracker'
import { xtremePushTracker } from '@/base/tracking/xtremePushTracker'
import { core } from '@/core'
import { accountStreamingEvents } from '@/net/eventNames'
import { sportsbookApi } from '@/net/sportsbookApi'
import { WebSocketEventEmitter } from '@/net/WebSocketEventEmitter'
import { devWarn } from '@/platform/devWarn'
import { accountStore } from '@/session/account/accountStore'
import { depositLimitExceedance } from '@/session/compliance/depositLimitExceedance'
import { pluralise } from '@/ui/format/utils'
import { showAlert } from '@/ui/overlays/showAlert'
import { betslipStore } from './betslipStore'
import { promotionsStore } from './bonuses/promotionsStore'
import { readPlacement, type AcceptedBet, type PlacedBetStatus, type RejectedBet } from './placedBets'

const bus = WebSocketEventEmitter.getInstance()

/** So that the receipt is seen before anything is asked. */
const afterReceipt = 1000

/** What became of the bets, whichever slip they were placed from. */
export class PlaceBetStore {
  /** Of the last placement, until the receipt is closed. */
  successBets: readonly AcceptedBet[] = []
  rejectedBets: readonly RejectedBet[] = []
  /** Bets of other customers that this one has copied. */
  referredBetIds: number[] = []

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  get inProgress(): boolean {
    return core.betslip.placeBetInProgress
  }

  /** Why the last try came to nothing, or that nobody knows what came of it. */
  get rejectionMsg(): string {
    return core.betslip.rejectionReason || core.betslip.warningMessage
  }

  /** Over the receipt. */
  get placedBet(): string {
    const count = this.successBets.length
    return `${count} ${pluralise('bet', count)} accepted`
  }

  getBetStatusByKey(id: string | number): readonly PlacedBetStatus[] {
    return [...this.successBets, ...this.rejectedBets].filter((bet) => bet.id === String(id))
  }

  /** The customer has changed the slip, so the reasons of the last try no longer hold. */
  clearAllBetStatus(): void {
    this.rejectedBets = []
    core.betslip.clearErrors()
  }

  /** Bets that were not accepted stay on the slip. */
  closeReceipt(): void {
    betslipStore.toggleBetPlacedModal(false)
    betslipStore.toggleBetslipModal(false)
    this.successBets = []
  }

  /** The core's slip has placed bets, or tried to. */
  takeOutcome(status: string, reply?: unknown): void {
    if (status !== 'UNKNOWN') return this.parsePlacebetResponse(reply)
    // After a restart the slip that would show it is empty.
    if (!core.betslip.selections.size) showAlert(Globals.translate('betslip.betslip'), this.rejectionMsg)
    void this.refreshAccount()
  }

  parsePlacebetResponse(reply: unknown): void {
    const { accepted, rejected, newBalance } = readPlacement(reply)
    // At this moment the core knows what was not placed, and leaves it on the slip.
    if (accepted.length) core.betslip.clear()
    this.successBets = accepted
    this.rejectedBets = rejected
    this.referredBetIds.push(...accepted.flatMap(({ referredBetId }) => referredBetId ?? []))
    if (newBalance) bus.emit(accountStreamingEvents.ACCOUNT_BALANCE_UPDATE, newBalance)
    void promotionsStore.getPromotions()

    if (accepted.length) this.showReceipt()
    this.showRejections(accepted.length ? afterReceipt : 0)
    this.track()
  }

  forget(): void {
    this.clearAllBetStatus()
    this.closeReceipt()
    this.referredBetIds = []
  }

  private showReceipt(): void {
    if (core.betslip.isOpen && !core.betslip.selections.size) core.betslip.onToggleBetslip()
    if (Globals.Features('betslip.v2')) {
      core.sports.buildABet.building = false
      betslipStore.showBetsConfirmation()
    } else if (Globals.Features('betslip.placeBetSuccessModal')) {
      betslipStore.toggleBetslipModal(false)
      betslipStore.toggleBetPlacedModal(true)
    } else
      showAlert(this.placedBet, `Ticket Ref: ${this.successBets[0]?.ticketRef}`, [
        { text: 'OK', onPress: this.closeReceipt },
      ])
  }

  /** What a text on the slip is not enough for. */
  private showRejections(delay: number): void {
    const reasons = this.rejectedBets.map(({ rejectionReason }) => rejectionReason)
    if (reasons.includes('LIFETIME_DEPOSIT_LIMIT_EXCEEDED')) depositLimitExceedance(delay)
    if (reasons.includes('DOCUMENT_PENDING'))
      showAlert(
        Globals.translate('betslip.error.document_pending'),
        Globals.translate('betslip.error.document_pending_content'),
        [{ text: 'OK' }],
        true,
      )
  }

  /** The bets may have been placed: the customer sees what is open and what is left of their money. */
  private async refreshAccount(): Promise<void> {
    void accountStore.fetchAccountBalance()
    try {
      const { Bets: open } = await sportsbookApi.getOpenBets('true')
      bus.emit(accountStreamingEvents.OPEN_BETS, { OpenbetsCount: { total: open?.bet?.length ?? 0 } })
    } catch (error) {
      devWarn('The open bets are not known', error)
    }
  }

  private track(): void {
    const { placebetClicked, placebetSuccessSport } = core.analytics.actions
    analyticsStore.setCurrentScreen('PlaceBetStore', this)
    for (const { totalStake } of [...this.successBets, ...this.rejectedBets])
      analyticsStore.trackAmount(placebetClicked, totalStake)
    for (const bet of this.successBets) {
      const sport = bet.betType === 'SINGLE' || bet.isTeaser ? bet.sport : ''
      if (sport) {
        analyticsStore.trackAmount(placebetSuccessSport.action.replace('{SPORT}', sport.toLowerCase()), bet.totalStake)
        xtremePushTracker.hitTagWithValue('Sport_Played', sport)
      }
      otherLevelsTracker.betConfirmation(bet, sport)
      xtremePushTracker.hitTagWithValue('Last_Wager_Date')
    }
  }
}

export const placeBetStore = new PlaceBetStore()
