import { makeAutoObservable, observable, reaction, runInAction } from 'mobx'
import { placeRequest, type BetToPlace, type PlaceRequest } from '@/core/bets/placeRequest'
import { toCents } from '@/core/bets/returns'
import { config, toPriceFormat } from '@/core/config'
import { kyc } from '@/core/kyc'
import { formatAmount, formatMoney } from '@/core/money'
import { feature, options } from '@/core/options'
import { session } from '@/core/session'
import type { SelectionNode } from '@/core/sports/SelectionNode'
import { devWarn } from '@/platform/devWarn'
import { Bet, type BetOwner, type BetPlan, type BetType, type ComboBoostOffer } from './Bet'
import type { BetPlacer, Outcome } from './BetPlacer'
import type { Rejection } from './betRequests'
import { betslipInputs, type PlacementStatus } from './betslipInputs'
import { includesBets, pickOf, selectionIdsOf } from './compareBets'
import { planBets } from './planBets'
import { QuickBetslip } from './QuickBetslip'
import { legNamesOf, namedRefusals, refusalText, textOf } from './refusalTexts'
import { sameGameTerms } from './sameGameTerms'
import { SlipLegs } from './SlipLegs'

/** What the place button does next. */
export type PlaceBetStatus =
  | 'PLACING'
  | 'ENTER_STAKE_AMOUNT'
  | 'REMOVE_SUSPENDED_SELECTIONS'
  | 'LOG_IN'
  | 'UPDATING_GEOLOCATION'
  | 'ACCEPT_ODDS_CHANGES'
  | 'PLACE_BET'

const buttonTexts: Record<PlaceBetStatus, string> = {
  PLACING: '',
  ENTER_STAKE_AMOUNT: 'betslip.enter_stake_amount',
  REMOVE_SUSPENDED_SELECTIONS: 'betslip.remove_suspended_selections',
  LOG_IN: 'header.login',
  UPDATING_GEOLOCATION: 'betslip.updating_geolocation',
  ACCEPT_ODDS_CHANGES: 'betslip.accept_odds_changes',
  PLACE_BET: 'betslip.place_bet',
}

/** Another customer's open bet that the parlay copies. */
export interface CopiedBet {
  referredBetId: string | number
  comboBoostId?: string | number
  /** Only for display: the server decides from the id. `placedBy` lists the accounts that can't claim it any more. */
  boost?: ComboBoostOffer & { posterId: string; placedBy: readonly string[] }
}

const documentReasons = ['NO_VALID_DOCUMENT', 'DOCUMENT_EXPIRED']

/** Suspended, hidden, finished or unpriced. */
export const isGone = ({ isSuspended, displayed, market, decimalOdds, useSP }: SelectionNode): boolean =>
  isSuspended || !displayed || !market?.isDisplayed || !(decimalOdds || useSP)

const sum = (amounts: readonly number[]): number => amounts.reduce((total, amount) => total + toCents(amount), 0) / 100

const idsOf = (selections: readonly SelectionNode[]): string => selections.map(({ id }) => id).join()

/** The events with several of these legs. */
function sharedEvents(legs: readonly SelectionNode[]): Set<string> {
  const ids = legs.flatMap(({ market }) => market?.event.id ?? [])
  return new Set(ids.filter((id, position) => ids.indexOf(id) !== position))
}

/** The slip: its legs, every bet that they allow, and the place button. `BetPlacer` does the sending. */
class Betslip implements BetOwner {
  private readonly slipLegs = new SlipLegs()
  readonly selections = this.slipLegs.selections
  isOpen = false
  rejectionReason = ''
  warningMessage = ''
  /** The server's name for the reason; empty for one that the app has found. */
  rejectionCode = ''
  readonly quickBetslip = new QuickBetslip(() => this.quickBet)

  private accepts: boolean | undefined = undefined
  private closedSections = observable.set<BetType>()
  private copied: { bet: CopiedBet; legs: string } | undefined = undefined
  private made = new Map<string, Bet>()
  /** By account: the slip at the press that is being carried out. The next customer doesn't wait for its answer. */
  private presses = observable.map<string, { body: PlaceRequest; legs: readonly SelectionNode[] }>({}, { deep: false })
  /** Ids of the requests that this slip has pressed for, until it is emptied. */
  private requests = new Set<number>()
  /** While the app handles an answer: the legs that `clear` must leave. */
  private keptLegs: readonly SelectionNode[] = []
  private placer: BetPlacer | undefined = undefined

