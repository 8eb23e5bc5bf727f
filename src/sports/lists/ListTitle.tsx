/*
 * Draws a list's title as one line of header text, with the size taken from the caller or, failing
 * that, from the theme variables.
 */
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText } from '@/ui/theme/themed'
import { Variables } from '@/ui/theme/Variables'

/** The title of an event list. */
export function ListTitle({ text, isHighlighted, size }: { text: string; isHighlighted?: boolean; size?: number }) {
  // The line height follows the size: 20 gives 26.
  const fontSize = size ?? Variables.SportsWidget.title.fontSize
  return (
    <ThemedText
      accessibilityRole="header"
      numberOfLines={1}
      style={[styles.title, { fontSize, lineHeight: fontSize + 6 }, isHighlighted && styles.highlighted]}
    >
      {text}
    </ThemedText>
  )
}

/**
 * `highlighted` comes after `title` in the style array, so its colour wins.
 */
const styles = createStyle({
  title: { marginHorizontal: 12, marginTop: 12, fontWeight: '700', color: '@sportWidgetText' },
  highlighted: { color: '@highlighted' },
})
