import type { EventNode } from '@/core'
import { restingObserver } from '@/ui/binding/restingObserver'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import type { ThemedStyleProp } from '@/ui/theme/themedStyle'
import { clockText } from './matchClock'

interface LiveClockProps {
  event: EventNode
  format?: 'mm:ss' | 'mm'
  showIcon?: boolean
  textStyles?: ThemedStyleProp
}

/** The running clock of a match. */
export const LiveClock = restingObserver(function LiveClock({
  event,
  format,
  showIcon = true,
  textStyles,
}: LiveClockProps) {
  const time = (
    <ThemedText style={textStyles ? [styles.time, textStyles] : styles.time}>{clockText(event, format)}</ThemedText>
  )
  if (!showIcon) return time
  return (
    <ThemedView style={styles.line}>
      <ThemedEntypoIcon name="stopwatch" size={20} style={styles.icon} />
      {time}
    </ThemedView>
  )
})

const styles = createStyle({
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  icon: { color: '@genericScoreboardTeamText' },
  time: { fontSize: 20, lineHeight: 24, fontWeight: '700', color: '@genericScoreboardTeamText' },
})