  constructor() {
    makeAutoObservable<this, 'made' | 'presses' | 'requests' | 'keptLegs' | 'placer'>(
      this,
      { made: false, presses: false, requests: false, keptLegs: false, placer: false },
      { autoBind: true },
    )
    reaction(() => this.legs, this.followLegs)
    // Keeps the bets computed while no view shows them, so that they notice later price moves.
    reaction(
      () => this.bets,
      () => undefined,
    )
    // A rejection no longer applies once a stake or bonus has changed.
    reaction(
      () => this.stakedBets.map(({ stake, selectedBonus }) => [stake, selectedBonus?.data.accountBonusId]).join(),
      () => this.placeBetInProgress || this.reject(''),
    )
    reaction(
      () => config.accountId,
      (accountId) => {
        if (!accountId) return void (this.quickBetslip.edit = false)
        this.forgetRejections()
        void this.loadPlacer()
      },
    )
  }

  // Legs.

  private get legs(): readonly SelectionNode[] {
    return this.slipLegs.list
  }

  addSelectionById(id: string | number): void {
    this.slipLegs.add(id)
  }

  remove(id: string | number): void {
    this.slipLegs.remove(id)
  }

  /** Empties the slip. During `onPlaceBetCallback`, legs that were not placed stay. */
  clear(): void {
    if (this.keptLegs.length) {
      for (const leg of this.legs) if (!this.keptLegs.includes(leg)) this.remove(leg.id)
      return
    }
    this.requests.clear()
    // The next slip may be filled in the same action, and would take over these bets with their stakes.
    this.made.clear()
    this.slipLegs.clear()
  }

  private followLegs(legs: readonly SelectionNode[]): void {
    if (!this.copiedBet) this.copied = undefined
    // The next slip starts without the messages and folded sections of this one.
    if (!legs.length) {
      this.clearErrors()
      this.closedSections.clear()
    }
    for (const id of sharedEvents(legs)) void sameGameTerms.load(id)
  }

  // Bets.

  /** A string, so that a leg's price move does not rebuild all bets. */
  private get teaserIds(): string {
    return idsOf(this.legs.filter(({ teaser }) => teaser))
  }

  get betslip() {
    const teaserIds = this.teaserIds.split(',')
    const plans = planBets(
      this.legs,
      this.legs.filter(({ id }) => teaserIds.includes(id)),
    )
    const made = new Map<string, Bet>()
    const betOf = (plan: BetPlan): Bet => {
      const key = `${plan.betType} ${plan.type} ${idsOf(plan.selections)}`
      const bet = this.made.get(key) ?? new Bet(plan, this)
      made.set(key, bet)
      return bet
    }
    const lists = {
      singles: plans.singles.map(betOf),
      parlay: plans.parlay.map(betOf)[0],
      sameGameParlayPlus: plans.sameGameParlayPlus.map(betOf)[0],
      sameGameParlays: plans.sameGameParlays.map(betOf),
      teasers: plans.teasers.map(betOf),
      systemBets: plans.systemBets.map(betOf),
    }
    this.made = made
    return lists
  }

  /** In the order in which they are sent. */
  private get bets(): readonly Bet[] {
    const { singles, parlay, systemBets, sameGameParlayPlus, sameGameParlays, teasers } = this.betslip
    return [singles, parlay ?? [], systemBets, sameGameParlayPlus ?? [], sameGameParlays, teasers].flat()
  }

  /** Some legs depend on each other, so that no parlay takes them. */
  get areLegsRelated(): boolean {
    const { parlay, sameGameParlayPlus, sameGameParlays } = this.betslip
    if (this.legs.length < 2 || parlay || sameGameParlayPlus || sameGameParlays.length) return false
    // Until its terms have loaded, a same-game parlay may still appear.
    return [...sharedEvents(this.legs)].every((id) => sameGameTerms.of(id))
  }

  /** The bets that the place button submits. */
  get stakedBets(): readonly Bet[] {
    return this.bets.filter(({ isStaked }) => isStaked)
  }

  private get quickBet(): Bet | undefined {
    const { singles } = this.betslip
    return singles.length === 1 && feature('betslip.disableQuickBetslip') !== true ? singles[0] : undefined
  }

  isBonusTaken(accountBonusId: number, by: Bet): boolean {
    return this.bets.some((bet) => bet !== by && bet.selectedBonus?.data.accountBonusId === accountBonusId)
  }

