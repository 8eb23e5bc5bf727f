import { ClassicBet } from './ClassicBet'

/** The parlay of all selections, a fold of them, or a full cover. Its lines are counted, never enumerated. */
export class SystemBet extends ClassicBet {
  get numberBets(): number {
    return this.bet.numberOfBets
  }

  get isCombiBet(): boolean {
    return this.numberBets === 1
  }

  get displayName(): string {
    return this.isCombiBet ? this.bet.name : this.bet.name.replace('Parlay', 'Parlays')
  }
}
