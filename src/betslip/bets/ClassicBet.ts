import { FreeBet } from '@/betslip/bonuses/FreeBet'
import { core, type Bet } from '@/core'

/**
 * Adapts a core bet to the classic slip's names. It has no state: both slips show the same stakes, and calculate and
 * place bets in the same way.
 */
export class ClassicBet {
  constructor(readonly bet: Bet) {}

  /** The id used in placement results. */
  get id(): string {
    return this.bet.type
  }

  // Price

  /** Decimal, summed over the lines. */
  get odds(): number {
    return this.bet.price
  }

  get formattedOdds(): string {
    return core.sports.oddsConverter.convertDecimalTo(this.odds)
  }

  /** 0 without an odds boost. */
  get boostedOdds(): number {
    return this.bet.bonusPercentage ? core.bets.boostedPrice(this.odds, this.bet.bonusPercentage) : 0
  }

  get formattedBoostedOdds(): string {
    return core.sports.oddsConverter.convertDecimalTo(this.boostedOdds)
  }

  /** A price or line has moved since it was added or accepted. */
  get oddsChanged(): boolean {
    return this.bet.hasChanged
  }

  get hasSPSelection(): boolean {
    return this.bet.isAtSP
  }

  // Stake

  /** Per line, as entered. */
  get stake(): string {
    return this.bet.stake
  }

  setTotalStake(amount: number | string): void {
    this.bet.onStakeChange(Number(amount) ? String(amount) : '')
  }

  /** Includes a free bet's stake and both halves of each way. */
  get totalStake(): number {
    return this.bet.totalStake
  }

  get totalReturns(): number {
    return this.bet.payout + this.bet.bonusAmount
  }

  // Each way

  get eachWay(): boolean {
    return this.bet.eachWay
  }

  set eachWay(on: boolean) {
    this.bet.eachWay = on && this.isEachWayAvailable
  }

  get isEachWayAvailable(): boolean {
    return this.bet.selections.every(({ market }) => market?.isEachWayAvail)
  }

  get eachWayTerms(): string {
    return 'Each Way'
  }

  // Bonuses

  /** Those that apply to this bet and that no other bet uses. */
  get freeBets(): readonly FreeBet[] {
    return this.bet.bonuses.map((offer) => new FreeBet(offer))
  }

  get selectedFreeBet(): FreeBet | undefined {
    return this.bet.selectedBonus && new FreeBet(this.bet.selectedBonus)
  }

  /** There is a bonus to attach or to take off. */
  get isFreeBet(): boolean {
    return this.freeBets.length > 0 || this.selectedFreeBet !== undefined
  }

  /** 0 deselects it. */
  selectFreeBet(accountBonusId: number): void {
    this.bet.onBonusSelect(accountBonusId)
  }

  /** Clears all customer input. */
  clear(): void {
    this.setTotalStake('')
    this.selectFreeBet(0)
  }
}
