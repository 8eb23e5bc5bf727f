import { makeAutoObservable, observable, reaction, runInAction, when } from 'mobx'
import { placeRequest, type BetToPlace, type PlaceRequest } from '@/core/bets/placeRequest'
import { toCents } from '@/core/bets/returns'
import { config } from '@/core/config'
import { kyc } from '@/core/kyc'
import { formatAmount, formatMoney } from '@/core/money'
import { feature, options } from '@/core/options'
import { nodeCache } from '@/core/sports/nodeCache'
import type { SelectionNode } from '@/core/sports/SelectionNode'
import { storage } from '@/core/storage'
import { subscriptionRegistry } from '@/core/stream/subscriptionRegistry'
import { devWarn } from '@/platform/devWarn'
import { Bet, type BetOwner, type BetPlan, type BetType } from './Bet'
import { getMaxAllowedBetStake, sendBets, UnknownResult, type PlaceAnswer } from './betRequests'
import { betslipInputs } from './betslipInputs'
import { planBets } from './planBets'
import { QuickBetslip } from './QuickBetslip'
import { limitText, refusalText, textOf } from './refusalTexts'
import { sameGameTerms } from './sameGameTerms'
import { betKeys, unansweredBets } from './unansweredBets'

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

/** An open bet of another customer that the parlay copies. */
export interface CopiedBet {
  referredBetId: string | number
  comboBoostId?: string | number
}

export interface BetLists {
  singles: readonly Bet[]
  parlay: Bet | undefined
  sameGameParlayPlus: Bet | undefined
  sameGameParlays: readonly Bet[]
  teasers: readonly Bet[]
  systemBets: readonly Bet[]
}

const documentReasons = ['NO_VALID_DOCUMENT', 'DOCUMENT_EXPIRED']

/** Of the location, after which the customer has to press again. */
const longestLookUp = 20_000

/** Suspended, hidden, over or without a price. */
const isGone = ({ isSuspended, displayed, market, decimalOdds }: SelectionNode): boolean =>
  isSuspended || !displayed || !market?.isDisplayed || !decimalOdds

const sum = (amounts: readonly number[]): number => amounts.reduce((total, amount) => total + toCents(amount), 0) / 100

const idsOf = (selections: readonly SelectionNode[]): string => selections.map(({ id }) => id).join()

/** The slip: its legs, every bet that they allow, and how those are placed. */
class Betslip implements BetOwner {
  readonly selections = observable.map<string, SelectionNode>({}, { deep: false })
  isOpen = false
  placeBetInProgress = false
  rejectionReason = ''
  warningMessage = ''
  readonly quickBetslip = new QuickBetslip(() => this.quickBet)

  private accepts: boolean | undefined = undefined
  private closedSections = observable.set<BetType>()
  private copied: { bet: CopiedBet; legs: string } | undefined = undefined
  private made = new Map<string, Bet>()
  /** While the app takes a reply in: the legs of bets that were not placed. */
  private unplaced = new Set<SelectionNode>()

  constructor() {
    makeAutoObservable<this, 'made' | 'unplaced'>(
      this,
      { selections: false, quickBetslip: false, made: false, unplaced: false },
      { autoBind: true },
    )
    reaction(() => this.legs, this.followLegs)
    // The app takes a leg off by clearing its flag.
    reaction(
      () => this.legs.filter(({ selected }) => !selected),
      (left) => left.forEach(({ id }) => this.selections.delete(id)),
    )
    // Bets exist from the moment their legs are together: a price that moves later has moved for them.
    reaction(
      () => this.bets,
      () => undefined,
    )
    // What was refused is no longer what stands on the slip.
    reaction(
      () => this.stakedBets.map(({ stake, selectedBonus }) => [stake, selectedBonus?.data.accountBonusId]).join(),
      () => this.placeBetInProgress || this.reject(''),
    )
    reaction(
      () => config.session,
      (session) => session && this.forgetRejections(),
    )
    reaction(
      () => config.session && config.accountId && storage.storage,
      (ready) => ready && void this.reportEarlierRun(),
    )
  }

