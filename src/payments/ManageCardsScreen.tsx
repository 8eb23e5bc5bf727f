import { Globals } from '@/base/Globals'
import { currencySymbol } from '@/core/money'
import type { SavedPaymentMethod } from '@/net/replies/payments'
import { presenter } from '@/ui/binding/presenter'
import { Button } from '@/ui/controls/Button'
import { LoadState } from '@/ui/feedback/LoadState'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedScrollView, ThemedText, ThemedView } from '@/ui/theme/themed'
import { accountName, isUsable } from './methodFilters'
import { paymentStyles } from './parts/paymentStyles'
import { CloseIcon } from './parts/ResultView'
import { Heading } from './parts/texts'
import { paymentsStore } from './paymentsStore'

const { translate } = Globals

class ManageCardsPM {
  fetch = paymentsStore.updatePaymentRegistrations
}

const depositWith = (card: string) => () => Globals.navigate('DEPOSIT_VIEW', { card })

export const ManageCardsScreen = presenter(ManageCardsPM, function ManageCardsScreen() {
  const { registrations } = paymentsStore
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
        {/* Below the cards they would wait for these, or be pushed away under the finger. */}
        <ThemedText style={[paymentStyles.text, paymentStyles.centered]}>{translate('cards.add_hint')}</ThemedText>
        <Button label={translate('cards.add')} onPress={depositWith('')} />
        <ThemedView>
          <ThemedView style={styles.row}>
            <ThemedText style={[styles.name, styles.header]}>{translate('cards.details')}</ThemedText>
            <ThemedView style={styles.totals}>
              {columns.map((column) => (
                <ThemedText key={column} style={[styles.total, styles.header]}>
                  {column}
                </ThemedText>
              ))}
              <ThemedView style={[styles.action, styles.noButton]} />
            </ThemedView>
          </ThemedView>
          <LoadState of={registrations} compact>
            {(cards) => cards.map((card) => <CardRow key={card.id} card={card} />)}
          </LoadState>
        </ThemedView>
      </ThemedView>
    </ThemedScrollView>
  )
})

function CardRow({ card }: { card: SavedPaymentMethod }) {
  // The end of a wallet's address or handle would say nothing, and a customer's wallets can have the same one.
  const name = /^\d/.test(card.displayName) ? `**** ${card.displayName.slice(-4)}` : accountName(card)
  return (
    <ThemedView style={styles.row}>
      <ThemedText style={styles.name}>{name}</ThemedText>
      <ThemedView style={styles.totals}>
        <ThemedText style={styles.total}>{card.totalDeposits}</ThemedText>
        <ThemedText style={styles.total}>{card.totalWithdrawals}</ThemedText>
        <ThemedText style={styles.total}>{card.netDeposit}</ThemedText>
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
    </ThemedView>
  )
}

const styles = createStyle({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', borderBottomWidth: 1, borderColor: '@dark4' },
  name: { maxWidth: '100%', paddingVertical: 8, fontSize: 12, lineHeight: 16 },
  /** Go below a name that leaves them no room. */
  totals: { flexDirection: 'row', alignItems: 'center', marginLeft: 'auto' },
  total: { width: 70, fontSize: 12, lineHeight: 16, textAlign: 'right' },
  header: { fontSize: 10, color: '@light2' },
  noButton: { height: 28 },
  action: {
    width: 64,
    height: 44,
    marginRight: -6,
    paddingRight: 6,
    alignItems: 'flex-end',
    justifyContent: 'center',
  },
  actionText: { fontSize: 12, fontWeight: '700', color: '@goldText' },
})
