import { Globals } from '@/base/Globals'
import type { MarketNode } from '@/core'
import { groupsBy } from '@/core/groupsBy'
import { MarketDisplayGroup } from '@/core/wire/marketDisplayGroups'

/** One panel's markets: lines of one kind, or all of one display group. */
export interface MarketGroup {
  groupKey: string
  markets: readonly MarketNode[]
}

const compare = <Value extends string | number>(a: Value, b: Value) => (a < b ? -1 : Number(a > b))

const byDisplayOrder = (a: MarketNode, b: MarketNode) =>
  compare(a.displayOrder, b.displayOrder) ||
  compare(Number(!a.subtype), Number(!b.subtype)) ||
  compare(a.subtype, b.subtype)

const groups = MarketDisplayGroup

/** Ordered as they happen on the field, not as the server opened them. */
const playByPlayGroupOrder = new Map<string, number>([
  [groups.PitchByPitch, 1],
  [groups.NextPlateAppearance, 2],
  [groups.HalfInning, 3],
  [groups.FreeThrows, 1],
  [groups.TeamNextPossession, 2],
  [groups.NextBasket, 3],
  [groups.TeamNextShotAttemptBasket, 4],
  [groups.PlayerNextShotAttemptBasket, 5],
  [groups.RaceToPoints, 6],
])

const playOrder = ({ groupKey }: MarketGroup) => playByPlayGroupOrder.get(groupKey) ?? Infinity

export const isPlayByPlay = (market: MarketNode): boolean => market.isPlayByPlay || market.group === 'Play-by-Play'

const GoalScorerMarketKeys = ['SOCCER:FT:FGSC_M_', 'SOCCER:FT:LGSC_M_', 'SOCCER:FT:AGSC_M_']

/** The panel that first, last and anytime scorers share where the brand shows them as one table. */
export const goalScorersKey = 'goalScorers'

const panelKey = ({ groupKey }: MarketNode) =>
  GoalScorerMarketKeys.includes(groupKey) && Globals.Features('events.markets.customGoalScorerMarket')
    ? goalScorersKey
    : groupKey

/** The panels of a tab from top to bottom. */
export function groupMarkets(markets: readonly MarketNode[]): MarketGroup[] {
  const panels = groupsBy(markets.toSorted(byDisplayOrder), panelKey).map(([groupKey, members]): MarketGroup => ({
    groupKey,
    markets: members,
  }))
  const first = panels[0]?.markets[0]
  return first && isPlayByPlay(first) ? panels.toSorted((a, b) => compare(playOrder(a), playOrder(b))) : panels
}

const isSameList = <T>(a: readonly T[], b: readonly T[]) =>
  a.length === b.length && a.every((entry, place) => entry === b[place])

/** Reuses the previous object for each group with unchanged markets, so that its panel does not re-render. */
export function keepGroups(before: readonly MarketGroup[], now: readonly MarketGroup[]): readonly MarketGroup[] {
  const known = new Map(before.map((group) => [group.groupKey, group]))
  const kept = now.map((group) => {
    const old = known.get(group.groupKey)
    return old && isSameList(old.markets, group.markets) ? old : group
  })
  return isSameList(before, kept) ? before : kept
}