  // Legs.

  private get legs(): readonly SelectionNode[] {
    return [...this.selections.values()]
  }

  addSelectionById(id: string | number): void {
    const selection = nodeCache.getSelection(id)
    const most = Number(feature('betslip.maxNumberSelections') ?? 14)
    if (!selection?.selected || this.selections.has(selection.id) || this.selections.size >= most) return
    this.selections.set(selection.id, selection)
  }

  remove(id: string | number): void {
    const selection = this.selections.get(String(id))
    if (!selection) return
    this.selections.delete(selection.id)
    if (!selection.selected) return
    selection.selected = false
    betslipInputs.onSelectionRemovedCallback?.(selection.id)
  }

  /** Empties the slip. While a reply is taken in, what was not placed stays. */
  clear(): void {
    const leaving = this.legs.filter((leg) => !this.unplaced.has(leg))
    if (this.unplaced.size) {
      for (const { id } of leaving) this.remove(id)
      return
    }
    this.selections.clear()
    for (const leg of leaving) leg.selected = false
    betslipInputs.onClearAllCallback?.()
  }

  private followLegs(legs: readonly SelectionNode[]): void {
    if (!this.copiedBet) this.copied = undefined
    // What was told was about bets that are gone.
    if (!legs.length) this.clearErrors()
    const markets = legs.flatMap(({ market }) => market ?? [])
    subscriptionRegistry.replace(
      'betslip',
      markets.map(({ event, type }) => ({ eventId: Number(event.id), type })),
    )
    const eventIds = markets.map(({ event }) => event.id)
    for (const id of new Set(eventIds.filter((eventId, position) => eventIds.indexOf(eventId) !== position)))
      void sameGameTerms.load(id)
  }

  // Bets.

  /** As a text, so that a price move of a leg does not make all bets anew. */
  private get teaserIds(): string {
    return idsOf(this.legs.filter(({ teaser }) => teaser))
  }

