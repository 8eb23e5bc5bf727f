/*
 * Decides whether the place button can be pressed, what it says and what a press leads to. A press
 * records the staked bets, waits out a short delay, and then has to pass the checks for login,
 * timeout, suspension and changed terms before betslipController places anything. The getters read
 * the shared stores afresh and store nothing here. Where the button removes suspended selections,
 * a suspension no longer blocks it, but unaccepted odds do.
 */
import { debounce } from '@/base/debounce'
import { Globals } from '@/base/Globals'
import { betBuilderStore } from '@/betslip/betBuilderStore'
import { classicBets } from '@/betslip/bets/classicBets'
import { betslipController } from '@/betslip/betslipController'
import { betslipStore } from '@/betslip/betslipStore'
import { costOfBets } from '@/betslip/costOfBets'
import { placeBetStore } from '@/betslip/placeBetStore'
import { selectionController } from '@/betslip/selectionController'
import { domainStore } from '@/config/domainStore'
import { core } from '@/core'
import { formatMoney } from '@/core/money'
import { serverNow } from '@/core/serverTime'
import { accountStore } from '@/session/account/accountStore'
import { geoComplyStore } from '@/session/location/geoComplyStore'
import { displayTime } from '@/ui/format/displayTime'
import { HALF_SECOND, ONE_SECOND } from '@/ui/format/durations'
import { showAlert } from '@/ui/overlays/showAlert'

const removesSuspended = () => Boolean(Globals.Features('betslip.removeSuspendedMarketsButton'))

/** Moved odds that the customer has not agreed to in advance. */
export const hasUnacceptedOdds = (): boolean => classicBets.oddsChanged && !betslipController.acceptPriceChange

/** The staked bets as the customer sees them: what they chose, and the prices and lines. */
function currentTerms() {
  // Choices and odds are kept apart because a changed choice always stops the bet, while changed
  // odds do so only without consent. Joining makes them comparable by value: nested lists flatten,
  // so a parlay of 1 and 2 contributes "1,2", and a missing bonus leaves an empty place between
  // commas.
  const { stakedBets } = core.betslip
  const choices = stakedBets.map(({ type, selections, totalStake, selectedBonus, teaserPrice }) => [
    type,
    selections.map(({ id }) => id),
    totalStake,
    selectedBonus?.data.accountBonusId,
    teaserPrice.point,
  ])
  return { choices: choices.join(), odds: stakedBets.map(({ terms }) => terms).join() }
}

type Terms = ReturnType<typeof currentTerms>

/** A press agrees to what it saw, not to odds or a "Max" stake that arrive during its delay. */
function hasChangedSince(seen: Terms): boolean {
  // Without staked bets the choices are an empty string, and that never counts as a change, so
  // such a press goes on to placeAllBets.
  const { choices, odds } = currentTerms()
  return choices !== '' && (choices !== seen.choices || (odds !== seen.odds && hasUnacceptedOdds()))
}

export class PlaceBetButtonPM {
  /**
   * The delay is fixed when the presenter is created, so a later change of the flag has no effect
   * on it. The maxWait keeps repeated presses from putting the action off for ever.
   */
  private readonly delayedAction = debounce(
    (seenTerms: Terms) => void this.onPlaceBetAction(seenTerms),
    Globals.Features('betslip.placebet.actionDelay') ? HALF_SECOND : 0,
    { maxWait: ONE_SECOND },
  )

  private get isLoggedIn(): boolean {
    return Boolean(accountStore.account)
  }

  /**
   * A builder needs two legs, so one with a single leg counts as suspended, even where the button
   * removes suspended selections.
   */
  private get isSuspended(): boolean {
    if (classicBets.hasSuspendedBet && !removesSuspended()) return true
    return betBuilderStore.building && betslipStore.singleBetCount < 2
  }

  get inProgress(): boolean {
    return placeBetStore.inProgress || geoComplyStore.loading
  }

