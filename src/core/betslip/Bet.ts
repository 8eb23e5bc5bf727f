import { makeAutoObservable, observableRef, untracked } from 'mobx'
import { multipleNames, type SystemBet } from '@/core/bets/betTypes'
import { comboBoostCents, type ComboBoostTerms } from '@/core/bets/comboBoost'
import { shownPrice } from '@/core/bets/moneyLine'
import type { BetToPlace } from '@/core/bets/placeRequest'
import { fromAmerican, parlayPrice, returns, toCents, totalStake } from '@/core/bets/returns'
import { teaserPoints, type TeaserPoint } from '@/core/bets/teaser'
import { betBonusOf, bonuses, freeBetStake, type BonusOffer } from '@/core/bonuses/bonuses'
import { config } from '@/core/config'
import { formatAmount } from '@/core/money'
import type { SelectionNode } from '@/core/sports/SelectionNode'
import type { BetResult, Rejection } from './betRequests'
import { refusalText } from './refusalTexts'
import { sameGameOf } from './sameGameTerms'
import { teaserTable } from './teaserTable'

export type BetType = 'SINGLE' | 'PARLAY' | 'SGP' | 'SGP_PLUS' | 'TEASER' | 'SYSTEM'

/** A bet's composition. While it is unchanged, the bet keeps its identity and its inputs. */
export interface BetPlan {
  betType: BetType
  /** The name under which it is placed: "SINGLE", "MULTIPLE", "SYSTEM_2" and up, or the name of a full cover. */
  type: string
  selections: readonly SelectionNode[]
  lines?: SystemBet
}

export interface ComboBoostOffer extends ComboBoostTerms {
  minStake: number
}

/** What a bet needs from its slip. */
export interface BetOwner {
  /** The boost that the parlay can claim as a copy of a shared bet. */
  readonly comboBoost: ComboBoostOffer | undefined
  isSectionOpen(betType: BetType): boolean
  toggleSection(betType: BetType, collapsed: boolean): void
  /** Whether another bet uses this bonus. */
  isBonusTaken(accountBonusId: number, by: Bet): boolean
}

const amountPattern = /^\d*\.?\d{0,2}$/

export class Bet {
  readonly betType: BetType
  readonly type: string
  readonly selections: readonly SelectionNode[]
  private readonly lines: SystemBet | undefined
  private readonly slip: BetOwner

  /** Per line, as typed. */
  stake = ''
  /** From the last reply, until the customer changes the bet or the reason has gone. */
  rejection: Rejection | undefined = undefined
  /** Half of the stake is on a place. Only the classic slip offers it. */
  eachWay = false
  private typedWin = { text: '', price: 0 }
  private bonusId = 0
  private point: number | undefined = undefined
  private accepted = { price: 0, terms: '', legLines: [] as (number | undefined)[] }

  constructor({ betType, type, selections, lines }: BetPlan, slip: BetOwner) {
    this.betType = betType
    this.type = type
    this.selections = selections
    this.lines = lines
    this.slip = slip
    makeAutoObservable<this, 'lines' | 'slip'>(
      this,
      { betType: false, type: false, selections: false, lines: false, slip: false, rejection: observableRef },
      { autoBind: true },
    )
    // Untracked: bets are created inside the slip's computed, which must not rerun on every price.
    untracked(this.acceptChanges)
  }

  get numberOfBets(): number {
    return this.lines?.numberOfBets ?? 1
  }

  get name(): string {
    const count = this.selections.length
    if (this.betType === 'TEASER') return `${count} Team Teaser`
    if (this.isSameGame)
      return `${count} ${config.translate('generic.bet_builder')}${this.betType === 'SGP' ? '' : '+'}`
    const { fullCover, partsPerBet } = this.lines ?? { fullCover: false, partsPerBet: count }
    const fold = fullCover ? this.type : (multipleNames[partsPerBet] ?? 'SINGLE')
    return config.translate(`betslip.bet_name.${fold.toLowerCase()}`) || fold
  }

  // Price.

  private get legs() {
    return this.selections.map(({ decimalOdds = 0, market }) => ({
      price: decimalOdds,
      ...(this.eachWay && { deduction: market?.deduction ?? 0 }),
    }))
  }

  /** Its price and payout are known only once the race is off. */
  get isAtSP(): boolean {
    return this.selections.some(({ useSP }) => useSP)
  }

  /** Decimal, summed over the lines. 0 while it isn't known. */
  get price(): number {
    if (this.isAtSP) return 0
    if (this.betType === 'TEASER') return shownPrice(this.teaserPrice.price)
    if (this.isSameGame) return sameGameOf(this.selections).price
    return parlayPrice(this.legs, this.lines)
  }

