import type { ImageSourcePropType, ScrollViewProps } from 'react-native'
import { Globals } from '@/base/Globals'
import { Strip } from '@/ui/layout/Strip'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedImage, ThemedText } from '@/ui/theme/themed'
import { themed } from '@/ui/theme/themedComponent'
import type { ThemedStyleProp } from '@/ui/theme/themedStyle'

/** The name that the method's logo shows, or its code. */
export const methodName = (code: string) => Globals.translate(`payments.method.${code.toLowerCase()}`, code)

/** Holds the tiles. It scrolls sideways unless its content style lets them wrap. */
export const MethodRow = themed(
  (props: ScrollViewProps) => <Strip accessibilityRole="radiogroup" keyboardShouldPersistTaps="handled" {...props} />,
  ['contentContainerStyle'],
)

export interface MethodTileProps {
  label: string
  logo: ImageSourcePropType | undefined
  selected: boolean
  onPress: () => void
  /** Takes no presses. */
  locked?: boolean
  style: ThemedStyleProp
  /** For the logo, or the label in its place. */
  contentStyle?: ThemedStyleProp
}

export function MethodTile({ label, logo, selected, onPress, locked, style, contentStyle }: MethodTileProps) {
  return (
    <ThemedButton
      accessibilityRole="radio"
      accessibilityLabel={methodName(label)}
      aria-checked={selected}
      disabled={locked}
      onPress={onPress}
      style={[styles.tile, style]}
    >
      {logo ? (
        <ThemedImage source={logo} resizeMode="contain" style={[styles.logo, contentStyle]} />
      ) : (
        <ThemedText numberOfLines={2} style={[styles.label, contentStyle]}>
          {methodName(label)}
        </ThemedText>
      )}
    </ThemedButton>
  )
}

const styles = createStyle({
  tile: { height: 80, alignItems: 'center', justifyContent: 'center', borderRadius: 6, overflow: 'hidden' },
  // Wider than the tile: a logo has an empty margin of its own.
  logo: { width: 88, height: 64 },
  label: { fontSize: 14, fontWeight: '700', textAlign: 'center', color: '@paymentsWithdrawalMethodColor' },
})
