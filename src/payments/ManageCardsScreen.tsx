import { Globals } from '@/base/Globals'
import { currencySymbol } from '@/core/money'
import type { SavedPaymentMethod } from '@/net/replies/payments'
import { presenter } from '@/ui/binding/presenter'
import { Button } from '@/ui/controls/Button'
import { LoadState } from '@/ui/feedback/LoadState'
import { useIsNarrow } from '@/ui/layout/useIsNarrow'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedScrollView, ThemedText, ThemedView } from '@/ui/theme/themed'
import { isUsable, parseDisplayName } from './methodFilters'
import { paymentStyles } from './parts/paymentStyles'
import { CloseIcon } from './parts/ResultView'
import { Heading } from './parts/texts'
import { paymentsStore } from './paymentsStore'

const { translate } = Globals

class ManageCardsPM {
  fetch = () => paymentsStore.updatePaymentRegistrations()
}

const depositWith = (card: string) => () => Globals.navigate('DEPOSIT_VIEW', { card })

export const ManageCardsScreen = presenter(ManageCardsPM, function ManageCardsScreen() {
  const isNarrow = useIsNarrow()
  const columns = [
    translate('cards.deposits', '', { currency: currencySymbol() }),
    translate('cards.withdrawals'),
    translate('cards.net_balance'),
  ]
  return (
    <ThemedScrollView>
      <ThemedView style={paymentStyles.form}>
        <Heading>{translate('cards.title')}</Heading>
        <CloseIcon onPress={Globals.goBack} />
        <ThemedView style={paymentStyles.card}>
          <ThemedText style={paymentStyles.heading}>{translate('cards.warning.title')}</ThemedText>
          <ThemedText style={paymentStyles.note}>{translate('cards.warning.text')}</ThemedText>
        </ThemedView>
        <ThemedView>
          <ThemedView style={styles.row}>
            <ThemedText style={[styles.name, isNarrow && styles.ownLine, styles.header]}>
              {translate('cards.details')}
            </ThemedText>
            {columns.map((column) => (
              <ThemedText key={column} style={[totalStyle(isNarrow), styles.header]}>
                {column}
              </ThemedText>
            ))}
            <ThemedView style={[styles.action, styles.noButton]} />
          </ThemedView>
          <LoadState of={paymentsStore.registrations} compact>
            {(cards) => cards.map((card) => <CardRow key={card.id} card={card} isNarrow={isNarrow} />)}
          </LoadState>
        </ThemedView>
        <ThemedText style={[paymentStyles.text, paymentStyles.centered]}>{translate('cards.add_hint')}</ThemedText>
        <Button label={translate('cards.add')} onPress={depositWith('')} />
      </ThemedView>
    </ThemedScrollView>
  )
})

function CardRow({ card, isNarrow }: { card: SavedPaymentMethod; isNarrow: boolean }) {
  const displayName = parseDisplayName(card)
  // The end of a wallet's address or handle would say nothing.
  const name = displayName.includes('@') ? displayName : `**** ${displayName.slice(-4)}`
  return (
    <ThemedView style={styles.row}>
      <ThemedText style={[styles.name, isNarrow && styles.ownLine]}>{name}</ThemedText>
      <ThemedText style={totalStyle(isNarrow)}>{card.totalDeposits}</ThemedText>
      <ThemedText style={totalStyle(isNarrow)}>{card.totalWithdrawals}</ThemedText>
      <ThemedText style={totalStyle(isNarrow)}>{card.netDeposit}</ThemedText>
      {isUsable(card) ? (
        <ThemedButton
          accessibilityLabel={`${translate('generic.deposit')}, ${name}`}
          style={styles.action}
          onPress={depositWith(String(card.id))}
        >
          <ThemedText style={styles.actionText}>{translate('generic.deposit')}</ThemedText>
        </ThemedButton>
      ) : (
        <ThemedView style={styles.action} />
      )}
    </ThemedView>
  )
}

/** Below the name, the totals have the line to themselves. */
const totalStyle = (isNarrow: boolean) => [styles.total, isNarrow && styles.wideTotal]

const styles = createStyle({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', borderBottomWidth: 1, borderColor: '@dark4' },
  name: { flexGrow: 1, flexBasis: 0, fontSize: 12, lineHeight: 16 },
  ownLine: { flexBasis: '100%', paddingTop: 10, fontWeight: '600' },
  total: { width: 70, fontSize: 12, lineHeight: 16, textAlign: 'right' },
  wideTotal: { flexGrow: 1 },
  header: { fontSize: 10, color: '@light2' },
  noButton: { height: 28 },
  action: { width: 58, marginLeft: 'auto', height: 44, alignItems: 'flex-end', justifyContent: 'center' },
  actionText: { fontSize: 12, fontWeight: '700', color: '@goldText' },
})
