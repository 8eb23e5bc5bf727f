import { Image, StyleSheet } from 'react-native'
import type { LiveTable } from '@/core/wire/wireCasino'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'

const shownResults = 8

/** A live table's limits, players, dealer and latest results, over its own picture. */
export function PragmaticLiveOverlay({ data }: { data: LiveTable }) {
  const {
    tableImage,
    tableLimits: { minBet, maxBet } = {},
    totalSeatedPlayers,
    tableName,
    dealer,
    last20Results,
  } = data
  // The supplier gives its limits in dollars, whatever the account's currency.
  const limits = [minBet && `$${minBet.toFixed(1)}`, maxBet && `$${maxBet.toFixed(0)}`].filter(Boolean).join(' - ')
  return (
    <ThemedView style={styles.overlay}>
      {tableImage ? <Image source={{ uri: tableImage }} style={StyleSheet.absoluteFill} /> : null}
      <ThemedView style={[styles.corners, styles.wrapping]}>
        <Label text={limits} />
        <Label text={totalSeatedPlayers === undefined ? '' : `${totalSeatedPlayers} Players`} />
      </ThemedView>
      <ThemedView style={styles.results}>
        {last20Results?.slice(0, shownResults).map(({ result, color }, index) => (
          <ThemedText key={index} style={[styles.text, styles.result, { backgroundColor: color || '@dark3' }]}>
            {result}
          </ThemedText>
        ))}
      </ThemedView>
      <ThemedView style={styles.corners}>
        <Label text={tableName} />
        <Label text={dealer?.name} />
      </ThemedView>
    </ThemedView>
  )
}

const Label = ({ text }: { text: string | undefined }) =>
  text ? (
    <ThemedText numberOfLines={1} style={[styles.text, styles.label]}>
      {text}
    </ThemedText>
  ) : null

const styles = createStyle({
  overlay: { flex: 1, padding: 4, justifyContent: 'space-between' },
  corners: { flexDirection: 'row', justifyContent: 'space-between', gap: 2 },
  // The favourite button has the top right corner.
  wrapping: { flexWrap: 'wrap', marginRight: 30 },
  text: { fontSize: 8, lineHeight: 12, fontWeight: 'bold', color: '@white', borderRadius: 2, overflow: 'hidden' },
  label: { flexShrink: 1, paddingHorizontal: 3, backgroundColor: 'rgba(0, 0, 0, 0.75)' },
  results: {
    position: 'absolute',
    left: 2,
    right: 2,
    bottom: 20,
    flexDirection: 'row',
    justifyContent: 'center',
    gap: 1,
  },
  result: { flexShrink: 1, width: 15, textAlign: 'center' },
})
