/*
 * Draws one row of the transaction history from an already processed record: its title and amount
 * on top, and its date, balances, tax and id below. The row itself changes nothing. A press on the
 * cancel button hands the whole record to the caller, while the button reads from the shared
 * transactionsStore whether a cancellation is running.
 */
import { observer } from 'mobx-react-lite'
import { dateTimeText } from '@/account/shared/dates'
import { Globals } from '@/base/Globals'
import type { TranslationKey } from '@/brand/translations/TextKey'
import { formatMoney } from '@/core/money'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedText, ThemedView } from '@/ui/theme/themed'
import type { TransactionRecord } from './processTransactions'
import { transactionsStore } from './transactionsStore'
import { transactionTypeText } from './transactionTypeText'

interface TransactionListItemProps {
  transaction: TransactionRecord
  /** The group of the list that the row is in. */
  transactionGroup: string
  /**
   * The button asks for no confirmation before this call. TransactionsPM.onCancelWithdrawal is the
   * handler that puts the question first.
   */
  onCancel: (withdrawal: TransactionRecord) => void
}

export const TransactionListItem = observer(function TransactionListItem({
  transaction,
  transactionGroup,
  onCancel,
}: TransactionListItemProps) {
  const { amount, balanceInfo, taxOnWinnings, description, typeGroup, betId } = transaction
  // A row in the bets group shows its bet id, so betId 77 reads 77. A betId of 0 or undefined
  // falls through to the transaction id, and then to the reference if that is missing too.
  const id = (typeGroup === 'bets' && betId) || (transaction.transactionId ?? transaction.reference ?? '')
  // The record must allow the cancellation and the feature must be on; either one alone shows no
  // button.
  const isCancellable =
    transaction.isCancellable && Globals.Features('account.withdrawal.cancelWithdrawalButtonDisplayed')
  // A sum that is undefined is left out below together with its label, while a sum of 0 is still
  // written. Without balanceInfo both are undefined and the line is empty.
  const balances = [
    ['header.cash', balanceInfo?.withdrawal],
    ['overview.reserved', balanceInfo?.reserve],
  ] as const
  // The amount of a taxed settlement is already net: 50.10 won with -12.20 tax arrives as 37.90,
  // and the tax line only explains the difference. Only an amount above 0 takes the gain colour,
  // so zero and losses keep the normal one.
  return (
    <ThemedView role="group" style={styles.row}>
      <ThemedView style={styles.columns}>
        <ThemedText numberOfLines={Globals.Features('transactionListItemView.numberOfLines')} style={styles.type}>
          {transactionTypeText(transaction)}
        </ThemedText>
        <ThemedText style={[styles.amount, amount > 0 && styles.gain]}>{formatMoney(amount)}</ThemedText>
      </ThemedView>
      <ThemedView style={styles.columns}>
        <ThemedView style={styles.wide}>
          <Detail label="transactions.field.date">
            {dateTimeText(transaction.transactionTime ?? transaction.date)}
          </Detail>
          {(transactionGroup === 'bets' || transactionGroup === 'bonus') && (
            <Detail label="transactions.field.description">{description}</Detail>
          )}
          <ThemedText style={styles.detail}>
            {balances
              .flatMap(([label, sum]) => (sum === undefined ? [] : `${Globals.translate(label)} ${formatMoney(sum)}`))
              .join(' · ')}
          </ThemedText>
          {taxOnWinnings !== undefined && (
            <Detail label="transactions.description.tax_on_winnings">{formatMoney(taxOnWinnings)}</Detail>
          )}
          {id !== undefined && <Detail label="transactions.field.id">{String(id)}</Detail>}
        </ThemedView>
        {isCancellable && <CancelButton amount={amount} onPress={() => onCancel(transaction)} />}
      </ThemedView>
    </ThemedView>
  )
})

const Detail = ({ label, children }: { label: TranslationKey; children: string }) => (
  <ThemedText style={styles.detail}>{`${Globals.translate(label)}: ${children}`}</ThemedText>
)

/**
 * It observes the store itself, so a change of isCancelling redraws the buttons and not the whole
 * rows. The flag is shared: one running cancellation disables the button of each row. The spoken
 * label adds the amount without its sign, since several buttons with the same visible text can be
 * on the screen.
 */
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
  type: { flex: 1, fontSize: 14, lineHeight: 20, fontWeight: '600', color: '@transactionFieldValueText' },
  amount: { fontSize: 16, lineHeight: 20, fontWeight: '700', color: '@transactionFieldValueText' },
  gain: { color: '@up' },
  detail: { fontSize: 12, lineHeight: 18, color: '@transactionFieldLabelText' },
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
