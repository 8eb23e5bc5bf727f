import { core, type CompetitionNode } from '@/core'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText } from '@/ui/theme/themed'
import { openCompetition } from './openSport'

/** Links from a competition's events to its page. */
export function CompetitionLink({ competition }: { competition: CompetitionNode }) {
  const { id, name, sport } = competition
  return (
    <ThemedButton style={styles.link} onPress={() => openCompetition({ id, name, sport })}>
      <ThemedText numberOfLines={1} style={styles.text}>
        {`Show All ${core.sports.tree.getNodeName(id, name)}`}
      </ThemedText>
      <ThemedEntypoIcon name="chevron-right" size={18} style={styles.icon} />
    </ThemedButton>
  )
}

const styles = createStyle({
  link: { minHeight: 44, paddingHorizontal: 12, flexDirection: 'row', alignItems: 'center', gap: 6 },
  text: { flexShrink: 1, fontSize: 16, lineHeight: 20, fontWeight: '700', color: '@mainText' },
  icon: { color: '@goldText' },
})
