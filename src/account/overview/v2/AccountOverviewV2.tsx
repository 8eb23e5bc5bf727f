/*
 * Draws the second account overview as one scrolling page: balances, a tab bar that switches
 * between links and notifications, the rewards with a tab bar of their own, and a help and logout
 * section. Both tab choices live in the AccountOverviewPM that the presenter supplies, so a press
 * changes the PM and the observers draw the result. The rewards section gets the same PM as a
 * prop, while the header and the help section take no props and read what they need themselves.
 */
import { observer } from 'mobx-react-lite'
import { NotificationList } from '@/account/messages/NotificationsScreen'
import { LinkTiles, type LinkTile } from '@/account/overview/LinkTiles'
import { Globals } from '@/base/Globals'
import { openOutside } from '@/platform/links/openOutside'
import { BonusCardList } from '@/rewards/bonuses/BonusCardList'
import { loginStore } from '@/session/login/loginStore'
import { presenter } from '@/ui/binding/presenter'
import { Button } from '@/ui/controls/Button'
import { ListRow } from '@/ui/controls/ListRow'
import { ActivitySpinner } from '@/ui/feedback/ActivitySpinner'
import { LoadState } from '@/ui/feedback/LoadState'
import { Card } from '@/ui/layout/Card'
import { SectionTitle } from '@/ui/layout/SectionTitle'
import { Strip } from '@/ui/layout/Strip'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedEntypoIcon, ThemedScrollView, ThemedText, ThemedView } from '@/ui/theme/themed'
import { ThemedTabBar } from '@/ui/theme/themedLate'
import { AccountOverviewPM } from './AccountOverviewPM'
import { OverviewBalanceHeader } from './OverviewBalanceHeader'

/**
 * Seven links in four columns, so the second line holds three.
 */
const quickLinks: readonly LinkTile[] = [
  ['header.wallet_menu.withdrawal', 'withdraw', 'WITHDRAWAL_VIEW'],
  ['settings.title', 'settings', 'ACCOUNT_SETTINGS'],
  ['page.bank', 'bank', 'BANK_VIEW'],
  ['header.overview.account_details', 'account', 'ACCOUNT_DETAILS'],
  ['page.history', 'clock', 'SPORT_TRANSACTIONS'],
  ['overview.archive', 'history', 'MIGRATED_TRANSACTIONS'],
  ['overview.safer_gambling', 'shield', 'SAFER_GAMBLING'],
]

/**
 * Tab 0 is the links, and any other index shows the notifications. They are embedded because
 * ThemedScrollView already scrolls the page.
 */
export const AccountOverviewV2 = presenter(AccountOverviewPM, function AccountOverviewV2({ pm }) {
  return (
    <ThemedScrollView>
      <OverviewBalanceHeader />
      <ThemedTabBar
        tabs={[
          { heading: Globals.translate('header.overview.my_account') },
          { heading: Globals.translate('page.notifications') },
        ]}
        page={pm.currentTab}
        onChangeTab={({ i }) => pm.setCurrentTab(i)}
      />
      {pm.currentTab === 0 ? <LinkTiles tiles={quickLinks} columns={4} /> : <NotificationList isEmbedded />}
      <OverviewRewardsSection pm={pm} />
      <OverviewHelpRow />
    </ThemedScrollView>
  )
})

/**
 * LoadState follows the loading of all promotions, but whether it is empty is decided by the
 * rewards of the chosen tab. Loaded promotions without a locked reward therefore give the empty
 * note on that tab, while the active tab may still have cards. Keying the Strip by the tab makes
 * React mount a new one on each switch, so no state such as a scroll position is carried over from
 * the other tab.
 */
const OverviewRewardsSection = observer(function OverviewRewardsSection({ pm }: { pm: AccountOverviewPM }) {
  // The tab bar counts in indexes and the PM in names: 'active' is page 0 and 'historic' page 1,
  // and onChangeTab translates back. The lock icon belongs to page 1, so it takes the selected
  // colour when this is false.
  const isActive = pm.bonusTab === 'active'
  return (
    <ThemedView style={styles.rewards}>
      <SectionTitle>{Globals.translate('overview.rewards')}</SectionTitle>
      <ThemedTabBar
        tabs={[
          { heading: Globals.translate('overview.rewards.active') },
          {
            heading: Globals.translate('overview.rewards.locked'),
            icon: <ThemedEntypoIcon name="lock" size={12} style={isActive ? styles.lock : styles.selectedLock} />,
          },
        ]}
        page={isActive ? 0 : 1}
        onChangeTab={({ i }) => pm.setBonusTab(i === 0 ? 'active' : 'historic')}
      />
      <LoadState
        of={pm.promotions}
        compact
        loading={<ActivitySpinner />}
        isEmpty={() => pm.rewards.length === 0}
        empty={<ThemedText style={styles.note}>{Globals.translate('overview.rewards.empty')}</ThemedText>}
      >
        {() => (
          <>
            <ThemedText style={styles.note}>
              {Globals.translate(isActive ? 'bonus.tabs.label.active' : 'overview.rewards.locked_hint')}
            </ThemedText>
            <Strip key={pm.bonusTab}>
              <BonusCardList bonusData={pm.rewards} scrollable />
            </Strip>
          </>
        )}
      </LoadState>
    </ThemedView>
  )
})

const OverviewHelpRow = observer(function OverviewHelpRow() {
  // If this is set, the help row opens it through openOutside; otherwise it goes to the HELP
  // route. The button below the card calls logout directly, where LogoutButton goes through
  // onLogout.
  const helpUrl = Globals.Features('livechat.zendesk.url')
  return (
    <>
      <Card>
        <ListRow
          icon="help"
          label={Globals.translate('headerBar.help', '', undefined, 2)}
          onPress={() => (helpUrl ? openOutside(helpUrl) : Globals.navigate('HELP'))}
        />
        <ListRow
          icon="chat"
          label={Globals.translate('overview.chat')}
          onPress={() => Globals.navigate('ADA_CHAT')}
          last
        />
      </Card>
      <Button
        kind="second"
        label={Globals.translate('overview.log_out')}
        onPress={() => loginStore.logout()}
        style={styles.logout}
      />
    </>
  )
})

const styles = createStyle({
  rewards: { marginVertical: 8 },
  lock: { color: '@light2' },
  selectedLock: { color: '@white' },
  note: { margin: 12, fontSize: 12, lineHeight: 16, color: '@light2' },
  logout: { marginHorizontal: 8, marginBottom: 16 },
})