  isSectionOpen(betType: BetType): boolean {
    return !this.closedSections.has(betType)
  }

  toggleSection(betType: BetType, collapsed: boolean): void {
    if (collapsed) this.closedSections.add(betType)
    else this.closedSections.delete(betType)
  }

  onToggleBetslip(): void {
    this.isOpen = !this.isOpen
  }

  /** Sent with the parlay as long as the legs stay the same. */
  get copiedBet(): CopiedBet | undefined {
    return this.copied?.legs === idsOf(this.legs) ? this.copied.bet : undefined
  }

  set copiedBet(bet: CopiedBet | undefined) {
    this.copied = bet && { bet, legs: idsOf(this.legs) }
  }

  get comboBoost(): ComboBoostOffer | undefined {
    const boost = this.copiedBet?.boost
    return boost?.placedBy.includes(config.accountId) ? undefined : boost
  }

  // Stakes.

  /** The stake shared by all singles; empty when they differ. */
  get singlesStake(): string {
    const [first, ...others] = this.betslip.singles
    return first && others.every(({ stake }) => stake === first.stake) ? first.stake : ''
  }

  onChangeSinglesStake(text: string): void {
    for (const single of this.betslip.singles) single.onStakeChange(text)
  }

  async setMaxAllowedStake(bet: Bet): Promise<void> {
    const { stake } = bet
    const isCurrent = session.mark()
    bet.forgetRejection()
    // The server needs a complete bet, so one without a stake is sent with a stake of 1.
    const asked = { ...bet.toPlace(), stake: bet.stakeCents ? stake : '1' }
    try {
      const { getMaxAllowedBetStake } = await import('./betRequests')
      const limit = await getMaxAllowedBetStake(this.requestOf([asked], true))
      const most = Math.min(limit || Infinity, bet.bonusStakeLimit)
      if (isCurrent() && most < Infinity && bet.stake === stake) bet.onStakeChange(formatAmount(most))
    } catch (error) {
      devWarn('The highest stake is not known', error)
      // On the bet, where it goes with the next change.
      const failure = { status: 'REJECTED', rejectionReason: 'BETSLIP_FAILURE', limitedStake: undefined }
      if (isCurrent()) bet.takeResult(failure)
    }
  }

  get totalStake(): number {
    return sum(this.stakedBets.map(({ totalStake }) => totalStake))
  }

  /** The part paid by free bets. */
  get totalFreeBets(): number {
    return sum(this.stakedBets.map(({ bonusStake }) => bonusStake?.amount ?? 0))
  }

  /** False while a bet waits for its starting price. */
  get isPayoutKnown(): boolean {
    return !this.stakedBets.some(({ isAtSP }) => isAtSP)
  }

  get totalPayout(): number {
    return sum(this.stakedBets.map(({ payout }) => payout))
  }

  get hasBoost(): boolean {
    return this.bets.some(({ bonusPercentage, comboBoost }) => bonusPercentage > 0 || comboBoost)
  }

  get totalBonusAmount(): number {
    return sum(this.stakedBets.map(({ bonusAmount }) => bonusAmount))
  }

  get totalBonusPayout(): number {
    return sum([this.totalPayout, this.totalBonusAmount])
  }

  // Changed prices.

  /** Are bets placed even if their price has moved? */
  get acceptOddsChanges(): boolean {
    return this.accepts ?? feature('betslip.priceChangeAcceptedAsDefault') === true
  }

  set acceptOddsChanges(value: boolean) {
    this.accepts = value
  }

  onToggleAcceptOddsChanges(value: boolean): void {
    this.acceptOddsChanges = value
  }

  // The place button.

  private get pressed() {
    return this.presses.get(config.accountId)
  }

  get placeBetInProgress(): boolean {
    return this.pressed !== undefined
  }

  get placebetStatus(): PlaceBetStatus {
    return this.placeBetInProgress ? 'PLACING' : this.nextStep
  }

  private get nextStep(): Exclude<PlaceBetStatus, 'PLACING'> {
    const bets = this.stakedBets
    const least = toCents(betslipInputs.minStake)
    if (!bets.length || bets.some(({ stakeCents }) => stakeCents > 0 && stakeCents < least)) return 'ENTER_STAKE_AMOUNT'
    if (this.goneLegs.length) return 'REMOVE_SUSPENDED_SELECTIONS'
    if (!config.session) return 'LOG_IN'
    // Accepting needs no location, and a press during the check could not place bets whose odds have moved.
    if (this.hasUnacceptedOdds) return 'ACCEPT_ODDS_CHANGES'
    return betslipInputs.isGeoUpdateInProgress ? 'UPDATING_GEOLOCATION' : 'PLACE_BET'
  }

