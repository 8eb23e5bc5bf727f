/*
 * Draws a game as a row with its picture first, then the name above the play buttons.
 * `doubleRowLayout` selects a compact form with a fixed width, no frame and the provider under the
 * name. The model supplies the real button's text, decides whether there is a demo and starts the
 * game. The row itself can't be pressed, only its buttons.
 */
import { Globals } from '@/base/Globals'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedText, ThemedView } from '@/ui/theme/themed'
import { Variables } from '@/ui/theme/Variables'
import { GamePicture } from './CasinoGameImage'
import type { CasinoGameTilePM } from './CasinoGameTilePM'

/**
 * The width belongs to the compact form alone; the height holds for both.
 */
export const listTileSize = { height: 105, doubleRowWidth: 280 }

export function CasinoGameListTile({ pm }: { pm: CasinoGameTilePM }) {
  const { name, provider } = pm.game
  // Both forms fit the height of 105. The full one needs two name lines of 20, a button of 44 and
  // 8 of padding, which makes 92; the compact one has 20 for the name and 16 for the provider,
  // which makes 88.
  const { doubleRowLayout } = pm.props
  const color = Variables.CasinoGame.title
  return (
    <ThemedView style={[styles.tile, doubleRowLayout && styles.compact]}>
      <ThemedView style={[styles.imageBox, !doubleRowLayout && styles.framed]}>
        <GamePicture url={pm.imageUrl} />
      </ThemedView>
      <ThemedView style={styles.details}>
        <ThemedView>
          <ThemedText numberOfLines={doubleRowLayout ? 1 : 2} style={[styles.name, { color }]}>
            {name}
          </ThemedText>
          {doubleRowLayout && (
            <ThemedText numberOfLines={1} style={styles.provider}>
              {provider}
            </ThemedText>
          )}
        </ThemedView>
        <ThemedView style={styles.buttons}>
          {pm.hasDemo && (
            <PlayButton label={Globals.translate('casino.play_for_fun')} name={name} onPress={pm.onPlayDemoClick} />
          )}
          <PlayButton isReal label={pm.playTranslation} name={name} onPress={pm.onPlayRealClick} />
        </ThemedView>
      </ThemedView>
    </ThemedView>
  )
}

interface PlayButtonProps {
  label: string
  /**
   * Used for the accessibility label only. Buttons of different tiles share the same text, and the
   * name tells them apart.
   */
  name: string
  /**
   * Changes the colours only; what gets started depends on `onPress`.
   */
  isReal?: boolean
  onPress: () => void
}

const PlayButton = ({ label, name, isReal, onPress }: PlayButtonProps) => (
  <ThemedButton
    accessibilityLabel={`${label}, ${name}`}
    style={[styles.button, isReal && styles.real]}
    onPress={onPress}
  >
    <ThemedText style={[styles.label, isReal && styles.realLabel]}>{label}</ThemedText>
  </ThemedButton>
)

/**
 * Two buttons share the row equally, while a single one stops at 130. A compact tile leaves 280 -
 * 104 - 10 - 16 = 150 for the details, so its one button reaches that limit.
 */
const styles = createStyle({
  tile: { height: listTileSize.height, flexDirection: 'row', gap: 10 },
  compact: { width: listTileSize.doubleRowWidth, paddingRight: 16 },
  imageBox: { width: 104, borderRadius: 8, overflow: 'hidden', backgroundColor: '@casinoGameImageBackground' },
  framed: { borderWidth: 2, borderColor: '@bc1', boxShadow: '0 1px 3px rgba(0, 0, 0, 0.3)' },
  details: { flex: 1, paddingVertical: 4, justifyContent: 'space-between' },
  name: { fontSize: 16, lineHeight: 20, fontWeight: '600' },
  provider: { fontSize: 12, lineHeight: 16, color: '@casinoDetailText' },
  buttons: { flexDirection: 'row', gap: 6 },
  button: {
    flex: 1,
    maxWidth: 130,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 6,
    backgroundColor: '@casinoListWidgetButtonBackgroundColor',
  },
  real: { backgroundColor: '@bc1' },
  label: { fontSize: 12, lineHeight: 16, fontWeight: '700', textAlign: 'center', color: '@mainText' },
  realLabel: { color: '@black' },
})
