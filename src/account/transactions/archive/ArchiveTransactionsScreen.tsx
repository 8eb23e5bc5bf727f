/*
 * Sets up the archive page for the migrated records by describing its five kinds. Four of them
 * share one plain row and differ only in the fields it reads, while bets have a card of their own.
 * OldRecordsPage does the choosing, loading and listing.
 */
import { dateTimeText } from '@/account/shared/dates'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import { ArchiveBetItem } from './ArchiveBetItem'
import { archiveStore, type OldRecord } from './archiveStore'
import { OldRecordsPage, type OldRecordKind } from './OldRecordsPage'
import { plainText, signedMoneyText } from './oldRecordTexts'

/**
 * Names of fields in the record, not the values themselves. The order counts, because the row
 * takes them by position.
 */
type Members = readonly [label: string, date: string, amount: string]

const transactions = (
  value: 'transactions' | 'diamondTransactions' | 'userTransactions' | 'casinoTransactions',
  ...members: Members
): OldRecordKind => ({
  value,
  label: `transactions.archive.tab.${value}`,
  rowHeight: 60,
  renderRow: (fields) => <ArchiveTransactionRow members={members} fields={fields} />,
})

/**
 * The first kind is the one selected when the page opens, and each value is also what the service
 * receives as the kind.
 */
const kinds: readonly OldRecordKind[] = [
  transactions('transactions', 'operation', 'transactionDate', 'amount'),
  transactions('diamondTransactions', 'transactionType', 'transactionTimestamp', 'amount'),
  transactions('userTransactions', 'userTranType', 'transactionTimestamp', 'amount'),
  {
    value: 'bets',
    label: 'transactions.archive.tab.bets',
    rowHeight: 220,
    // The key keeps a recycled card from inheriting another bet's open details.
    renderRow: (fields, key) => <ArchiveBetItem key={key} bet={fields} />,
  },
  transactions('casinoTransactions', 'gameType', 'latTransactionTime', 'totalAmount'),
]

export const ArchiveTransactionsScreen = () => <OldRecordsPage records={archiveStore.migrated} kinds={kinds} />

function ArchiveTransactionRow({ members, fields }: { members: Members; fields: OldRecord['fields'] }) {
  // The values are unknown until the text functions have checked them. An amount of 5 reads "+
  // $5.00" in the gain colour, -5 reads "- $5.00" in the normal one, and a missing amount becomes
  // NaN in the comparison and stays uncoloured and empty.
  const [label, date, amount] = members.map((name) => fields[name])
  return (
    <ThemedView style={styles.row}>
      <ThemedView style={styles.texts}>
        <ThemedText style={styles.strong}>{plainText(label)}</ThemedText>
        <ThemedText style={styles.date}>{dateTimeText(date)}</ThemedText>
      </ThemedView>
      <ThemedText style={[styles.strong, Number(amount) > 0 && styles.gain]}>{signedMoneyText(amount)}</ThemedText>
    </ThemedView>
  )
}

/**
 * Text lines of 20 and 16 with a padding of 12 above and below make the row height of 60 given
 * above, so change them together.
 */
const styles = createStyle({
  row: { marginBottom: 1, padding: 12, flexDirection: 'row', alignItems: 'center', gap: 8, backgroundColor: '@dark1' },
  texts: { flex: 1 },
  strong: { fontSize: 14, lineHeight: 20, fontWeight: '700' },
  date: { fontSize: 12, lineHeight: 16, color: '@light2' },
  gain: { color: '@up' },
})
