import { LegendList } from '@legendapp/list/react-native'
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { LoadState } from '@/ui/feedback/LoadState'
import { StatusBlock } from '@/ui/feedback/StatusBlock'
import type { TransactionRecord } from './processTransactions'
import { RowsSkeleton } from './RowsSkeleton'
import { TransactionListItem } from './TransactionListItem'
import { transactionsStore } from './transactionsStore'

const rowHeight = 100

export const TransactionList = observer(function TransactionList(props: {
  onCancel: (withdrawal: TransactionRecord) => void
}) {
  const { history, transactions, typeFilter } = transactionsStore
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
        <LegendList
          data={transactions}
          keyExtractor={({ id }) => String(id)}
          renderItem={({ item }) => <TransactionListItem transaction={item} transactionGroup={typeFilter} {...props} />}
          estimatedItemSize={rowHeight}
          keyboardShouldPersistTaps="handled"
          tabIndex={0}
          recycleItems
        />
      )}
    </LoadState>
  )
})