  get betslip(): BetLists {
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

  /** Those that the place button places. */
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

  /** Goes with the parlay as long as its legs are those of the moment when it was written. */
  get copiedBet(): CopiedBet | undefined {
    return this.copied?.legs === idsOf(this.legs) ? this.copied.bet : undefined
  }

  set copiedBet(bet: CopiedBet | undefined) {
    this.copied = bet && { bet, legs: idsOf(this.legs) }
  }

  // Stakes.

  /** The stake that all singles have, nothing when they differ. */
  get singlesStake(): string {
    const [first, ...others] = this.betslip.singles
    return first && others.every(({ stake }) => stake === first.stake) ? first.stake : ''
  }

  onChangeSinglesStake(text: string): void {
    for (const single of this.betslip.singles) single.onStakeChange(text)
  }

  async setMaxAllowedStake(bet: Bet): Promise<void> {
    const { stake } = bet
    // The operator judges whole bets, so one without a stake is asked about with a stake of 1.
    const asked = { ...bet.toPlace(), stake: bet.stakeCents ? stake : '1' }
    try {
      const most = await getMaxAllowedBetStake(this.requestOf([asked], true))
      if (most > 0 && bet.stake === stake) bet.onStakeChange(formatAmount(most))
    } catch (error) {
      devWarn('The highest stake is not known', error)
      runInAction(() => (this.warningMessage = textOf('betslip.error.betslip_failure')))
    }
  }

  get totalStake(): number {
    return sum(this.stakedBets.map(({ totalStake }) => totalStake))
  }

  /** What free bets pay of it. */
  get totalFreeBets(): number {
    return sum(this.stakedBets.map(({ bonusStake }) => bonusStake?.amount ?? 0))
  }

  get totalPayout(): number {
    return sum(this.stakedBets.map(({ payout }) => payout))
  }

  get hasBoost(): boolean {
    return this.bets.some(({ bonusPercentage }) => bonusPercentage > 0)
  }

  get totalBonusAmount(): number {
    return sum(this.stakedBets.map(({ bonusAmount }) => bonusAmount))
  }

  get totalBonusPayout(): number {
    return sum([this.totalPayout, this.totalBonusAmount])
  }

  // Changed prices.

  /** Are bets placed at whatever price and line stand then? */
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

  get placebetStatus(): PlaceBetStatus {
    return this.placeBetInProgress ? 'PLACING' : this.nextStep
  }

  private get nextStep(): Exclude<PlaceBetStatus, 'PLACING'> {
    const bets = this.stakedBets
    const least = toCents(betslipInputs.minStake)
    if (!bets.length || bets.some(({ stakeCents }) => stakeCents > 0 && stakeCents < least)) return 'ENTER_STAKE_AMOUNT'
    if (this.goneLegs.length) return 'REMOVE_SUSPENDED_SELECTIONS'
    if (!config.session) return 'LOG_IN'
    if (betslipInputs.isGeoUpdateInProgress) return 'UPDATING_GEOLOCATION'
    if (!this.acceptOddsChanges && bets.some(({ hasChanged }) => hasChanged)) return 'ACCEPT_ODDS_CHANGES'
    return 'PLACE_BET'
  }

  /** What keeps the staked bets from being placed. */
  get goneLegs(): readonly SelectionNode[] {
    return this.stakedBets.flatMap(({ selections }) => selections.filter(isGone))
  }

  /** Their new line waits to be accepted. */
  get movedLegs(): readonly SelectionNode[] {
    return this.nextStep === 'ACCEPT_ODDS_CHANGES' ? this.stakedBets.flatMap(({ movedLegs }) => movedLegs) : []
  }

  get placeBetStatusText(): string {
    const key = buttonTexts[this.placebetStatus]
    return key && config.translate(key)
  }

  get placeBetStatusDesc(): string {
    if (this.placebetStatus !== 'ENTER_STAKE_AMOUNT') return ''
    return `${config.translate('betslip.enter_stake_amount.desc')} ${formatMoney(betslipInputs.minStake)}`
  }

  get isDisabled(): boolean {
    return ['PLACING', 'ENTER_STAKE_AMOUNT', 'UPDATING_GEOLOCATION'].includes(this.placebetStatus)
  }

  clearErrors(): void {
    this.rejectionReason = ''
    this.warningMessage = ''
  }

  /** Does what the button says at the moment. */
  async placebet(): Promise<void> {
    const status = this.placebetStatus
    if (status === 'REMOVE_SUSPENDED_SELECTIONS') for (const { id } of this.goneLegs) this.remove(id)
    if (status === 'LOG_IN') options.navigate('/login')
    if (status === 'ACCEPT_ODDS_CHANGES') for (const bet of this.bets) bet.acceptChanges()
    if (status === 'PLACE_BET') await this.place()
  }

  // Placing.

  /** Bets as the operator reads them, for placing and for every question about them. */
  requestOf(bets: readonly BetToPlace[], acceptPriceChange: boolean): PlaceRequest {
    return placeRequest(bets, {
      accountId: config.accountId,
      channelId: options.channelId,
      currency: config.currency,
      reqId: Date.now(),
      acceptPriceChange,
      oddsType: config.priceFormat,
    })
  }

  /** Everything staked, as it is sent. */
  private body(): PlaceRequest {
    const bets = this.stakedBets.map((bet) => ({
      ...bet.toPlace(),
      ...(bet.betType === 'PARLAY' && this.copiedBet),
    }))
    return this.requestOf(bets, this.acceptOddsChanges)
  }

  private async place(): Promise<void> {
    const { accountId } = config
    this.placeBetInProgress = true
    this.warningMessage = ''
    this.forgetRejections()
    try {
      const pressed = betKeys(this.body()).join()
      const blocker = await this.findBlocker()
      // Soon after a login the location is looked up as well; the bet goes out when that has ended.
      await when(() => !betslipInputs.isGeoUpdateInProgress, { timeout: longestLookUp }).catch(() => {})
      if (blocker) this.reject(blocker)
      // The checks take their time. Only what the customer has pressed for is placed.
      else if (this.nextStep === 'PLACE_BET' && betKeys(this.body()).join() === pressed) await this.send()
    } catch (error) {
      if (!(error instanceof UnknownResult)) devWarn('A placement ended early', error)
      if (config.accountId === accountId) this.reportUnknown()
    } finally {
      runInAction(() => (this.placeBetInProgress = false))
    }
  }

  /** Why these bets can't be placed now, told before anything is sent. */
  private async findBlocker(): Promise<string> {
    const broken = this.stakedBets.map(limitText).find(Boolean)
    if (broken) return broken
    try {
      return (await betslipInputs.beforePlaceBet?.()) ?? ''
    } catch (error) {
      devWarn('The checks before placing have failed', error)
      return textOf('betslip.error.betslip_failure')
    }
  }

  private async send(): Promise<void> {
    const fresh = this.body()
    const staked = new Map(this.stakedBets.map((bet, position) => [betKeys(fresh)[position], bet]))
    const earlier = await unansweredBets.find(fresh)
    if (!earlier && (await unansweredBets.mayDouble(fresh))) throw new UnknownResult()
    const body = earlier ?? fresh
    const bets = betKeys(body).map((key) => staked.get(key))
    await unansweredBets.keep(body)
    const answer = await sendBets({ ...body, geolocationDetails: betslipInputs.geolocationDetails ?? '' })
    // Whoever has logged out meanwhile hears of it after the next login, as if no answer had come.
    if (Number(config.accountId) !== body.accountId) return
    if (!earlier || !answer.isRefused) await unansweredBets.forget(body)
    this.takeIn(answer, bets)
  }

  private reject(reason: string): void {
    this.rejectionReason = reason
  }

  private forgetRejections(): void {
    this.reject('')
    for (const bet of this.bets) bet.forgetRejection()
  }

  private reportUnknown(): void {
    this.warningMessage = textOf('betslip.error.timeout')
    this.callBack('UNKNOWN')
  }

  /** A bet was sent, and then the app ended before the answer. */
  private async reportEarlierRun(): Promise<void> {
    const left = await unansweredBets.leftFor(Number(config.accountId))
    for (const body of left) if (!unansweredBets.isFresh(body)) await unansweredBets.forget(body)
    if (left.length) this.reportUnknown()
  }

  private takeIn({ reply, results, geolocationFailureDetails }: PlaceAnswer, bets: readonly (Bet | undefined)[]): void {
    bets.forEach((bet, position) => bet?.takeResult(results[position]))
    const rejected = results.filter(({ status }) => status === 'REJECTED')
    const accepted = results.filter(({ status }) => status === 'ACCEPTED')
    const [first] = rejected
    if (first) {
      const details = first.rejectionReason === 'GEOCOMPLY_REPLAY_ATTACK' ? '' : geolocationFailureDetails
      this.rejectionReason = details || refusalText(first)
    }
    // A bet without a clear result may have been placed.
    if (accepted.length + rejected.length < bets.length) this.warningMessage = textOf('betslip.error.timeout')
    if (rejected.some(({ rejectionReason }) => documentReasons.includes(rejectionReason))) kyc.toggleUploadModal(true)

    // Accepted bets have lost their stake.
    this.unplaced = new Set(this.stakedBets.flatMap(({ selections }) => selections))
    this.callBack(accepted.length ? 'SUCCESS' : 'REJECTED', reply)
    this.unplaced = new Set()
  }

  private callBack(status: string, reply?: unknown): void {
    try {
      betslipInputs.onPlaceBetCallback?.(status, reply)
    } catch (error) {
      // What the app makes of a reply changes nothing about the bets.
      devWarn('The placement reply handler failed', error)
    }
  }
}

export const betslip = Object.defineProperties(
  new Betslip(),
  Object.getOwnPropertyDescriptors(betslipInputs),
) as Betslip & typeof betslipInputs
