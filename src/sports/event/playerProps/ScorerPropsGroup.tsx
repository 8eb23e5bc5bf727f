/*
 * Shows scorer markets as a table, with players as rows and scorer types as columns. The group's
 * markets are split into sides, each side's markets are ranked into players, and each player's
 * markets are reduced to one selection id per type, which the price button receives. The panel's
 * open state and each side's "show all" state are both kept in the page's PanelStates, under
 * different keys.
 */
import { computed, compareShallow } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useMemo } from 'react'
import { Globals } from '@/base/Globals'
import type { EventNode, MarketNode } from '@/core'
import type { MarketGroup } from '@/sports/event/markets/groupMarkets'
import { MarketViewWrapper } from '@/sports/event/markets/MarketViewWrapper'
import { ShowMore } from '@/sports/event/markets/ShowMore'
import { usePanel } from '@/sports/event/markets/usePanel'
import { SelectionView } from '@/sports/price/SelectionView'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import { PlayerCell } from './PlayerCell'
import { rowLimit, showTeamOnPlayer } from './playerPropsFeatures'
import { rankScorers, scorerTypes } from './scorers'
import { sidesOf } from './sidesOf'
import { useStableOrder } from './useStableOrder'

interface ScorerPropsGroupProps {
  group: MarketGroup
  event: EventNode
  /**
   * Chooses the panel's title and, through scorerTypes, the market types looked up for the
   * columns.
   */
  isHockey: boolean
}

/** First, last and anytime scorers: a table per team with a row per player. */
export const ScorerPropsGroup = observer(function ScorerPropsGroup({ group, event, isHockey }: ScorerPropsGroupProps) {
  const { groupKey, markets } = group
  return (
    <MarketViewWrapper
      panel={groupKey}
      marketName={Globals.translate(isHockey ? 'event.markets.scorers' : 'event.markets.touchdowncorers')}
      market={markets[0]}
      isOpenByDefault={false}
    >
      <Sides group={group} event={event} isHockey={isHockey} />
    </MarketViewWrapper>
  )
})

const Sides = observer(function Sides({ group: { groupKey, markets }, event, isHockey }: ScorerPropsGroupProps) {
  // Split again only when the list or event changes; keepGroups preserves the list's identity
  // while its markets stay the same.
  const sides = useMemo(() => sidesOf(markets, event), [markets, event])
  // If players carry their team's name, one untitled header serves the whole table. Otherwise each
  // side draws its own header with the team's name, so exactly one of the two places may render
  // it.
  return (
    <>
      {showTeamOnPlayer() && <HeaderRow title="" />}
      {sides.map((side) => (
        <ScorerTeamRows key={side.team} panel={`${groupKey} ${side.team}`} {...side} isHockey={isHockey} />
      ))}
    </>
  )
})

export function HeaderRow({ title }: { title: string }) {
  // Cells are matched to these titles by position alone, so this order and that of scorerTypes
  // must change together.
  const columns = [
    Globals.translate('event.markets.firstScorercorer'),
    Globals.translate('event.markets.lastScorercorer'),
    Globals.translate('event.markets.anytimeScorercorer'),
  ]
  return (
    <ThemedView style={styles.header}>
      <ThemedText numberOfLines={2} accessibilityRole="header" style={styles.team}>
        {title}
      </ThemedText>
      {columns.map((column) => (
        <ThemedText key={column} numberOfLines={1} style={styles.column}>
          {column}
        </ThemedText>
      ))}
    </ThemedView>
  )
}

interface ScorerTeamRowsProps {
  panel: string
  teamName: string
  markets: readonly MarketNode[]
  isHockey: boolean
}

const ScorerTeamRows = observer(function ScorerTeamRows({ panel, teamName, markets, isHockey }: ScorerTeamRowsProps) {
  // Here the stored value means "all players shown" and starts as false. The key includes the
  // side, so expanding one team leaves the other short.
  const [isShowAll, toggle] = usePanel(panel, false)
  const players = useStableOrder(markets, rankScorers)
  // The button appears only above the limit: with a limit of 5, five players show without it, and
  // a sixth brings it up.
  const limit = rowLimit()
  return (
    <ThemedView style={styles.block}>
      {!showTeamOnPlayer() && <HeaderRow title={teamName} />}
      {(isShowAll ? players : players.slice(0, limit)).map(({ key, playerName, markets: own }) => (
        <ScorerPlayerRow key={key} playerName={playerName} markets={own} teamName={teamName} isHockey={isHockey} />
      ))}
      {players.length > limit && <ShowMore isShowAll={isShowAll} onPress={toggle} />}
    </ThemedView>
  )
})

/**
 * Rows have no expandable state of their own, hence no panel key.
 */
interface ScorerPlayerRowProps extends Omit<ScorerTeamRowsProps, 'panel'> {
  playerName: string
}

const ScorerPlayerRow = observer(function ScorerPlayerRow({
  playerName,
  markets,
  teamName,
  isHockey,
}: ScorerPlayerRowProps) {
  // Availability is computed separately from the price, so that a price move re-renders the button and not the row.
  const offers = useMemo(
    () => computed(() => scorerTypes(isHockey).map((type) => offerOf(markets, type)), { equals: compareShallow }),
    [markets, isHockey],
  ).get()
  // A player without any offer takes no space. The component stays mounted and observing, so the
  // row returns when an offer does. This exit must stay below the hooks, which have to run in
  // every render.
  if (offers.every((id) => id === undefined)) return null
  // A missing offer still gets its empty cell. For ids [undefined, undefined, "a"], the only
  // button thus stays in the third column instead of sliding under the first title.
  return (
    <ThemedView style={styles.row}>
      <PlayerCell name={playerName} teamName={teamName} style={styles.player} />
      {offers.map((id, place) => (
        <ThemedView key={place} style={styles.price}>
          {id !== undefined && <SelectionView selectionId={id} index={1} selectionLength={1} playerProps />}
        </ThemedView>
      ))}
    </ThemedView>
  )
})

/**
 * Finds the id of the selection to offer for one scorer type, or undefined for an empty cell.
 * Returning the id rather than the selection lets the shallow comparison above treat an unchanged
 * offer as equal.
 */
function offerOf(markets: readonly MarketNode[], type: string): string | undefined {
  const market = markets.find((each) => each.type === type)
  // Covers both a type the player has no market for and a market that is not displayed; no second
  // market of the type is tried.
  if (!market?.displayed) return undefined
  // Only the side that backs the player to score is offered, whether the market calls it "Over" or
  // "Yes".
  return market.selections.find((each) => (each.type === 'Over' || each.type === 'Yes') && each.displayed)?.id
}

/**
 * Header and rows share the proportions 2 : 1 : 1 : 1, which keeps prices under their titles. A
 * change to one flex value needs the same change in its counterpart.
 */
const styles = createStyle({
  block: { paddingHorizontal: 8, paddingBottom: 4 },
  header: {
    minHeight: 36,
    paddingVertical: 4,
    flexDirection: 'row',
    alignItems: 'center',
    backgroundColor: '@playerPropsMarketViewTitleBackground',
  },
  team: { flex: 2, paddingHorizontal: 2, fontSize: 12, lineHeight: 16, fontWeight: '700', color: '@goldText' },
  column: {
    flex: 1,
    fontSize: 12,
    lineHeight: 16,
    fontWeight: '500',
    textAlign: 'center',
    color: '@playerPropsMarketViewTitleText',
  },
  row: { height: 38, marginBottom: 6, flexDirection: 'row', alignItems: 'center' },
  player: { flex: 2 },
  price: { flex: 1, marginLeft: 6 },
})