  private get hasUnacceptedOdds(): boolean {
    return !this.acceptOddsChanges && this.stakedBets.some(({ hasChanged }) => hasChanged)
  }

  /** Unavailable legs, which block placing the staked bets. */
  get goneLegs(): readonly SelectionNode[] {
    return this.stakedBets.flatMap(({ selections }) => selections.filter(isGone))
  }

  /** Legs whose new line has yet to be accepted. */
  get movedLegs(): readonly SelectionNode[] {
    return this.nextStep === 'ACCEPT_ODDS_CHANGES' ? this.stakedBets.flatMap(({ movedLegs }) => movedLegs) : []
  }

  get placeBetStatusText(): string {
    const key = buttonTexts[this.placebetStatus]
    return key && config.translate(key)
  }

  get placeBetStatusDesc(): string {
    if (this.placebetStatus !== 'ENTER_STAKE_AMOUNT' || !betslipInputs.minStake) return ''
    return `${config.translate('betslip.enter_stake_amount.desc')} ${formatMoney(betslipInputs.minStake)}`
  }

  get isDisabled(): boolean {
    return ['PLACING', 'ENTER_STAKE_AMOUNT'].includes(this.placebetStatus)
  }

  clearErrors(): void {
    this.reject('')
    this.warningMessage = ''
  }

  /** Agrees to the present prices and lines. */
  acceptChanges(): void {
    for (const bet of this.bets) bet.acceptChanges()
  }

  /** Performs the button's current action. */
  async placebet(): Promise<void> {
    const status = this.placebetStatus
    if (status === 'REMOVE_SUSPENDED_SELECTIONS') for (const { id } of this.goneLegs) this.remove(id)
    if (status === 'LOG_IN') betslipInputs.onLogInCallback?.()
    if (status === 'ACCEPT_ODDS_CHANGES') this.acceptChanges()
    if (status === 'PLACE_BET' || status === 'UPDATING_GEOLOCATION') await this.place()
  }

  // Placing.

  /** The request body, for placing and for every other request about bets. */
  requestOf(bets: readonly BetToPlace[], acceptPriceChange: boolean): PlaceRequest {
    return placeRequest(bets, {
      accountId: config.accountId,
      channelId: options.channelId(),
      currency: config.currency,
      reqId: Date.now(),
      acceptPriceChange,
      oddsType: toPriceFormat(String(feature('defaults.baseOddsFormat') || config.priceFormat)),
    })
  }

  /** The request body for all staked bets. */
  private body(): PlaceRequest {
    const bets = this.stakedBets.map((bet) => ({
      ...bet.toPlace(),
      ...(bet.betType === 'PARLAY' && this.copiedBet),
    }))
    return this.requestOf(bets, this.acceptOddsChanges)
  }

  /** Visitors don't need its code, so it loads at login. It then looks for unconfirmed bets by itself. */
  private async loadPlacer(): Promise<BetPlacer | undefined> {
    try {
      const { BetPlacer } = await import('./BetPlacer')
      this.placer ??= new BetPlacer(this.showOutcome)
    } catch (error) {
      devWarn('The code that places bets could not be loaded', error)
      betslipInputs.onCodeMissing?.(error)
    }
    return this.placer
  }

  private async place(): Promise<void> {
    const body = this.body()
    const { accountId } = config
    this.presses.set(accountId, { body, legs: this.legs })
    this.requests.add(body.reqId)
    this.warningMessage = ''
    this.forgetRejections()
    try {
      const placer = this.placer ?? (await this.loadPlacer())
      if (placer) await placer.place({ body, bets: this.stakedBets, findChange: () => this.findChange(body) })
      else this.showOutcome({ kind: 'notPlaced', text: textOf('betslip.error.betslip_failure'), isWarning: false })
    } finally {
      runInAction(() => this.presses.delete(accountId))
    }
  }

  /** Only what was on the slip at the press may be sent. */
  private findChange(pressed: PlaceRequest): string {
    const isSame = includesBets(this.body(), pressed) && !this.goneLegs.length && !this.hasUnacceptedOdds
    return isSame ? '' : textOf('betslip.changed_before_sending')
  }

  /** The account's balance does not cover a stake. */
  get lacksFunds(): boolean {
    return this.rejectionCode === 'INSUFFICIENT_FUNDS'
  }

