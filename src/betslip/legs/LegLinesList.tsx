/*
 * Draws each leg as a row with a small circle beside whatever `renderItem` returns. A single
 * vertical line joins the circles, and it is left out when there are fewer than two legs.
 */
import type { ReactNode } from 'react'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'
import type { ThemedStyleProp } from '@/ui/theme/themedStyle'

interface LegLinesListProps {
  data: readonly string[]
  renderItem: (leg: string) => ReactNode
  containerStyle?: ThemedStyleProp
  itemCircleStyle?: ThemedStyleProp
}

/** One bet's legs, stacked along a dotted line. */
export function LegLinesList({ data, renderItem, containerStyle, itemCircleStyle }: LegLinesListProps) {
  // Rows are keyed by position, so two legs with the same text don't clash.
  return (
    <ThemedView style={containerStyle}>
      {data.length > 1 && <ThemedView style={styles.line} />}
      {data.map((leg, place) => (
        <ThemedView key={place} style={styles.item}>
          <ThemedView style={[styles.circle, itemCircleStyle]} />
          <ThemedView style={styles.leg}>{renderItem(leg)}</ThemedView>
        </ThemedView>
      ))}
    </ThemedView>
  )
}

/**
 * The line is 1 wide at 3.5, so its centre is at 4, the middle of an 8-wide circle. Row padding of
 * 3 and a margin of 4 put the first circle from 7 to 15, so a line that starts at 10 begins inside
 * it.
 */
const styles = createStyle({
  item: { paddingVertical: 3, flexDirection: 'row', gap: 8 },
  line: { position: 'absolute', top: 10, bottom: 12, left: 3.5, width: 1, backgroundColor: '@bc1' },
  circle: { width: 8, height: 8, marginTop: 4, borderWidth: 1, borderColor: '@bc1', borderRadius: 4 },
  leg: { flex: 1 },
})
