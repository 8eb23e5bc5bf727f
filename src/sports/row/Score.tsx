import { observer } from 'mobx-react-lite'
import type { EventNode } from '@/core'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'

interface ScoreProps {
  event: EventNode
  team?: 'A' | 'B'
  showKeys?: boolean
  mainOnly?: boolean
}

/** The score of one side while the event is in play. */
export const Score = observer(function Score({ event, team = 'A', showKeys = false, mainOnly = false }: ScoreProps) {
  if (!event.isInplay || !event.simpleMatchState) return null
  const { mainScore, fields = [] } = event.scores ?? {}
  const values = mainScore?.[team]
  if (!Array.isArray(values)) return <ThemedText style={styles.score}>{String(values || 0)}</ThemedText>
  if (mainOnly) return <ThemedText style={[styles.score, styles.main]}>{String(values[0] || 0)}</ThemedText>
  const shown = event.isVerticalDisplayed ? values : values.slice(0, 1)
  return (
    <ThemedView>
      <Entries texts={shown.map((value) => String(value || 0))} />
      {showKeys && fields.length > 1 && <Entries texts={fields.map((field) => field.charAt(0).toUpperCase())} />}
    </ThemedView>
  )
})

function Entries({ texts }: { texts: string[] }) {
  return (
    <ThemedView style={styles.entries}>
      {texts.map((text, place) => (
        <ThemedText key={place} style={styles.score}>
          {text}
        </ThemedText>
      ))}
    </ThemedView>
  )
}

const styles = createStyle({
  entries: { flexDirection: 'row', gap: 6 },
  // So that the name does not re-wrap when the score reaches two digits.
  main: { minWidth: 21 },
  score: { minWidth: 12, fontSize: 16, lineHeight: 20, fontWeight: '700', textAlign: 'right', color: '@white' },
})
