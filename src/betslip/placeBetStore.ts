import { makeAutoObservable } from 'mobx'
import { Globals } from '@/base/Globals'
import { analyticsStore } from '@/base/tracking/analyticsStore'
import { otherLevelsTracker } from '@/base/tracking/otherLevelsTracker'
import { xtremePushTracker } from '@/base/tracking/xtremePushTracker'
import { core, type PlacementStatus } from '@/core'
import { legName } from '@/core/betslip/legName'
import { session } from '@/core/session'
import { accountStreamingEvents } from '@/net/eventNames'
import { WebSocketEventEmitter } from '@/net/WebSocketEventEmitter'
import { devWarn } from '@/platform/devWarn'
import { accountStore } from '@/session/account/accountStore'
import { askAboutLifetimeLimit } from '@/session/sessionHooks'
import { HALF_SECOND } from '@/ui/format/durations'
import { pluralise } from '@/ui/format/texts'
import { showAlert } from '@/ui/overlays/showAlert'
import { betslipStore } from './betslipStore'
import { refreshBonuses } from './bonuses/slipBonuses'
import { readPlacement, type AcceptedBet, type RejectedBet } from './placedBets'

const bus = WebSocketEventEmitter.getInstance()

/** Lets the customer see the receipt before any prompt. */
const afterReceipt = 1000

/** A receipt that has been open for longer was read. */
const longestReading = 10_000

const support = 'Please contact customer support for further details.'

/** The outcome of a placement, from either slip. */
export class PlaceBetStore {
  /** From the last placement, until the receipt is closed. */
  successBets: readonly AcceptedBet[] = []
  /** Shown on the receipt: what became of the bets that are not on it. */
  receiptNote = ''
  private receiptAt = 0
  private receiptOf = ''
  /** The session has ended under its receipt, before the customer can have read it. */
  private unread = { accountId: '', successBets: this.successBets, receiptNote: '' }
  /** Other customers' bets that this customer has copied. */
  referredBetIds: number[] = []

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  get inProgress(): boolean {
    return core.betslip.placeBetInProgress
  }

  /** Why the last attempt failed, or that its outcome is unknown. */
  get rejectionMsg(): string {
    return [core.betslip.rejectionReason, core.betslip.warningMessage].filter(Boolean).join(' ')
  }

  /** The classic slip's wording of it, which points to support when the funds don't suffice. */
  get failureMessage(): string {
    return core.betslip.lacksFunds ? `${this.rejectionMsg}\n\n${support}` : this.rejectionMsg
  }

  /** Otherwise the classic slip uses an alert. */
  get isRejectionInFooter(): boolean {
    return Globals.Features('betslip.v2')
  }

  /** The receipt's heading. */
  get placedBet(): string {
    const count = this.successBets.length
    return `${count} ${pluralise('bet', count)} accepted`
  }

  /** Bets that were not accepted stay on the slip. */
  closeReceipt(): void {
    betslipStore.toggleBetPlacedModal(false)
    betslipStore.toggleBetslipModal(false)
    this.successBets = []
    this.receiptNote = ''
    this.receiptAt = 0
  }

  /** The slip has gone and the receipt may not cover the page yet. */
  isReceiptOpening(): boolean {
    return Date.now() - this.receiptAt < HALF_SECOND
  }

  /** Every press ends here, and so does the lookup of a placement whose answer was lost. */
  takeOutcome(status: PlacementStatus, reply?: unknown): void {
    if (status === 'UNKNOWN' || status === 'ALREADY_PLACED') void this.refreshAccount()
    if (reply !== undefined) this.parsePlacebetResponse(reply, status === 'ALREADY_PLACED')
    // Also without a reply: the bets may have used up a bonus.
    void refreshBonuses()
    if (status !== 'SUCCESS' && status !== 'ALREADY_PLACED') this.alertIfUnseen()
  }

  parsePlacebetResponse(reply: unknown, isEarlier = false): void {
    const { accepted, rejected, newBalance } = readPlacement(reply)
    if (accepted.length) {
      this.receiptNote = this.rejectionMsg
      // A lookup can end at any time: its receipt and that of a press must not replace each other unread.
      const shown = this.successBets.filter(
        (old) => (isEarlier || old.isEarlier) && !accepted.some(({ betId }) => betId === old.betId),
      )
      this.successBets = [...accepted.map((bet) => ({ ...bet, isEarlier })), ...shown]
      // During the callback the core leaves on the slip what was not placed.
      core.betslip.clear()
    }
    this.referredBetIds.push(...accepted.flatMap(({ referredBetId }) => referredBetId ?? []))
    // A repeated request is answered with the balance of its first try.
    if (newBalance && !isEarlier) bus.emit(accountStreamingEvents.ACCOUNT_BALANCE_UPDATE, newBalance)

    if (accepted.length) this.showReceipt()
    this.showRejections(rejected, accepted.length ? afterReceipt : 0)
    this.track(accepted, rejected)
  }

