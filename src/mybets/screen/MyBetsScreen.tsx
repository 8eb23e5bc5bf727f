/*
 * Draws the customer's bets under three tabs, with a link to the archived transactions above the
 * list. A press on a tab goes to the model, which switches the list and fetches it, and the screen
 * redraws from the model's new tab. LoadState receives that list along with what to draw while it
 * loads, when it fails and when it is empty; the cards are drawn through its child function.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { BetsSkeleton } from '@/mybets/BetsSkeleton'
import { presenter } from '@/ui/binding/presenter'
import { LoadState } from '@/ui/feedback/LoadState'
import { StatusBlock } from '@/ui/feedback/StatusBlock'
import { PageList } from '@/ui/layout/PageList'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedText, ThemedView } from '@/ui/theme/themed'
import { Variables } from '@/ui/theme/Variables'
import { MyBetCard } from './MyBetCard'
import { MyBetsPM } from './MyBetsPM'

/**
 * In display order; the model starts on the middle one. The tab values also complete the
 * translation key of the empty hint, so a new tab needs a text there too.
 */
const tabs = [
  { tab: 'cashout', label: 'betslip.tabs.cashout' },
  { tab: 'open', label: 'betslip.tabs.open_bets' },
  { tab: 'settled', label: 'betslip.tabs.closed_bets' },
] as const

/**
 * LoadState is keyed by the tab, so a switch mounts a new one and no state of the previous list
 * carries over.
 */
export const MyBetsScreen = presenter(MyBetsPM, function MyBetsScreen({ pm }) {
  // The tabs are 33 high, and the hit slop of 6 above and below makes 45 to touch. The link's
  // handler is passed without a wrapper, which works because the model binds its methods.
  return (
    <ThemedView style={styles.screen}>
      <ThemedView accessibilityRole="tablist" style={styles.tabs}>
        {tabs.map(({ tab, label }) => (
          <ThemedButton
            key={tab}
            accessibilityRole="tab"
            aria-selected={tab === pm.tab}
            hitSlop={{ top: 6, bottom: 6 }}
            style={[styles.tab, tab === pm.tab && styles.selectedTab]}
            onPress={() => pm.setTab(tab)}
          >
            <ThemedText style={[styles.tabText, tab === pm.tab && styles.selectedText]}>
              {Globals.translate(label)}
            </ThemedText>
          </ThemedButton>
        ))}
      </ThemedView>
      <ThemedButton
        accessibilityRole="link"
        style={styles.link}
        to="/HISTORICAL_TRANSACTIONS"
        onPress={pm.archivedTransactions}
      >
        <ThemedText style={styles.linkText}>{Globals.translate('header.wallet_menu.archived_transactions')}</ThemedText>
      </ThemedButton>
      <LoadState
        key={pm.tab}
        of={pm.list}
        loading={<BetsSkeleton />}
        errorTitle={Globals.translate('mybets.not_loaded')}
        empty={
          <StatusBlock
            icon="ticket"
            title={Globals.translate('mybets.no_bets_to_show')}
            text={Globals.translate(`mybets.empty_hint.${pm.tab}`)}
          />
        }
      >
        {() => <Cards pm={pm} />}
      </LoadState>
    </ThemedView>
  )
})

/**
 * An observer of its own: the bets are read here and not in the screen, so a changed bet list can
 * redraw the cards without the tabs.
 */
const Cards = observer(function Cards({ pm: { betData, tab } }: { pm: MyBetsPM }) {
  // Cards are reused among bets with the same number of legs, which keeps the number of rows and
  // roughly the height. The estimate is larger on the cash-out tab, where the cash-out block adds
  // to each card.
  return (
    <PageList
      data={betData}
      keyExtractor={({ id }) => String(id)}
      renderItem={({ item }) => <MyBetCard bet={item} isCashout={tab === 'cashout'} />}
      getItemType={({ betParts }) => String(betParts.length)}
      estimatedItemSize={tab === 'cashout' ? 400 : 300}
      contentContainerStyle={{ paddingBottom: Variables.MyBets.paddingBottom }}
      ListFooterComponent={
        tab === 'settled' ? (
          // In the list's own footer, which is no flex box, a text would be inline and lose its padding.
          <ThemedView>
            <ThemedText style={styles.footer}>{Globals.translate('mybets.recent_only')}</ThemedText>
          </ThemedView>
        ) : null
      }
      // Cards may hold no control, and a keyboard must still be able to scroll them.
      tabIndex={0}
    />
  )
})

const styles = createStyle({
  screen: { flex: 1 },
  tabs: { paddingTop: 12, paddingHorizontal: 12, flexDirection: 'row', gap: 8 },
  tab: {
    flex: 1,
    height: 33,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 6,
    backgroundColor: '@dark4',
  },
  selectedTab: { backgroundColor: '#23934A' },
  tabText: { fontSize: 14, fontWeight: '700' },
  selectedText: { color: '@black' },
  link: { height: 44, paddingHorizontal: 12, alignSelf: 'flex-end', justifyContent: 'center' },
  linkText: { fontSize: 13, fontWeight: '700', color: '@up' },
  footer: {
    padding: 16,
    fontSize: 14,
    lineHeight: 20,
    fontWeight: '700',
    textAlign: 'center',
    color: '@noBetsTextColor',
  },
})
