/*
 * Lays out links as cells with one or two lines of text and a chevron. A feature switch chooses
 * between separate padded tiles and a joined grid with borders, and the filler cell follows the
 * same choice. The caller supplies finished texts and press handlers, so nothing here knows where
 * a link leads.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { Blank } from '@/ui/controls/Blank'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import { ThemedGrid } from '@/ui/theme/themedLate'

interface LinkCell {
  /**
   * Must be unique within the grid and differ from "filler", which the padding cell uses.
   */
  key: string
  top: string
  /**
   * An empty string leaves the second line out, and also its part of the accessibility label, so
   * no stray comma is read.
   */
  bottom: string
  onPress: () => void
}

/** Links in two columns. An odd count is padded with an empty cell. */
export const LinkGrid = observer(function LinkGrid({ cells, height }: { cells: readonly LinkCell[]; height: number }) {
  const isPadded = Boolean(Globals.Features('competition.paddedContainer'))
  // The caller's height applies only to the joined look; padded tiles have a fixed height of 50.
  const look = isPadded ? styles.padded : [styles.cell, { height }]
  // Five cells leave a remainder of 1 and get a sixth, empty one, so background and borders fill
  // the last row. Four cells get none.
  return (
    <ThemedGrid columns={2} style={styles.grid}>
      {cells.map(({ key, top, bottom, onPress }) => (
        <ThemedButton
          key={key}
          accessibilityLabel={[top, bottom].filter(Boolean).join(', ')}
          style={look}
          onPress={onPress}
        >
          <ThemedView style={styles.texts}>
            <ThemedText numberOfLines={1} style={styles.top}>
              {top}
            </ThemedText>
            <Blank />
            {bottom !== '' && (
              <ThemedText numberOfLines={1} style={styles.bottom}>
                {bottom}
              </ThemedText>
            )}
          </ThemedView>
          <ThemedEntypoIcon name="chevron-right" size={16} style={styles.chevron} />
        </ThemedButton>
      ))}
      {cells.length % 2 > 0 && <ThemedView key="filler" style={look} />}
    </ThemedGrid>
  )
})

/**
 * In the joined look minHeight wins over a smaller height from the caller: 42 still gives 44.
 */
const styles = createStyle({
  grid: { marginHorizontal: 8, borderRadius: 6, overflow: 'hidden' },
  cell: {
    minHeight: 44,
    paddingHorizontal: 10,
    flexDirection: 'row',
    alignItems: 'center',
    borderRightWidth: 1,
    borderBottomWidth: 1,
    borderColor: '@competitionLinksGridBorderColor',
    backgroundColor: '@competitionLinksGridBackground',
  },
  padded: {
    height: 50,
    margin: 6,
    paddingHorizontal: 10,
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: 4,
    backgroundColor: '@dark1',
  },
  texts: { flex: 1 },
  top: { fontSize: 14, lineHeight: 18, fontWeight: '700', color: '@white' },
  bottom: { fontSize: 12, lineHeight: 16, color: '@light2' },
  chevron: { color: '@light2' },
})
