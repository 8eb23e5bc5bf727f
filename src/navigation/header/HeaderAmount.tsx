import { useIsNarrow } from '@/ui/layout/useIsNarrow'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText } from '@/ui/theme/themed'

const longestUsual = '$999,999.99'.length

/** An amount is never cut. On the smallest phones, millions are written smaller. */
export function HeaderAmount({ children }: { children: string }) {
  const isSmall = useIsNarrow() && children.length > longestUsual
  return (
    <ThemedText numberOfLines={1} style={[styles.amount, isSmall && styles.small]}>
      {children}
    </ThemedText>
  )
}

const styles = createStyle({
  amount: { fontSize: 14, lineHeight: 18, fontWeight: '700', color: '@headerViewBalanceText' },
  small: { fontSize: 11 },
})
