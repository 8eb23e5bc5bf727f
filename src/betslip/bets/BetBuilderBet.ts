import { Globals } from '@/base/Globals'
import type { FreeBet } from '@/betslip/bonuses/FreeBet'
import { multipleNames } from '@/core/bets/betTypes'
import { ClassicBet } from './ClassicBet'

/** The same-game parlay built on an event's page. */
export class BetBuilderBet extends ClassicBet {
  get translatedName(): string {
    if (!Globals.Features('betslip.v2')) return 'Build a Bet'
    const fold = multipleNames[this.bet.selections.length] ?? 'bet_builder'
    return Globals.translate(`betslip.bet_name.${fold.toLowerCase()}`, fold)
  }

  /** Insurances are for parlays of several events. */
  override get freeBets(): readonly FreeBet[] {
    return Globals.Features('betslip.babBetFreebetShow')
      ? super.freeBets.filter(({ type }) => type !== 'Insurance')
      : []
  }
}