  private reject(reason: string): void {
    this.rejectionReason = reason
    this.rejectionCode = ''
  }

  /** Of the bets on the slip. */
  get rejections(): readonly Rejection[] {
    return this.bets.flatMap(({ rejection }) => rejection ?? [])
  }

  forgetRejections(): void {
    this.reject('')
    for (const bet of this.bets) bet.forgetRejection()
  }

  private showOutcome(outcome: Outcome): void {
    this.clearErrors()
    if (outcome.kind === 'answer') this.showAnswer(outcome)
    else if (outcome.kind === 'unknown') {
      this.warningMessage = textOf('betslip.error.timeout')
      this.callBack('UNKNOWN')
    } else {
      this[outcome.isWarning ? 'warningMessage' : 'rejectionReason'] = outcome.text
      this.callBack('NOT_PLACED')
    }
  }

  /** Since the press, the slip has been emptied and filled anew, as by copying a bet. */
  private isReplaced(body: PlaceRequest): boolean {
    return !this.requests.has((this.pressed?.body ?? body).reqId)
  }

  /** The legs of the press that is being carried out, once they have been replaced. */
  get replacedLegs(): readonly SelectionNode[] {
    const { pressed } = this
    return pressed && this.isReplaced(pressed.body) ? pressed.legs : []
  }

  /** A press that only finds an earlier placement does nothing about its other bets. */
  private leavesBetsUnsent(handled: PlaceRequest): boolean {
    const picks = handled.bets.bet.map(pickOf)
    return this.pressed?.body.bets.bet.some((bet) => !picks.includes(pickOf(bet))) ?? false
  }

  private showAnswer({ body, answer, isEarlier }: Outcome & { kind: 'answer' }): void {
    const { reply, results, geolocationFailureDetails } = answer
    // By pick, not by object: a leg may have been removed and added again since the request went out.
    const picks = body.bets.bet.map(pickOf)
    const names = body.bets.bet.map(legNamesOf)
    for (const bet of this.bets) {
      const [pick] = this.requestOf([bet.toPlace()], false).bets.bet.map(pickOf)
      const place = picks.indexOf(pick ?? '')
      const result = results[place]
      if (bet.betType !== 'SINGLE' && result) names[place] = bet.name
      bet.takeResult(result, geolocationFailureDetails)
      // The legs may stay on the slip, but a boost is claimed only once.
      if (bet.comboBoost && result?.status === 'ACCEPTED') this.copiedBet = undefined
    }

    const rejected = results.filter(({ status }) => status === 'REJECTED')
    const [first] = rejected
    if (first) {
      const details = first.rejectionReason === 'GEOCOMPLY_REPLAY_ATTACK' ? '' : geolocationFailureDetails
      // The receipt of the others shows it too.
      const isMixed = rejected.length < results.length
      this.rejectionReason = details || (isMixed ? namedRefusals(results, names) : refusalText(first))
      this.rejectionCode = first.rejectionReason
    }
    if (this.leavesBetsUnsent(body)) this.warningMessage = textOf('betslip.unconfirmed.others_not_sent')
    if (rejected.some(({ rejectionReason }) => documentReasons.includes(rejectionReason))) kyc.toggleUploadModal(true)

    // Accepted bets have lost their stake by now. Legs that still carry one stay, as do those added after the press.
    const done = isEarlier ? body.bets.bet.flatMap(selectionIdsOf) : (this.pressed?.legs ?? []).map(({ id }) => id)
    const staked = this.stakedBets.flatMap(({ selections }) => selections)
    this.keptLegs = this.legs.filter((leg) => this.isReplaced(body) || staked.includes(leg) || !done.includes(leg.id))
    const success = isEarlier ? 'ALREADY_PLACED' : 'SUCCESS'
    this.callBack(rejected.length < results.length ? success : 'REJECTED', reply)
    this.keptLegs = []
  }

  private callBack(status: PlacementStatus, reply?: unknown): void {
    try {
      betslipInputs.onPlaceBetCallback?.(status, reply)
    } catch (error) {
      // A failure in the app's handling changes nothing about the bets.
      devWarn('The result of a placement could not be shown', error)
    }
  }
}

export type BetLists = Betslip['betslip']

export const betslip = Object.defineProperties(
  new Betslip(),
  Object.getOwnPropertyDescriptors(betslipInputs),
) as Betslip & typeof betslipInputs
