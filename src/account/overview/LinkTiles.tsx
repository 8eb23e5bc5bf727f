/*
 * Lays out links as a grid of pressable tiles, each with an icon and a label that is translated
 * here. The caller supplies the links and the number of columns.
 */
import { Globals } from '@/base/Globals'
import type { RouteWithoutParams } from '@/base/routeTable'
import type { TranslationKey } from '@/brand/translations/TextKey'
import type { IconProps } from '@/ui/icons/iconStyle'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText } from '@/ui/theme/themed'
import { ThemedGrid } from '@/ui/theme/themedLate'

/**
 * A string target is passed to Globals.navigate without parameters, so the type admits only routes
 * that need none. Anything else has to be a function.
 */
export type LinkTile = readonly [
  label: TranslationKey,
  icon: IconProps['name'],
  target: RouteWithoutParams | (() => void),
]

export function LinkTiles({ tiles, columns }: { tiles: readonly LinkTile[]; columns: number }) {
  return (
    <ThemedGrid columns={columns} style={styles.grid}>
      {tiles.map(([label, icon, target]) => (
        <ThemedButton
          key={label}
          onPress={() => (typeof target === 'string' ? Globals.navigate(target) : target())}
          style={styles.tile}
        >
          <ThemedEntypoIcon name={icon} size={24} style={styles.icon} />
          <ThemedText numberOfLines={2} style={styles.label}>
            {Globals.translate(label)}
          </ThemedText>
        </ThemedButton>
      ))}
    </ThemedGrid>
  )
}

/**
 * The fixed height keeps the tiles level whether a label takes one line or two: 14 + 24 + 4 + 2 ×
 * 16 = 74, within 80.
 */
const styles = createStyle({
  grid: { padding: 4 },
  tile: {
    height: 80,
    margin: 4,
    paddingTop: 14,
    paddingHorizontal: 4,
    alignItems: 'center',
    gap: 4,
    borderRadius: 6,
    backgroundColor: '@dark1',
  },
  icon: { color: '@goldText' },
  label: { fontSize: 12, lineHeight: 16, fontWeight: '600', textAlign: 'center' },
})
