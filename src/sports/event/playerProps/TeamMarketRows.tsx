import { observer } from 'mobx-react-lite'
import type { MarketNode } from '@/core'
import { ShowMore } from '@/sports/event/markets/ShowMore'
import { usePanel } from '@/sports/event/markets/usePanel'
import { SelectionView } from '@/sports/price/SelectionView'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import { PlayerCell } from './PlayerCell'
import { rowLimit, showTeamOnPlayer } from './playerPropsFeatures'
import { sortMarketsByLineAndOdds } from './sortMarketsByLineAndOdds'
import { useStableOrder } from './useStableOrder'

interface TeamMarketRowsProps {
  panel: string
  teamName: string
  markets: readonly MarketNode[]
}

/** One market per player of a team, highest lines first. */
export const TeamMarketRows = observer(function TeamMarketRows({ panel, teamName, markets }: TeamMarketRowsProps) {
  const [isShowAll, toggle] = usePanel(panel, false)
  const sorted = useStableOrder(markets, sortMarketsByLineAndOdds)
  const limit = rowLimit()
  return (
    <ThemedView style={styles.block}>
      {!showTeamOnPlayer() && (
        <ThemedText accessibilityRole="header" numberOfLines={1} style={styles.team}>
          {teamName}
        </ThemedText>
      )}
      {(isShowAll ? sorted : sorted.slice(0, limit)).map((market) => (
        <PlayerPropRow key={market.id} market={market} teamName={teamName} />
      ))}
      {markets.length > limit && <ShowMore isShowAll={isShowAll} onPress={toggle} />}
    </ThemedView>
  )
})

const PlayerPropRow = observer(function PlayerPropRow({ market, teamName }: { market: MarketNode; teamName: string }) {
  const { displayed, selections, playerName } = market
  if (!displayed || !selections.length) return null
  return (
    <ThemedView style={styles.row}>
      <PlayerCell name={playerName ?? ''} teamName={teamName} style={styles.player} />
      {selections.map(({ id }, index) => (
        <ThemedView key={id} style={styles.price}>
          <SelectionView
            selectionId={id}
            index={index}
            selectionLength={selections.length}
            showName
            playerProps
            labelWithPriceInNewRow
          />
        </ThemedView>
      ))}
    </ThemedView>
  )
})

const styles = createStyle({
  block: { paddingHorizontal: 8, paddingBottom: 4 },
  team: {
    paddingVertical: 7,
    fontSize: 12,
    lineHeight: 16,
    fontWeight: '700',
    textAlign: 'center',
    color: '@goldText',
  },
  row: { height: 38, marginBottom: 6, flexDirection: 'row', alignItems: 'center' },
  player: { flex: 1 },
  price: { width: '32%', marginLeft: 6 },
})