  /** Of the bet as the customer chose or accepted it. */
  get acceptedPrice(): number {
    return this.accepted.price
  }

  private get isSameGame(): boolean {
    return this.betType === 'SGP' || this.betType === 'SGP_PLUS'
  }

  /**
   * The prices and lines that the server checks for changes. A teaser's price is independent of its legs'; that of a
   * same-game parlay also moves with its discount.
   */
  get terms(): string {
    const legs = this.selections.map(
      ({ rootIdx, useSP, market }) => `${this.betType === 'TEASER' || useSP ? '' : rootIdx}@${market?.line}`,
    )
    return [...legs, this.isSameGame && this.price].join()
  }

  get priceIncreased(): boolean {
    return this.accepted.price > 0 && this.price > this.accepted.price
  }

  get priceDecreased(): boolean {
    return this.price > 0 && this.price < this.accepted.price
  }

  /** A price or line has moved since the bet was created or last accepted. */
  get hasChanged(): boolean {
    return this.terms !== this.accepted.terms
  }

  private get legLines() {
    return this.selections.map(({ market }) => market?.line)
  }

  /** Legs whose line differs from the one that the customer chose or accepted. */
  get movedLegs(): readonly SelectionNode[] {
    return this.selections.filter((_leg, place) => this.legLines[place] !== this.accepted.legLines[place])
  }

  acceptChanges(): void {
    this.accepted = { price: this.price, terms: this.terms, legLines: this.legLines }
  }

  // Stake.

  get stakeCents(): number {
    return toCents(this.stake)
  }

  /** Has a cash stake or a free bet. */
  get isStaked(): boolean {
    return this.stakeCents > 0 || this.bonusStake !== undefined
  }

  onStakeChange(text: string): void {
    if (!amountPattern.test(text)) return
    this.stake = text
    this.typedWin = { text: '', price: 0 }
    this.forgetRejection()
  }

  private get money() {
    return { stake: this.stakeCents / 100, bonusStake: this.bonusStake?.amount, eachWay: this.eachWay }
  }

  private payoutAt(boostPercent: number): number {
    if (this.isAtSP) return 0
    const price = this.betType === 'TEASER' ? fromAmerican(this.teaserPrice.price) : this.price
    const isProduct = this.betType === 'SINGLE' || this.betType === 'PARLAY' || this.betType === 'SYSTEM'
    return returns({
      legs: this.legs,
      ...(this.lines && { lines: this.lines }),
      ...(isProduct ? {} : { price }),
      ...this.money,
      boostPercent,
    })
  }

  get totalStake(): number {
    return totalStake({ ...this.money, numberOfBets: this.numberOfBets })
  }

  /** Without the odds boost. */
  get payout(): number {
    return this.isStaked ? this.payoutAt(0) : 0
  }

  /** The payout minus the customer's own stake; while being typed, the raw text. */
  get toWin(): string {
    if (this.typedWin.text && this.typedWin.price === this.price) return this.typedWin.text
    const winnings = toCents(this.payout) - toCents(this.totalStake) + toCents(this.bonusStake?.amount)
    return winnings > 0 ? formatAmount(winnings / 100) : ''
  }

  onToWinChange(text: string): void {
    if (!amountPattern.test(text)) return
    const { price } = this
    const odds = price - this.numberOfBets
    const needed = Math.round(toCents(text) / odds) - toCents(this.bonusStake?.amount)
    this.onStakeChange(odds > 0 && needed > 0 ? formatAmount(needed / 100) : '')
    if (this.stake) this.typedWin = { text, price }
  }

  /** The stake is in whole cents, so the winnings may differ from those typed: the real ones show from now on. */
  onToWinEnd(): void {
    this.typedWin = { text: '', price: 0 }
  }

  // Bonuses.

  get bonuses(): readonly BonusOffer[] {
    if (this.betType === 'TEASER' || this.betType === 'SYSTEM') return []
    return bonuses
      .usableOn({
        betType: this.isSameGame ? 'BET_BUILDER' : this.type,
        odds: this.price,
        legs: this.selections.map(({ event }) => ({ path: event?.path ?? '', isInplay: event?.isInplay ?? false })),
      })
      .filter(({ data }) => !this.slip.isBonusTaken(data.accountBonusId, this))
  }

  /** Undefined once the account no longer has the bonus. */
  get selectedBonus(): BonusOffer | undefined {
    return this.bonusId ? bonuses.offers.find(({ data }) => data.accountBonusId === this.bonusId) : undefined
  }

  /** The selected bonus is not among the account's: it has been used meanwhile, or the list is still to come. */
  get lacksBonus(): boolean {
    return this.bonusId !== 0 && !this.selectedBonus
  }

