/*
 * Draws the third account overview: a shaded top with a greeting, two figures and a deposit
 * button, then a grid of links and the logout button. The name and the amounts are read from
 * accountStore during render, while the links are a constant table that LinkTiles translates and
 * follows. The screen starts no request itself and shows what the store holds.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { openSupportChat } from '@/base/modalSlots'
import { accountStore } from '@/session/account/accountStore'
import { Button } from '@/ui/controls/Button'
import { desiredSkinTheme } from '@/ui/theme/desiredSkinTheme'
import { gradient } from '@/ui/theme/gradient'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedScrollView, ThemedText, ThemedView } from '@/ui/theme/themed'
import { Figure } from './Figure'
import { LinkTiles, type LinkTile } from './LinkTiles'
import { LogoutButton } from './LogoutButton'

/**
 * Drawn in this order, two to a line, so the fourteen tiles fill seven lines. A target is a route
 * name, except for the chat, which is opened by a function. The labels must differ, because
 * LinkTiles uses them as keys.
 */
const links: readonly LinkTile[] = [
  ['header.wallet_menu.deposit', 'wallet', 'DEPOSIT_VIEW'],
  ['header.wallet_menu.withdrawal', 'withdraw', 'WITHDRAWAL_VIEW'],
  ['header.user_menu.my_profile', 'account', 'ACCOUNT_DETAILS'],
  ['header.overview.change_password', 'lock', 'CHANGE_PASSWORD'],
  ['header.user_menu.chat', 'chat', () => openSupportChat()],
  ['header.user_menu.preferences', 'settings', 'ACCOUNT_PREFERENCES'],
  ['header.bonus', 'gift', 'PROMOTIONS_VIEW'],
  ['header.overview.account_exclusions', 'stopwatch', 'ACCOUNT_EXCLUSIONS_VIEW'],
  ['header.overview.selfExclusion', 'minus-circle', 'SELF_EXCLUSION'],
  ['header.wallet_menu.transactions', 'clock', 'SPORT_TRANSACTIONS'],
  ['header.overview.help', 'help', 'HELP'],
  ['header.overview.historical_transactions', 'history', 'HISTORICAL_TRANSACTIONS'],
  ['header.overview.account_security', 'shield', 'SECURITY'],
  ['header.overview.inbox', 'mail', 'MESSAGES_VIEW'],
]

export const AccountOverviewV3 = observer(function AccountOverviewV3() {
  // Without an account the whole screen stays blank, links and logout button included.
  if (!accountStore.account) return null
  return (
    <ThemedScrollView>
      <ThemedView style={[styles.top, shade()]}>
        <ThemedText accessibilityRole="header" style={styles.greeting}>
          {Globals.translate('generic.hello')},{' '}
          <ThemedText style={styles.name}>{accountStore.preferredUsername}</ThemedText>!
        </ThemedText>
        <ThemedView style={styles.figures}>
          <Figure label={Globals.translate('header.cash')} amount={accountStore.availableBalance} />
          <Figure label={Globals.translate('header.bonus')} amount={accountStore.allBonusBalances} isHighlighted />
        </ThemedView>
        <Button label={`+ ${Globals.translate('header.deposit')}`} onPress={() => Globals.navigate('DEPOSIT_VIEW')} />
      </ThemedView>
      <LinkTiles tiles={links} columns={2} />
      <LogoutButton />
    </ThemedScrollView>
  )
})

/**
 * A function and not a constant, so that the colours are read from desiredSkinTheme at each render
 * and not just once, when the module loads.
 */
const shade = () => gradient(`linear-gradient(${desiredSkinTheme.dark3}, ${desiredSkinTheme.dark0})`)

/**
 * The name is nested in the greeting's text, so it inherits size and weight and sets only its
 * colour.
 */
const styles = createStyle({
  top: { padding: 16, gap: 16 },
  greeting: { fontSize: 20, lineHeight: 26, fontWeight: '700', textAlign: 'center' },
  name: { color: '@goldText' },
  figures: { flexDirection: 'row' },
})