  get showsLocationCheck(): boolean {
    return Globals.Features('geocomply.enabled') && !domainStore.disableGeocomply
  }

  private get awaitsAcceptedOdds(): boolean {
    return removesSuspended() && hasUnacceptedOdds()
  }

  /** A location check can start at any moment, so it doesn't disable the button: the press waits for it. */
  get disabled(): boolean {
    // Outside layout v2 a logged-out customer gets a login button, which has to work with an empty
    // or suspended slip too. So an empty slip disables the button after login but not before; a
    // bet being placed disables it in either case.
    const isBlocked = !betslipStore.singleBetCount || this.isSuspended || this.awaitsAcceptedOdds
    return placeBetStore.inProgress || (isBlocked && (this.isLoggedIn || Globals.Features('betslip.v2')))
  }

  /**
   * A disabled button that explains itself in its small text stays bright, unless it is waiting
   * for the odds to be accepted.
   */
  get isDimmed(): boolean {
    return (this.disabled && !this.buttonSubTex) || this.awaitsAcceptedOdds
  }

  /**
   * Empty unless the button removes suspended selections and there is something to settle. The
   * wording that asks for acceptance needs both a suspended bet and unaccepted odds; moved odds
   * alone get the plain one.
   */
  get buttonSubTex(): string {
    const { oddsChanged, hasSuspendedBet } = classicBets
    if (!removesSuspended() || !(oddsChanged || hasSuspendedBet)) return ''
    const mustAccept = hasSuspendedBet && hasUnacceptedOdds()
    return Globals.translate(`betslip.placebet.suspended.${mustAccept ? 'subtext.accept' : 'subtext'}`)
  }

  /**
   * The order sets the priority: login first, then the text for suspended or moved selections, and
   * the stake only when neither applies.
   */
  get betButtonText(): string {
    if (!this.isLoggedIn && !Globals.Features('betslip.v2')) return Globals.translate('header.login')
    if (this.buttonSubTex) return Globals.translate('betslip.placebet.suspended.maintext')
    const key = classicBets.oddsChanged ? 'betslip.accept_and_place_bet' : 'betslip.place_bet'
    return Globals.translate(key, '', { stake: formatMoney(classicBets.totalStake) })
  }

  /** Layout v2 shows no totals. */
  get cost(): string {
    return Globals.Features('betslip.v2') && core.betslip.totalStake ? costOfBets() : ''
  }

  /** Taps in quick succession merge into one. */
  onPlaceBet = (): void => this.delayedAction(currentTerms())

  /**
   * The checks run after the delay, so suspension is tested again although the button was enabled
   * when pressed. Login comes first because the timeout belongs to an account, and that timeout is
   * measured against server time, not the device's clock. The comparison of terms stands last,
   * directly before placing.
   */
  private async onPlaceBetAction(seenTerms: Terms): Promise<void> {
    if (!this.isLoggedIn) return selectionController.loginPlaceBet()
    const timeoutEnd = accountStore.accountTimeoutPeriod
    if (timeoutEnd > serverNow()) return showTimeoutAlert(timeoutEnd)
    if (this.isSuspended) return
    if (hasChangedSince(seenTerms))
      return showAlert(Globals.translate('betslip.betslip'), Globals.translate('betslip.changed_before_sending'))
    await betslipController.placeAllBets()
  }
}

/**
 * Pressing Ok also clears the slip, so the bets don't wait there for the timeout to end.
 */
function showTimeoutAlert(timeoutEnd: number): void {
  const timedoutUntil = displayTime(timeoutEnd).format(Globals.Features('dateTimeFormat'))
  showAlert(
    Globals.translate('self_exclusion.timeout_error_title'),
    Globals.translate('self_exclusion.timeout_error_message_place_bet', '', { timedoutUntil }),
    [{ text: 'Ok', onPress: core.betslip.clear }],
    true,
  )
}