  onBonusSelect(accountBonusId: number): void {
    if (accountBonusId && !this.bonuses.some(({ data }) => data.accountBonusId === accountBonusId)) return
    this.bonusId = accountBonusId
    this.forgetRejection()
  }

  /** The selected free bet's stake. */
  get bonusStake() {
    return this.selectedBonus && freeBetStake(this.selectedBonus.data)
  }

  /** The selected odds boost's percentage. */
  get bonusPercentage(): number {
    return this.selectedBonus?.data.bonus.oddsBoost?.boostPercentage ?? 0
  }

  /** As the selected bonus limits it: the two halves of an each-way bet count once. */
  get stakeUnderLimits(): number {
    return totalStake({ ...this.money, eachWay: false })
  }

  /** The highest stake that the selected bonus allows. */
  get bonusStakeLimit(): number {
    const rules = this.selectedBonus && betBonusOf(this.selectedBonus.data)?.rules
    const most = rules?.maxStakes?.find(({ currency }) => currency === config.currency)?.amount
    return most ? (toCents(most) - toCents(this.bonusStake?.amount)) / 100 : Infinity
  }

  get comboBoost(): ComboBoostOffer | undefined {
    return this.betType === 'PARLAY' ? this.slip.comboBoost : undefined
  }

  /** What the odds boost and the combo boost add to the winnings. */
  get bonusAmount(): number {
    const { bonusPercentage, comboBoost, stakeCents } = this
    if (!this.isStaked || this.isAtSP || !(bonusPercentage || comboBoost)) return 0
    const payout = toCents(this.payout)
    const isComboBoosted = comboBoost && stakeCents >= toCents(comboBoost.minStake)
    const fromCombo = isComboBoosted ? comboBoostCents(comboBoost, payout, stakeCents) : 0
    return (toCents(this.payoutAt(bonusPercentage)) - payout + fromCombo) / 100
  }

  // Teasers.

  private get points(): readonly TeaserPoint[] {
    return teaserPoints(teaserTable.get(), this.selections[0]?.event?.sport ?? '', this.selections.length)
  }

  /** The selected points with their American price; defaults to the server's first option. */
  get teaserPrice(): TeaserPoint {
    return this.points.find(({ point }) => point === this.point) ?? this.points[0] ?? { point: 0, price: 0 }
  }

  /** Index of the next higher points option, or -1. */
  get nextTeaserIndex(): number {
    return this.nearest((step) => step > 0)
  }

  get prevTeaserIndex(): number {
    return this.nearest((step) => step < 0)
  }

  private nearest(isWanted: (step: number) => boolean): number {
    const steps = this.points.map(({ point }) => point - this.teaserPrice.point)
    const [nearest] = steps.filter(isWanted).sort((one, other) => Math.abs(one) - Math.abs(other))
    return nearest === undefined ? -1 : steps.indexOf(nearest)
  }

  onIncreaseTeaserPoint(): void {
    this.choosePoints(this.nextTeaserIndex)
  }

  onDecreaseTeaserPoint(): void {
    this.choosePoints(this.prevTeaserIndex)
  }

  /** By index among the options. */
  choosePoints(index: number): void {
    this.point = this.points[index]?.point ?? this.point
    this.acceptChanges()
  }

  // Placing.

  toPlace(): BetToPlace {
    const { betType, isSameGame, type, stake, eachWay, selectedBonus, bonusStake, price, teaserPrice } = this
    return {
      type,
      stake,
      eachWay,
      legs: this.selections.map(({ id, decimalOdds, fractionalOdds, useSP, market }) => ({
        selectionId: id,
        decimalOdds,
        fractionalOdds,
        useSP,
        line: market?.lineValue ?? '',
      })),
      ...(selectedBonus && { accountBonusId: selectedBonus.data.accountBonusId }),
      ...(bonusStake && { bonusStake }),
      ...(isSameGame && { buildABet: { totalPrice: price } }),
      ...(betType === 'TEASER' && { teaser: teaserPrice }),
    }
  }

  get rejectionReason(): string {
    return this.rejection ? refusalText(this.rejection) : ''
  }

  get limitedStake(): number | undefined {
    return this.rejection?.limitedStake
  }

  takeResult(result: BetResult | undefined, locationDetails = ''): void {
    if (result?.status === 'ACCEPTED') {
      // Its stake must not be placed a second time.
      this.onStakeChange('')
      this.bonusId = 0
    } else if (result?.status === 'REJECTED') {
      this.rejection = { ...result, locationDetails }
    }
  }

  forgetRejection(): void {
    this.rejection = undefined
  }

  // Section of the slip.

  get open(): boolean {
    return this.slip.isSectionOpen(this.betType)
  }

  toggle(collapsed: boolean): void {
    this.slip.toggleSection(this.betType, collapsed)
  }
}
