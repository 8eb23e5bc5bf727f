import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'
import type { TokenReference } from '@/ui/theme/themedStyle'

/** The circle of a radio button. The row around it is the control. */
export const RadioMark = ({ checked, color }: { checked: boolean; color: TokenReference }) => (
  <ThemedView style={[styles.circle, { borderColor: color }]}>
    {checked && <ThemedView style={[styles.dot, { backgroundColor: color }]} />}
  </ThemedView>
)

const styles = createStyle({
  circle: { width: 20, height: 20, borderWidth: 2, borderRadius: 10, alignItems: 'center', justifyContent: 'center' },
  dot: { width: 10, height: 10, borderRadius: 5 },
})
