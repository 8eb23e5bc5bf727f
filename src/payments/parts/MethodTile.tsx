import { useWindowDimensions, type ImageSourcePropType, type ScrollViewProps } from 'react-native'
import { methodName } from '@/payments/methodFilters'
import { columnOf } from '@/platform/column'
import { Strip } from '@/ui/layout/Strip'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedImage, ThemedText } from '@/ui/theme/themed'
import { themed } from '@/ui/theme/themedComponent'
import type { ThemedStyleProp } from '@/ui/theme/themedStyle'

/** Holds the tiles. It scrolls sideways unless its content style lets them wrap. */
export const MethodRow = themed(
  (props: ScrollViewProps) => <Strip role="group" keyboardShouldPersistTaps="handled" {...props} />,
  ['contentContainerStyle'],
)

interface MethodTileProps {
  label: string
  logo: ImageSourcePropType | undefined
  selected: boolean
  onPress: () => void
  /** Takes no presses. */
  locked?: boolean
  style: ThemedStyleProp
  logoStyle?: ThemedStyleProp
  labelStyle?: ThemedStyleProp
}

const leastWidth = 80
const gap = 8
const formPadding = 16

/** The width at which whole tiles fill a form's line, and spread evenly over several: nine are 3 by 3, not 4, 4 and 1. */
export function useTileWidth(count: number): number {
  const line = columnOf(useWindowDimensions().width) - 2 * formPadding + gap
  const most = Math.floor(line / (leastWidth + gap))
  const columns = count > most ? Math.ceil(count / Math.ceil(count / most)) : most
  return Math.floor(line / columns) - gap
}

export function MethodTile({ label, logo, selected, onPress, locked, style, logoStyle, labelStyle }: MethodTileProps) {
  return (
    <ThemedButton
      accessibilityRole="radio"
      accessibilityLabel={methodName(label)}
      aria-checked={selected}
      disabled={locked}
      onPress={onPress}
      style={[styles.tile, style]}
    >
      {logo && <ThemedImage source={logo} resizeMode="contain" style={[styles.logo, logoStyle]} />}
      <ThemedText numberOfLines={2} style={[styles.label, !logo && styles.large, labelStyle]}>
        {methodName(label)}
      </ThemedText>
    </ThemedButton>
  )
}

const styles = createStyle({
  tile: { height: 80, gap: 6, alignItems: 'center', justifyContent: 'center', borderRadius: 6 },
  logo: { width: 64, height: 28 },
  label: {
    fontSize: 11,
    lineHeight: 14,
    fontWeight: '600',
    textAlign: 'center',
    color: '@paymentsWithdrawalMethodColor',
  },
  large: { fontSize: 14, lineHeight: 18, fontWeight: '700' },
})
