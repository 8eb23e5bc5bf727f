/*
 * Shows the changes to the customer's limits as a list of cards below a date range picker. A new
 * range goes to the model, which requests the entries, and the list follows the model's history.
 * Each card passes its entry to getParsedDetails and prints the finished texts it gets back, so
 * wording and number formats belong there and not here.
 */
import { Globals } from '@/base/Globals'
import type { SelfLimitChange } from '@/net/replies/saferGambling'
import { formatDateTime } from '@/safer-gambling/formatDateTime'
import { presenter } from '@/ui/binding/presenter'
import { DateRangePicker } from '@/ui/controls/fields/DateRangePicker'
import { LoadState } from '@/ui/feedback/LoadState'
import { StatusBlock } from '@/ui/feedback/StatusBlock'
import { AccountPage } from '@/ui/layout/AccountPage'
import { Card } from '@/ui/layout/Card'
import { PageList } from '@/ui/layout/PageList'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import { getParsedDetails } from './historyRows'
import { LimitsHistoryPM } from './LimitsHistoryPM'

/**
 * The picker does not wait for the request, hence the void. The entries arrive through pm.history.
 */
export const LimitsHistoryScreen = presenter(LimitsHistoryPM, function LimitsHistoryScreen({ pm }) {
  // The date alone would not do as a list key, since two entries may share a timestamp; the index
  // keeps them apart. The item size is an estimate, because a card grows with the number of its
  // rows.
  return (
    <AccountPage kind="bare" title="self_exclusion.limit_history">
      <ThemedView style={styles.range}>
        <DateRangePicker
          small
          lifetimeRangeSupport
          dateRange={pm.dateRangeFilter}
          minDate={pm.minDate}
          maxDate={pm.maxDate}
          onDateRangeChange={(range) => void pm.onDateRangeFilterChange(range)}
        />
      </ThemedView>
      <LoadState
        of={pm.history}
        errorTitle={Globals.translate('self_exclusion.history_not_loaded')}
        empty={<StatusBlock icon="history" title={Globals.translate('self_exclusion.limit_history_empty')} />}
      >
        {(entries) => (
          <PageList
            data={entries}
            keyExtractor={({ date }, index) => `${date}-${index}`}
            renderItem={({ item }) => <HistoryEntry entry={item} />}
            estimatedItemSize={110}
          />
        )}
      </LoadState>
    </AccountPage>
  )
})

/**
 * One entry may have changed several limits, and each becomes a row, with a dividing line from the
 * second row on. If there are no rows, the card still shows its message and date. The index is
 * enough as a key here, as the rows keep no state and are not reordered.
 */
function HistoryEntry({ entry }: { entry: SelfLimitChange }) {
  return (
    <Card title={entry.message ?? ''} end={<ThemedText style={styles.key}>{formatDateTime(entry.date)}</ThemedText>}>
      {getParsedDetails(entry).map(({ title, from, to, effectiveFrom }, index) => (
        <ThemedView key={index} style={[styles.row, index > 0 && styles.line]}>
          <ThemedText style={styles.title}>{title}</ThemedText>
          <ThemedView style={styles.values}>
            <Value label={Globals.translate('bet_slip.from')} value={from} />
            <Value label={Globals.translate('bet_slip.to')} value={to} />
            <Value label={Globals.translate('bet_slip.effectiveFrom')} value={effectiveFrom} />
          </ThemedView>
        </ThemedView>
      ))}
    </Card>
  )
}

/**
 * An empty text means that there is nothing to tell, and the label goes with it. Time-out rows
 * have no effective date, for example, and unreadable ones show a title alone. A limit of zero
 * still shows, because it arrives as a text such as "$ 0" or "0", which is not empty.
 */
function Value({ label, value }: { label: string; value: string }) {
  return value ? (
    <ThemedText style={styles.key}>
      {label}: <ThemedText style={styles.value}>{value}</ThemedText>
    </ThemedText>
  ) : null
}

/**
 * The three values wrap onto further lines when the card is too narrow for them.
 */
const styles = createStyle({
  range: { margin: 8 },
  row: { padding: 12, gap: 4 },
  line: { borderTopWidth: 1, borderTopColor: '@dark4' },
  title: { fontSize: 14, lineHeight: 18, fontWeight: '600' },
  values: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 16, rowGap: 2 },
  key: { fontSize: 12, lineHeight: 16, color: '@light2' },
  value: { fontWeight: '600', color: '@white' },
})
