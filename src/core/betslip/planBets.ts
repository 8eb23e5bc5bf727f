import { areDistinct } from '@/core/bets/areDistinct'
import { betTypeCalculator, placementType } from '@/core/bets/betTypes'
import { conflict } from '@/core/bets/conflict'
import { teaserPoints } from '@/core/bets/teaser'
import { groupsBy } from '@/core/groupsBy'
import { feature } from '@/core/options'
import type { SelectionNode } from '@/core/sports/SelectionNode'
import type { BetPlan } from './Bet'
import { sameGameOf } from './sameGameTerms'
import { teaserTable } from './teaserTable'

const areIndependent = (legs: readonly SelectionNode[]): boolean =>
  !conflict(
    legs.map(({ id, event, market }) => ({
      // A leg without an event counts as its own event.
      eventId: event?.id ?? `selection ${id}`,
      ...(market?.relatedContigencyNum !== undefined && { relatedContigencyNum: market.relatedContigencyNum }),
    })),
  )

/** All that a teaser asks: it may hold the spread and the total of one game. */
const haveOwnMarkets = (legs: readonly SelectionNode[]): boolean => areDistinct(legs.map(({ market }) => market?.id))

/** Depends only on the terms: a price that comes and goes must not drop the bet and its inputs. */
const isSameGame = (legs: readonly SelectionNode[]): boolean => sameGameOf(legs, () => 2).valid

function systemBetsOf(selections: readonly SelectionNode[]): BetPlan[] {
  const covers = feature('betslip.fullCoverBets') === true
  return betTypeCalculator
    .getValidSystemBets(selections.length)
    .filter(({ numberOfBets, fullCover }) => numberOfBets > 1 && (covers || !fullCover))
    .map((lines) => ({ betType: 'SYSTEM', type: placementType(lines), selections, lines }))
}

/** Every bet that these legs allow. Lines of system bets are counted, never enumerated. */
export function planBets(legs: readonly SelectionNode[], teaserLegs: readonly SelectionNode[]) {
  const independent = areIndependent(legs)
  const games = groupsBy(legs, ({ event }) => event?.id)
  const multiple = (betType: BetPlan['betType'], selections: readonly SelectionNode[]): BetPlan => ({
    betType,
    type: 'MULTIPLE',
    selections,
  })
  return {
    singles: legs.map((leg): BetPlan => ({ betType: 'SINGLE', type: 'SINGLE', selections: [leg] })),
    parlay: legs.length > 1 && independent ? [multiple('PARLAY', legs)] : [],
    sameGameParlayPlus: games.length > 1 && isSameGame(legs) ? [multiple('SGP_PLUS', legs)] : [],
    sameGameParlays: games.filter(([, own]) => isSameGame(own)).map(([, own]) => multiple('SGP', own)),
    teasers: groupsBy(teaserLegs, ({ event }) => event?.sport ?? '')
      .filter(([sport, own]) => teaserPoints(teaserTable.get(), sport, own.length).length && haveOwnMarkets(own))
      .map(([, own]) => multiple('TEASER', own)),
    systemBets: independent ? systemBetsOf(legs) : [],
  }
}
