import type { ReactNode } from 'react'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import type { ThemedStyleProp } from '@/ui/theme/themedStyle'

interface CardProps {
  title?: string
  /** Shown at the end of the title row. */
  end?: ReactNode
  style?: ThemedStyleProp
  children?: ReactNode
}

/** Cards have a margin of 8 to the window's edge and to each other. */
export function Card({ title, end, style, children }: CardProps) {
  return (
    <ThemedView style={[styles.card, style]}>
      {title !== undefined && (
        <ThemedView style={styles.heading}>
          <ThemedText accessibilityRole="header" numberOfLines={2} style={styles.title}>
            {title}
          </ThemedText>
          {end}
        </ThemedView>
      )}
      {children}
    </ThemedView>
  )
}

const styles = createStyle({
  card: { marginHorizontal: 8, marginBottom: 8, borderRadius: 6, overflow: 'hidden', backgroundColor: '@dark1' },
  heading: {
    minHeight: 32,
    paddingHorizontal: 12,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    backgroundColor: '@dark3',
  },
  title: { flex: 1, fontSize: 14, lineHeight: 18, fontWeight: '700', color: '@white' },
})
