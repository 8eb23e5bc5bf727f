import { core, type Bet, type BonusOffer } from '@/core'

/**
 * A bet of the core's slip under the names of the classic one. It holds nothing itself: both slips show the same stakes,
 * and whichever is on, bets are worked out and placed in one way.
 */
export class ClassicBet {
  constructor(readonly bet: Bet) {}

  /** As results of a placement name it. */
  get id(): string {
    return this.bet.type
  }

  // Price

  /** Decimal. Of several lines, their prices added up. */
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

  /** A price or line has moved since it came on the slip or was accepted. */
  get oddsChanged(): boolean {
    return this.bet.hasChanged
  }

  get hasSPSelection(): boolean {
    return this.bet.selections.some(({ useSP }) => useSP)
  }

  // Stake

  /** Of one line, as entered. */
  get stake(): string {
    return this.bet.stake
  }

  setTotalStake(amount: number | string): void {
    this.bet.onStakeChange(Number(amount) ? String(amount) : '')
  }

  /** With the stake of a free bet, and both halves of each way. */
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

  /** Those that go with the bet and that no other bet has. */
  get freeBets(): readonly BonusOffer[] {
    return this.bet.bonuses
  }

  get selectedFreeBet(): BonusOffer | undefined {
    return this.bet.selectedBonus
  }

  /** 0 gives it back. */
  selectFreeBet(accountBonusId: number): void {
    this.bet.onBonusSelect(accountBonusId)
  }

  /** Empties everything that the customer has entered. */
  clear(): void {
    this.setTotalStake('')
    this.selectFreeBet(0)
  }
}
