/*
 * Puts the transaction history together: filters on top, and below them either the session table
 * or the transaction list. A feature picks one of two filter layouts, and both work on the same
 * TransactionsPM. A filter writes to the store behind that model, and the observing components
 * redraw from there, so filters and content never talk to each other directly.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { today } from '@/base/today'
import { presenter } from '@/ui/binding/presenter'
import { DateRangePicker } from '@/ui/controls/fields/DateRangePicker'
import { TextField } from '@/ui/controls/fields/TextField'
import { Link } from '@/ui/controls/Link'
import { AccountPage } from '@/ui/layout/AccountPage'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import { SessionHistoryTable } from './SessionHistoryTable'
import { sessionHistory } from './transactionGroups'
import { TransactionList } from './TransactionList'
import { TransactionsPM } from './TransactionsPM'
import { TransactionTypeTabs } from './TransactionTypeTabs'

type LayoutProps = { pm: TransactionsPM }

/**
 * The session group has records of another shape and therefore its own table. The key on the list
 * makes React build a new one for each group, so no scroll position or row state is carried over
 * from the last group.
 */
export const TransactionsScreen = presenter(TransactionsPM, function TransactionsScreen({ pm }) {
  const { typeFilter, sessions } = pm.store
  return (
    <AccountPage kind="bare" title="page.history">
      {Globals.Features('account.transactions.v2') ? <FiltersV2 pm={pm} /> : <FiltersV1 pm={pm} />}
      {typeFilter === sessionHistory ? (
        <SessionHistoryTable sessions={sessions} />
      ) : (
        <TransactionList key={typeFilter} onCancel={pm.onCancelWithdrawal} onScroll={pm.onScroll} />
      )}
    </AccountPage>
  )
})

/**
 * The tabs come from configuration here and can be hidden altogether. This layout has no search
 * field.
 */
const FiltersV1 = observer(function FiltersV1({ pm }: LayoutProps) {
  return (
    <>
      <Period pm={pm} title={Globals.translate('transactions.choose_period')} />
      {!Globals.Features('account.transactions.hideTabs') && (
        <TransactionTypeTabs
          tabs={Globals.Features('account.transactions.tabs')}
          selected={pm.store.typeFilter}
          onClick={pm.onGroupChange}
        />
      )}
    </>
  )
})

/**
 * The lower-case values are the group names that the store filters by: 'Bets' gives 'bets'.
 */
const tabsV2 = ['All', 'Deposit', 'Withdrawal', 'Bets', 'Bonus'].map((label) => ({ label, value: label.toLowerCase() }))

/**
 * The search text lives in the store and not in the field, which lets TransactionsPM.onGroupChange
 * empty it when another tab is chosen. The store's setters are passed on without their object, so
 * they have to work detached from it.
 */
const FiltersV2 = observer(function FiltersV2({ pm }: LayoutProps) {
  return (
    <>
      <TransactionTypeTabs tabs={tabsV2} selected={pm.store.typeFilter} onClick={pm.onGroupChange} />
      <Period pm={pm} />
      <TextField
        accessibilityLabel={Globals.translate('transactions.search')}
        placeholder={Globals.translate('transactions.search.placeholder')}
        returnKeyType="done"
        autoCorrect={false}
        start={<ThemedEntypoIcon name="search" size={18} style={styles.searchIcon} />}
        value={pm.store.searchToken}
        onChangeText={pm.store.setSearchToken}
        style={styles.search}
      />
    </>
  )
})

/**
 * The heading row appears for a title, a link or both, and is left out if there is neither. With a
 * link alone the empty title still takes up the free width, which keeps the link at the right
 * edge.
 */
const Period = observer(function Period({ pm, title }: LayoutProps & { title?: string }) {
  const hasLink = Globals.Features('account.limitsHistory')
  return (
    <ThemedView style={styles.period}>
      {(title || hasLink) && (
        <ThemedView style={styles.periodHeading}>
          <ThemedText style={styles.periodTitle}>{title}</ThemedText>
          {hasLink && (
            <Link
              to="/ACCOUNT_EXCLUSIONS_HISTORY_VIEW"
              onPress={() => Globals.navigate('ACCOUNT_EXCLUSIONS_HISTORY_VIEW', { viewRedirect: true })}
              style={styles.link}
            >
              {Globals.translate('self_exclusion.limit_history')}
            </Link>
          )}
        </ThemedView>
      )}
      <DateRangePicker
        // The field reads its range only once, and the default one moves on with the day.
        key={pm.store.defaultRange.toDate.valueOf()}
        dateRange={pm.store.dateRangeFilter}
        onDateRangeChange={pm.store.setDateRange}
        minDate={pm.minDate}
        maxDate={today()}
        lifetimeRangeSupport
      />
    </ThemedView>
  )
})

const styles = createStyle({
  period: { margin: 8, marginTop: 12, gap: 12 },
  periodHeading: { marginHorizontal: 4, flexDirection: 'row', alignItems: 'center', gap: 8 },
  periodTitle: { flex: 1, fontSize: 12, lineHeight: 16, color: '@light2' },
  link: { textDecorationLine: 'underline' },
  search: { marginHorizontal: 8, marginBottom: 8 },
  searchIcon: { marginLeft: 10, color: '@light2' },
})
