/*
 * Sorts the core's bets into the groups that the classic slip shows: singles, parlay, systems,
 * teasers and the builder's bet. Each getter wraps core bets in fresh adapters, and the totals and
 * flags are derived from these or from the core. Nothing is stored here, so a change to a stake
 * goes through an adapter to the core and comes back by recomputation.
 */
import { makeAutoObservable } from 'mobx'
import { betBuilderStore } from '@/betslip/betBuilderStore'
import { teaserStore } from '@/betslip/teaserStore'
import { core, type Bet } from '@/core'
import { formatAmount } from '@/core/money'
import { BetBuilderBet } from './BetBuilderBet'
import { SingleBetSummaryImpl } from './SingleBetSummaryImpl'
import { SystemBet } from './SystemBet'
import { TeaserBet } from './TeaserBet'

/** The core's bets, as the classic slip shows them. Loaded with that slip. */
class ClassicBets {
  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  get singleBets(): readonly SingleBetSummaryImpl[] {
    return core.betslip.betslip.singles.map((bet) => new SingleBetSummaryImpl(bet))
  }

  get systemBets(): readonly SystemBet[] {
    const { parlay, systemBets } = core.betslip.betslip
    // The parlay, if there is one, comes before the systems.
    return [...(parlay ? [parlay] : []), ...systemBets].map((bet) => new SystemBet(bet))
  }

  /** The parlay of all selections. */
  get combiBets(): readonly SystemBet[] {
    // Decided by the number of lines: with three selections, the treble has one line and belongs
    // here, while the doubles have three and go to `filteredSystemBets`.
    return this.systemBets.filter(({ isCombiBet }) => isCombiBet)
  }

  get filteredSystemBets(): readonly SystemBet[] {
    return this.systemBets.filter(({ isCombiBet }) => !isCombiBet)
  }

  get hasCombiBets(): boolean {
    return this.combiBets.length > 0
  }

  get hasSystemBets(): boolean {
    return this.filteredSystemBets.length > 0
  }

  /** One per sport with teasers, even while its selections don't form a bet yet. */
  get teaserBets(): readonly TeaserBet[] {
    // Grouped from the singles rather than from the core's teasers, so a sport with too few
    // selections still gets its entry. Sports keep the order in which their first teasable
    // selection appears.
    const sports = new Map<string, SingleBetSummaryImpl[]>()
    for (const single of this.singleBets) {
      const sport = single.event?.sport ?? ''
      if (single.sportingSelection.teaser && teaserStore.isTeaserSport(sport))
        sports.set(sport, [...(sports.get(sport) ?? []), single])
    }
    // A teaser is matched by the sport of its first leg; a sport without a match gets an undefined
    // bet.
    const { teasers } = core.betslip.betslip
    return [...sports].map(
      ([sport, singles]) =>
        new TeaserBet(
          sport,
          singles,
          teasers.find((bet) => bet.selections[0]?.event?.sport === sport),
        ),
    )
  }

  /** The one that is being built on an event's page. Undefined while its legs form no bet. */
  get builderBet(): BetBuilderBet | undefined {
    const { building, event } = betBuilderStore
    // Compares the event object itself, so a same-game parlay from another event is not taken for
    // the one being built.
    const isOfEvent = ({ selections }: Bet) => selections[0]?.event === event
    const bet = building ? core.betslip.betslip.sameGameParlays.find(isOfEvent) : undefined
    return bet && new BetBuilderBet(bet)
  }

  get totalStake(): string {
    return formatAmount(core.betslip.totalStake)
  }

  get estimatedReturns(): string {
    return formatAmount(core.betslip.totalBonusPayout)
  }

  get oddsChanged(): boolean {
    // Looks only at the singles; the prices of parlays and teasers are not asked.
    return this.singleBets.some(({ oddsChanged }) => oddsChanged)
  }

  get hasSuspendedBet(): boolean {
    return this.singleBets.some(({ isSuspended }) => isSuspended)
  }

  get containsFreebet(): boolean {
    // Insurances and odds boosts don't count, and neither teasers nor the builder's bet are
    // searched.
    return [...this.singleBets, ...this.systemBets].some(({ selectedFreeBet }) => selectedFreeBet?.type === 'Freebet')
  }
}

export const classicBets = new ClassicBets()
