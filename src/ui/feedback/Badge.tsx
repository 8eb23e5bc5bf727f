/*
 * Draws a small label whose shape follows from the type of its value, not from its content: 7 gets
 * the circle, while "7" gets the wide shape for words. The caller's style comes last and can
 * override either.
 */
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import type { ThemedStyleProp, TokenReference } from '@/ui/theme/themedStyle'

interface BadgeProps {
  value: string | number
  color?: TokenReference
  style?: ThemedStyleProp
}

/** A short word on gold ("SGP"), or a number in a circle. */
export function Badge({ value, color = '@black', style }: BadgeProps) {
  const round = typeof value === 'number'
  return (
    <ThemedView style={[styles.badge, round ? styles.count : styles.word, style]}>
      <ThemedText style={[round ? styles.number : styles.text, { color }]}>{value}</ThemedText>
    </ThemedView>
  )
}

/**
 * A radius of 10 is half the height of 20, so a short number sits in a circle; a longer one widens
 * it to a pill.
 */
const styles = createStyle({
  badge: { alignItems: 'center', justifyContent: 'center', backgroundColor: '@bc1' },
  word: { minWidth: 38, height: 17, paddingHorizontal: 8, borderRadius: 2 },
  text: { fontSize: 11, lineHeight: 15, fontWeight: '800', letterSpacing: 0.5 },
  count: { minWidth: 20, height: 20, paddingHorizontal: 3, borderRadius: 10 },
  number: { fontSize: 12, lineHeight: 16, fontWeight: '700' },
})
