/*
 * Shows the transactions held by the shared store, with placeholders, an error or an empty notice
 * in their place when needed. The load state comes from history but the rows from transactions,
 * and as an observer the list follows both. Cancelling and scrolling are left to the parent
 * through callbacks.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { LoadState } from '@/ui/feedback/LoadState'
import { StatusBlock } from '@/ui/feedback/StatusBlock'
import { PageList } from '@/ui/layout/PageList'
import type { TransactionRecord } from './processTransactions'
import { RowsSkeleton } from './RowsSkeleton'
import { TransactionListItem } from './TransactionListItem'
import { transactionsStore } from './transactionsStore'

/**
 * Serves both the placeholders and the list's size estimate, so it should stay close to the height
 * of a real row.
 */
const rowHeight = 99

interface TransactionListProps {
  onCancel: (withdrawal: TransactionRecord) => void
  onScroll: () => void
}

export const TransactionList = observer(function TransactionList({ onCancel, onScroll }: TransactionListProps) {
  const { history, transactions, typeFilter } = transactionsStore
  // Emptiness is judged by the rows to be shown, not by the loaded history. A record without an id
  // gets its place as key, such as "at 3", which cannot clash with the id 3.
  return (
    <LoadState
      of={history}
      loading={<RowsSkeleton rowHeight={rowHeight} />}
      errorTitle={Globals.translate('transactions.not_loaded')}
      isEmpty={() => transactions.length === 0}
      empty={
        <StatusBlock
          icon="receipt"
          title={Globals.translate('transactions.no_transactions_simple')}
          text={Globals.translate('transactions.general.empty_data_message')}
        />
      }
    >
      {() => (
        <PageList
          data={transactions}
          keyExtractor={({ id }, place) => String(id ?? `at ${place}`)}
          renderItem={({ item }) => (
            <TransactionListItem transaction={item} transactionGroup={typeFilter} onCancel={onCancel} />
          )}
          estimatedItemSize={rowHeight}
          keyboardShouldPersistTaps="handled"
          onScroll={onScroll}
          tabIndex={0}
        />
      )}
    </LoadState>
  )
})
