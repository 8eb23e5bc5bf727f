import { observer } from 'mobx-react-lite'
import { dateTimeText } from '@/account/shared/dates'
import { Globals } from '@/base/Globals'
import { formatMoney } from '@/core/money'
import { useIsNarrow } from '@/ui/layout/useIsNarrow'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedText, ThemedView } from '@/ui/theme/themed'
import type { ThemedStyleProp } from '@/ui/theme/themedStyle'
import type { TransactionRecord } from './processTransactions'
import { transactionsStore } from './transactionsStore'
import { transactionTypeText } from './transactionTypeText'

interface TransactionListItemProps {
  transaction: TransactionRecord
  /** The group of the list that the row is in. */
  transactionGroup: string
  onCancel: (withdrawal: TransactionRecord) => void
}

export const TransactionListItem = observer(function TransactionListItem({
  transaction,
  transactionGroup,
  onCancel,
}: TransactionListItemProps) {
  const { amount, balanceInfo, taxOnWinnings, description, typeGroup, betId } = transaction
  const id = (typeGroup === 'bets' && betId) || (transaction.transactionId ?? transaction.reference ?? '')
  const isCancellable =
    transaction.isCancellable && Globals.Features('account.withdrawal.cancelWithdrawalButtonDisplayed')
  const isNarrow = useIsNarrow()
  const balances = (
    <>
      <Balance label="cash" amount={balanceInfo?.withdrawal} />
      <Balance label="reserved" amount={balanceInfo?.reserve} />
    </>
  )
  const cancel = isCancellable && <CancelButton amount={amount} onPress={() => onCancel(transaction)} />
  return (
    <ThemedView role="group" style={styles.row}>
      <ThemedView style={styles.columns}>
        <ThemedView style={styles.wide}>
          <Field label="date" value={dateTimeText(transaction.transactionTime ?? transaction.date)} />
          <Field
            label="type"
            value={transactionTypeText(transaction)}
            lines={Globals.Features('transactionListItemView.numberOfLines')}
            style={styles.strong}
          />
        </ThemedView>
        {!isNarrow && balances}
      </ThemedView>
      <ThemedView style={styles.columns}>
        <ThemedView style={styles.wide}>
          {(transactionGroup === 'bets' || transactionGroup === 'bonus') && (
            <Field label="description" value={description} lines={1} />
          )}
          <Field label="amount" value={formatMoney(amount)} style={amount > 0 ? styles.gain : styles.amount} />
          {taxOnWinnings !== undefined && <Field label="tax" value={formatMoney(taxOnWinnings)} />}
          <Field label="id" value={String(id)} />
        </ThemedView>
        {isNarrow ? balances : cancel}
      </ThemedView>
      {isNarrow && cancel}
    </ThemedView>
  )
})

const labels = {
  date: 'transactions.field.date',
  type: 'transactions.field.type',
  cash: 'header.cash',
  reserved: 'overview.reserved',
  description: 'transactions.field.description',
  amount: 'forms.amount',
  tax: 'transactions.description.tax_on_winnings',
  id: 'transactions.field.id',
} as const

type Label = keyof typeof labels

function Field({
  label,
  value,
  lines,
  style,
}: {
  label: Label
  value: string
  lines?: number
  style?: ThemedStyleProp
}) {
  return (
    <ThemedText numberOfLines={lines} style={styles.label}>
      {`${Globals.translate(labels[label])}: `}
      <ThemedText style={[styles.value, style]}>{value}</ThemedText>
    </ThemedText>
  )
}

function Balance({ label, amount }: { label: Label; amount: number | undefined }) {
  return (
    <ThemedView style={styles.balance}>
      <ThemedText style={styles.label}>{Globals.translate(labels[label])}</ThemedText>
      <ThemedText style={styles.value}>{amount === undefined ? '' : formatMoney(amount)}</ThemedText>
    </ThemedView>
  )
}

const CancelButton = observer(function CancelButton({ amount, onPress }: { amount: number; onPress: () => void }) {
  const { isCancelling } = transactionsStore
  const label = Globals.translate('forms.cancel')
  return (
    <ThemedButton
      accessibilityLabel={`${label} ${Globals.translate('transactions.withdrawal.of', '', { amount: formatMoney(Math.abs(amount)) })}`}
      disabled={isCancelling}
      onPress={onPress}
      style={[styles.cancel, isCancelling && styles.busy]}
    >
      <ThemedText style={styles.cancelText}>{label}</ThemedText>
    </ThemedButton>
  )
})

const styles = createStyle({
  row: {
    paddingHorizontal: 12,
    paddingVertical: 10,
    gap: 4,
    borderBottomWidth: 0.5,
    borderBottomColor: '@transactionListSeparatorLine',
    backgroundColor: '@dark1',
  },
  columns: { flexDirection: 'row', gap: 8 },
  wide: { flex: 1 },
  balance: { minWidth: 56, alignItems: 'flex-end' },
  label: { fontSize: 12, lineHeight: 18, color: '@transactionFieldLabelText' },
  value: { fontSize: 12, lineHeight: 18, color: '@transactionFieldValueText' },
  strong: { fontWeight: '600' },
  amount: { fontSize: 14, fontWeight: '700' },
  gain: { fontSize: 14, fontWeight: '700', color: '@up' },
  cancel: {
    height: 44,
    paddingHorizontal: 20,
    alignSelf: 'flex-end',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 6,
    borderColor: '@bc1',
    backgroundColor: '@transactionCancelButtonBackground',
  },
  busy: { opacity: 0.5 },
  cancelText: { fontSize: 14, fontWeight: '700', color: '@transactionCancelButtonText' },
})
