/*
 * Draws the footer button of a shortened list; the caller owns the state, passes it as isShowAll
 * and changes it in onPress.
 */
import { Globals } from '@/base/Globals'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedText } from '@/ui/theme/themed'

/** Toggles a shortened list between its first items and all. */
export function ShowMore({ isShowAll, onPress }: { isShowAll: boolean; onPress: () => void }) {
  // The label names what a press will do, not the present state: a full list offers "show less".
  return (
    <ThemedButton hitSlop={reach} style={styles.footer} onPress={onPress}>
      <ThemedText style={styles.text}>
        {Globals.translate(isShowAll ? 'widgets.footer.show_less' : 'widgets.footer.show_more')}
      </ThemedText>
    </ThemedButton>
  )
}

/**
 * Brings the 36 high footer to a touch height of 44.
 */
const reach = { top: 4, bottom: 4 }

const styles = createStyle({
  footer: {
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '@playerPropsMarketViewFooterBackground',
  },
  text: { fontSize: 14, lineHeight: 18, fontWeight: '600', color: '@playerPropsMarketViewFooterText' },
})
