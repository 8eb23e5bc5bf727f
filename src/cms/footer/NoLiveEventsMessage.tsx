/*
 * Draws a faded picture with the caller's text centred beneath it, and keeps no state.
 */
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedImage, ThemedText, ThemedView } from '@/ui/theme/themed'

/** The empty state of a social feed. */
export function NoLiveEventsMessage({ text }: { text: string }) {
  return (
    <ThemedView style={styles.column}>
      <ThemedImage source="@empty_bets_page_image" style={styles.image} />
      <ThemedText style={styles.text}>{text}</ThemedText>
    </ThemedView>
  )
}

/**
 * The picture has a fixed width and height, so the text below does not jump when it loads.
 */
const styles = createStyle({
  column: { marginTop: 30, paddingHorizontal: 24, alignItems: 'center' },
  image: { width: 150.9, height: 158.9, opacity: 0.5 },
  text: { fontSize: 16, lineHeight: 22, fontWeight: '600', textAlign: 'center' },
})