  forget(): void {
    const { successBets, receiptNote, receiptOf, receiptAt } = this
    const isUnread = Date.now() - receiptAt < longestReading
    this.unread = { accountId: isUnread ? receiptOf : '', successBets, receiptNote }
    core.betslip.clearErrors()
    core.betslip.forgetRejections()
    this.closeReceipt()
    this.referredBetIds = []
  }

  /** For a login. The receipt is for its own account alone. */
  showUnread(): void {
    const { accountId, successBets, receiptNote } = this.unread
    this.unread = { accountId: '', successBets: [], receiptNote: '' }
    if (accountId !== session.accountId) return
    this.successBets = successBets.map((bet) => ({ ...bet, isEarlier: true }))
    this.receiptNote = receiptNote
    this.showReceipt()
  }

  /** Unless the slip shows the message on the screen. It may have been closed, emptied or replaced, or the page left. */
  private alertIfUnseen(): void {
    const { selections, isOpen, quickBetslip, replacedLegs, clearErrors } = core.betslip
    const replaced = replacedLegs.map(legName).join(', ')
    const { showModal, isBetslipTabSelected, isShowBetsConfirmation, isQuickBetShown } = betslipStore
    const isClassicShown = showModal && isBetslipTabSelected && !isShowBetsConfirmation
    const isNewShown = !showModal && (isOpen || (isQuickBetShown && quickBetslip.stake !== ''))
    const isSlipShown = Globals.Features('betslip.new') ? isNewShown : isClassicShown
    if (!this.rejectionMsg || (selections.size && isSlipShown && !replaced)) return
    showAlert(replaced || Globals.translate('betslip.betslip'), this.rejectionMsg)
    clearErrors()
  }

  private showReceipt(): void {
    this.receiptAt = Date.now()
    this.receiptOf = session.accountId
    if (core.betslip.isOpen && !core.betslip.selections.size) core.betslip.onToggleBetslip()
    if (Globals.Features('betslip.v2')) {
      core.sports.buildABet.building = false
      betslipStore.showBetsConfirmation()
    } else if (Globals.Features('betslip.placeBetSuccessModal')) {
      betslipStore.toggleBetslipModal(false)
      betslipStore.toggleBetPlacedModal(true)
    } else {
      const [bet] = this.successBets
      const earlier = bet?.isEarlier && Globals.translate('betslip.unconfirmed.already_placed')
      const lines = [`Ticket Ref: ${bet?.ticketRef}`, earlier, this.receiptNote]
      showAlert(this.placedBet, lines.filter(Boolean).join('\n'), [{ text: 'OK', onPress: this.closeReceipt }])
    }
  }

  /** For rejections that need more than a message on the slip. */
  private showRejections(rejected: readonly RejectedBet[], delay: number): void {
    const reasons = rejected.map(({ rejectionReason }) => rejectionReason)
    if (reasons.includes('LIFETIME_DEPOSIT_LIMIT_EXCEEDED')) askAboutLifetimeLimit(delay, core.betslip.forgetRejections)
    if (reasons.includes('DOCUMENT_PENDING'))
      showAlert(
        Globals.translate('betslip.error.document_pending'),
        Globals.translate('betslip.error.document_pending_content'),
        [{ text: 'OK' }],
        true,
      )
  }

  /** The bets may have been placed, so the open bets and the balance are refreshed. */
  private async refreshAccount(): Promise<void> {
    void accountStore.fetchAccountBalance()
    const isCurrent = session.mark()
    try {
      const { myBetsClassicApi } = await import('@/net/requests/myBets')
      const { Bets: open } = await myBetsClassicApi.getOpenBets('true')
      if (isCurrent()) bus.emit(accountStreamingEvents.OPEN_BETS, { OpenbetsCount: { total: open?.bet?.length ?? 0 } })
    } catch (error) {
      devWarn('The open bets are not known', error)
    }
  }

  private track(accepted: readonly AcceptedBet[], rejected: readonly RejectedBet[]): void {
    const { placebetClicked, placebetSuccessSport } = core.analytics.actions
    analyticsStore.setCurrentScreen('PlaceBetStore', this)
    for (const { totalStake } of [...accepted, ...rejected]) analyticsStore.trackAmount(placebetClicked, totalStake)
    for (const bet of accepted) {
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
