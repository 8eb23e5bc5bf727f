/*
 * Draws one outright as a pressable row with its date, its name on a single line and a chevron. A
 * press opens OUTRIGHT_VIEW with the event object itself as well as its id and sport.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import type { EventNode } from '@/core'
import { getDate } from '@/ui/format/displayTime'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'

/** Links to an outright's markets. `index` is its position in the list. */
export const OutrightRow = observer(function OutrightRow({ outright, index }: { outright: EventNode; index: number }) {
  const { id, name, sport, eventTime } = outright
  // The first row has no top border: at index 0 the condition is false and adds no style. With
  // three rows, those at index 1 and 2 get the line, next to the bottom border that each row has.
  return (
    <ThemedButton
      style={[styles.row, index > 0 && styles.line]}
      onPress={() => Globals.navigate('OUTRIGHT_VIEW', { outright, eventId: id, sport })}
    >
      <ThemedView style={styles.texts}>
        <ThemedText style={styles.date}>{getDate(eventTime)}</ThemedText>
        <ThemedText numberOfLines={1} style={styles.name}>
          {name}
        </ThemedText>
      </ThemedView>
      <ThemedEntypoIcon name="chevron-right" size={16} style={styles.chevron} />
    </ThemedButton>
  )
})

const styles = createStyle({
  row: {
    minHeight: 56,
    paddingHorizontal: 12,
    flexDirection: 'row',
    alignItems: 'center',
    borderBottomWidth: 1,
    borderBottomColor: '@outrightItemBorderBottom',
    backgroundColor: '@outrightItemBackgroundColor',
  },
  line: { borderTopWidth: 1, borderTopColor: '@outrightItemBorderTop' },
  texts: { flex: 1 },
  date: { fontSize: 12, lineHeight: 16, color: '@outrightItemDate' },
  name: { fontSize: 14, lineHeight: 20, fontWeight: '600', color: '@white' },
  chevron: { color: '@light2' },
})
