import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { Globals } from '@/base/Globals'
import { casinoStore } from '@/casino/casinoStore'
import { formatMoney } from '@/core/money'
import type { CasinoGameInfo } from '@/core/wire/wireCasino'
import { nameSize } from '@/sports/row/nameSize'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import { Variables } from '@/ui/theme/Variables'
import type { CasinoGameTilePM } from './CasinoGameTilePM'

/** An observer of its own, so that a new jackpot feed redraws no picture. */
export const JackpotBanner = observer(function JackpotBanner({ game }: { game: CasinoGameInfo }) {
  const jackpotValue = Globals.Features('casino.jackpot.enabled') ? casinoStore.jackpotOf(game) : undefined
  if (jackpotValue === undefined) return null
  return <Jackpot value={Number.isNaN(Number(jackpotValue)) ? jackpotValue : formatMoney(jackpotValue)} />
})

/** As a share of the font size, with some margin. */
const digitWidth = 0.7

function Jackpot({ value }: { value: string }) {
  const { jackpot, jackpotText } = Variables.CasinoGame
  const [width, setWidth] = useState(110)
  // Shrinks with its tile, because a cut amount reads as another one.
  const fontSize = Math.min(jackpotText.fontSize, width / (digitWidth * value.length))
  return (
    <ThemedView
      style={[jackpot, styles.jackpot]}
      onLayout={({ nativeEvent: { layout } }) => layout.width > 0 && setWidth(layout.width)}
    >
      <ThemedText style={[jackpotText, { fontSize }]}>{value}</ThemedText>
    </ThemedView>
  )
}

/** Leaves out a tag that repeats its list's heading. */
export function CasinoGameTags({ tags, heading = '' }: Pick<CasinoGameInfo, 'tags'> & { heading?: string }) {
  const filteredTags = tags?.filter(({ type, name }) => type === 'TAG' && name?.toLowerCase() !== heading.toLowerCase())
  if (!filteredTags?.length) return null
  return (
    <ThemedView style={styles.tags}>
      {filteredTags.map(({ name, colour }, place) => (
        <ThemedText key={place} style={[styles.tag, { backgroundColor: colour?.toLowerCase() ?? '@dark3' }]}>
          {name}
        </ThemedText>
      ))}
    </ThemedView>
  )
}

export const captionHeight = (): number => (Globals.Features('casino.horizontalView.gameTitle') ? 36 : 0)

/** The game's name and, if that fits one line, its theme under its picture. A `width` shrinks a name too long for it. */
export function TileCaption({ pm, width = Infinity }: { pm: CasinoGameTilePM; width?: number }) {
  const height = captionHeight()
  // The caption names the tile, so without one the picture must.
  if (!height) return <ThemedView role="img" aria-label={pm.game.name} />
  return (
    <ThemedView style={[styles.caption, { minHeight: height }]}>
      <ThemedText
        numberOfLines={2}
        style={[styles.name, { color: Variables.CasinoGame.title, fontSize: nameSize(pm.game.name, width) }]}
      >
        {pm.game.name}
      </ThemedText>
      <ThemedView style={styles.rest}>
        <ThemedText style={styles.theme}>{pm.themeTag?.name}</ThemedText>
      </ThemedView>
    </ThemedView>
  )
}

/** Keeps the focus ring, which browsers draw within the control, off the game's name. */
export const ringSpace = { side: 5, below: 4 }

export const tileStyles = createStyle({
  control: {
    marginHorizontal: -ringSpace.side,
    marginBottom: -ringSpace.below,
    paddingHorizontal: ringSpace.side,
    paddingBottom: ringSpace.below,
  },
  imageBox: { borderRadius: 8, overflow: 'hidden', backgroundColor: '@casinoGameImageBackground' },
})

const styles = createStyle({
  jackpot: { alignItems: 'center', justifyContent: 'center' },
  tags: { position: 'absolute', top: 5, left: 5, gap: 3 },
  tag: {
    minWidth: 40,
    paddingHorizontal: 5,
    borderRadius: 5,
    overflow: 'hidden',
    fontSize: 12,
    lineHeight: 20,
    fontWeight: 'bold',
    textAlign: 'center',
    textTransform: 'uppercase',
  },
  caption: { paddingTop: 4 },
  name: { lineHeight: 16, fontWeight: '600' },
  rest: { flexGrow: 1, flexBasis: 0, overflow: 'hidden' },
  theme: { fontSize: 10, lineHeight: 14, color: '@casinoDetailText' },
})
