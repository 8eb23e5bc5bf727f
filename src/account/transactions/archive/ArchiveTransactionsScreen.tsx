import { dateTimeText } from '@/account/shared/dates'
import { Globals } from '@/base/Globals'
import { presenter } from '@/ui/binding/presenter'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import { ArchiveBetItem } from './ArchiveBetItem'
import type { OldRecord } from './archiveStore'
import { OldRecordsPage } from './OldRecordsPage'
import { archiveKinds, ArchiveTransactionsPM, type ArchiveKind } from './OldRecordsPM'
import { plainText, signedMoneyText } from './oldRecordTexts'

type RowKind = Exclude<ArchiveKind, 'bets'>

const members: Record<RowKind, readonly [label: string, date: string, amount: string]> = {
  transactions: ['operation', 'transactionDate', 'amount'],
  diamondTransactions: ['transactionType', 'transactionTimestamp', 'amount'],
  userTransactions: ['userTranType', 'transactionTimestamp', 'amount'],
  casinoTransactions: ['gameType', 'latTransactionTime', 'totalAmount'],
}

export const ArchiveTransactionsScreen = presenter(ArchiveTransactionsPM, function ArchiveTransactionsScreen({ pm }) {
  const kind = pm.selected
  return (
    <OldRecordsPage
      pm={pm}
      kinds={archiveKinds.map((value) => ({ value, label: Globals.translate(`transactions.archive.tab.${value}`) }))}
      rowHeight={kind === 'bets' ? 220 : 60}
      renderRow={(fields, key) =>
        // The key keeps a recycled card from inheriting another bet's open details.
        kind === 'bets' ? (
          <ArchiveBetItem key={key} bet={fields} />
        ) : (
          <ArchiveTransactionRow kind={kind} fields={fields} />
        )
      }
    />
  )
})

function ArchiveTransactionRow({ kind, fields }: { kind: RowKind; fields: OldRecord['fields'] }) {
  const [label, date, amount] = members[kind].map((name) => fields[name])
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

const styles = createStyle({
  row: { marginBottom: 1, padding: 12, flexDirection: 'row', alignItems: 'center', gap: 8, backgroundColor: '@dark1' },
  texts: { flex: 1 },
  strong: { fontSize: 14, lineHeight: 20, fontWeight: '700' },
  date: { fontSize: 12, lineHeight: 16, color: '@light2' },
  gain: { color: '@up' },
})
