/*
 * Draws the name cell of a player's row; the caller's style comes last, so the table decides the
 * cell's width.
 */
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import type { ThemedStyleProp } from '@/ui/theme/themedStyle'
import { showTeamOnPlayer } from './playerPropsFeatures'

/** The player whom the row's prices are for. */
export function PlayerCell({ name, teamName, style }: { name: string; teamName: string; style: ThemedStyleProp }) {
  // The team takes the place of a second name line. Both layouts are about equally high, 16 + 14 =
  // 30 with the team and 2 × 16 = 32 without, and fit the scorer table's rows of 38.
  const hasTeam = showTeamOnPlayer()
  return (
    <ThemedView style={[styles.player, style]}>
      <ThemedText numberOfLines={hasTeam ? 1 : 2} style={styles.name}>
        {name}
      </ThemedText>
      {hasTeam && (
        <ThemedText numberOfLines={1} style={styles.team}>
          {teamName}
        </ThemedText>
      )}
    </ThemedView>
  )
}

const styles = createStyle({
  player: { paddingHorizontal: 2 },
  name: { fontSize: 12, lineHeight: 16, fontWeight: '700', color: '@white' },
  team: { fontSize: 10, lineHeight: 14, color: '@light2' },
})
