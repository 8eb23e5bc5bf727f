/*
 * Builds the history menu, the bank menu and the help page. Both menus are constant tables of a
 * label and a press handler, drawn by the shared Menu component; the handlers are created when the
 * module loads but navigate only when pressed. The help page leads to a configured address or,
 * failing that, to the FAQ in the app.
 */
import { observer } from 'mobx-react-lite'
import { transactionGroupTypes as groups } from '@/account/transactions/transactionGroups'
import { transactionsStore } from '@/account/transactions/transactionsStore'
import { Globals } from '@/base/Globals'
import type { RouteWithoutParams } from '@/base/routeTable'
import type { TranslationKey } from '@/brand/translations/TextKey'
import { Link } from '@/ui/controls/Link'
import { ListRow } from '@/ui/controls/ListRow'
import { AccountPage } from '@/ui/layout/AccountPage'
import { Card } from '@/ui/layout/Card'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText } from '@/ui/theme/themed'

type MenuRow = readonly [label: TranslationKey, link: () => void]

const open = (route: RouteWithoutParams) => () => Globals.navigate(route)

/**
 * The history rows all open the same route and differ only in the filter, which is set in the
 * shared transactionsStore and not passed as a parameter. Nothing waits for the filter's promise.
 */
const openHistory = (group: string) => () => {
  Globals.navigate('SPORT_TRANSACTIONS')
  void transactionsStore.setTypeFilter(group)
}

const historyRows: readonly MenuRow[] = [
  ['history_menu.betting', openHistory(groups.ALL)],
  ['history_menu.casino', openHistory(groups.CHIP)],
  ['history_menu.deposits', openHistory(groups.DEPOSIT)],
  ['history_menu.withdrawals', openHistory(groups.WITHDRAWAL)],
]

const bankRows: readonly MenuRow[] = [
  ['bank_menu.balances', open('SPORT_TRANSACTIONS')],
  ['header.deposit', open('DEPOSIT_VIEW')],
  ['page.manage_cards', open('MANAGE_CARDS')],
  ['header.wallet_menu.withdrawal', open('WITHDRAWAL_VIEW')],
]

/**
 * A label is also the key of its row, so it may occur only once in a menu. Of four rows, the one
 * at place 3 is marked as last.
 */
function Menu({ title, rows }: { title: TranslationKey; rows: readonly MenuRow[] }) {
  return (
    <AccountPage kind="cards" title={title}>
      <Card>
        {rows.map(([label, link], place) => (
          <ListRow key={label} label={Globals.translate(label)} onPress={link} last={place === rows.length - 1} />
        ))}
      </Card>
    </AccountPage>
  )
}

export const HistoryMenuScreen = () => <Menu title="page.history" rows={historyRows} />

export const BankMenuScreen = () => <Menu title="page.bank" rows={bankRows} />

export const HelpCentreScreen = observer(function HelpCentreScreen() {
  // With a url, Link gets no onPress and is left with `to`. Without one, `to` becomes /faq and
  // onPress opens that page through the CMS route. `||` treats an empty setting like a missing
  // one.
  const url = Globals.Features('account.helpCenterUrl')
  return (
    <AccountPage title="headerBar.help">
      <ThemedText style={styles.invitation}>{Globals.translate('header.overview.helpCenter.invite')}</ThemedText>
      <Link
        to={url || '/faq'}
        onPress={url ? undefined : () => Globals.navigate('CMS', { route: '/faq' })}
        style={styles.link}
      >
        {Globals.translate('header.help_center_button')}
      </Link>
    </AccountPage>
  )
})

const styles = createStyle({
  invitation: { marginVertical: 16, fontSize: 14, lineHeight: 20, textAlign: 'center' },
  link: { textDecorationLine: 'underline' },
})
