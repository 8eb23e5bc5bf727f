/*
 * Draws the first account overview: a card of balances, then the account menu and a logout button.
 * Two constant tables name the translation keys and the accountStore fields, and one helper turns
 * either table into a column of lines. The balances are read during the render of an observer, so
 * observable changes to them redraw the card.
 */
import { observer } from 'mobx-react-lite'
import { DrawerMenuList } from '@/account/menu/DrawerMenuList'
import { Globals } from '@/base/Globals'
import { formatMoney } from '@/core/money'
import { accountStore } from '@/session/account/accountStore'
import { Card } from '@/ui/layout/Card'
import { useIsNarrow } from '@/ui/layout/useIsNarrow'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedScrollView, ThemedText, ThemedView } from '@/ui/theme/themed'
import { LogoutButton } from './LogoutButton'

/**
 * Label, accountStore field, and the feature that has to be on for the line to appear. `as const`
 * keeps the field names literal, so that accountStore[balance] can be type-checked.
 */
const wallets = [
  ['header.cash', 'cashBalance', 'cashWallet'],
  ['overview.card', 'cardBalance', 'cardWallet'],
  ['overview.bankit', 'bankitBalance', 'bankitWallet'],
  ['overview.sports_bonus', 'bonusBalance', 'bonusWallet'],
  ['overview.casino_bonus', 'gameBonusBalance', 'casinoBonusWallet'],
] as const

/**
 * These have no feature and are shown whichever wallets are on.
 */
const totals = [
  ['overview.available', 'availableBalance'],
  ['overview.withdrawable', 'withdrawalBalance'],
  ['overview.reserved', 'reservedBalance'],
] as const

export const AccountOverviewV1 = observer(function AccountOverviewV1() {
  const isNarrow = useIsNarrow()
  // Takes rows of either table, since it reads just the first two entries. The flex style is left
  // out on a narrow screen, where the columns are stacked and it would act on their height instead
  // of their width.
  const column = (rows: readonly (typeof wallets | typeof totals)[number][]) => (
    <ThemedView style={!isNarrow && styles.column}>
      {rows.map(([label, balance]) => (
        <ThemedView key={label} style={styles.line}>
          <ThemedText style={styles.label}>{Globals.translate(label)}</ThemedText>
          <ThemedText style={styles.amount}>{formatMoney(accountStore[balance])}</ThemedText>
        </ThemedView>
      ))}
    </ThemedView>
  )
  return (
    <ThemedScrollView>
      <Card style={styles.balances}>
        <ThemedText accessibilityRole="header" style={styles.heading}>
          {Globals.translate('overview.your_balance')}
        </ThemedText>
        <ThemedView style={isNarrow ? styles.stacked : styles.columns}>
          {column(wallets.filter(([, , feature]) => Globals.Features(feature)))}
          <ThemedView style={styles.divider} />
          {column(totals)}
        </ThemedView>
      </Card>
      <DrawerMenuList accountOverview />
      {/* The header's second layout has no wallet menu from which to log out. */}
      <LogoutButton />
    </ThemedScrollView>
  )
})

/**
 * The divider has only minimum sizes and is stretched by its parent: a vertical line between
 * columns, a horizontal one when they are stacked.
 */
const styles = createStyle({
  balances: { marginTop: 8, marginBottom: 4, padding: 12, backgroundColor: '@overviewBalancesBackground' },
  heading: { marginBottom: 8, fontSize: 16, lineHeight: 20, fontWeight: '700' },
  columns: { flexDirection: 'row', gap: 12 },
  stacked: { gap: 4 },
  column: { flexGrow: 1, flexShrink: 1 },
  divider: { minWidth: 1, minHeight: 1, backgroundColor: '@dark4' },
  line: { minHeight: 26, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 4 },
  label: { flexShrink: 1, fontSize: 12, lineHeight: 16, color: '@light2' },
  amount: { fontSize: 14, lineHeight: 20, fontWeight: '700' },
})
