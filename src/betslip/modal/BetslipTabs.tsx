/*
 * Draws the modal's two kinds of tab bar from one shared `Tab`. The product bar reads and switches
 * the active product directly in the betslip store. The sub-tab bar goes through its presenter
 * model, which adds the labels and the tracking of presses. It can consist of a main row and a
 * second row, and either can be absent.
 */
import { observer } from 'mobx-react-lite'
import type { BetslipTab } from '@/base/modalSlots'
import { betslipStore } from '@/betslip/betslipStore'
import { presenter } from '@/ui/binding/presenter'
import { CloseButton } from '@/ui/controls/IconButton'
import { Badge } from '@/ui/feedback/Badge'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedText, ThemedView } from '@/ui/theme/themed'
import { BetslipSubTabsPM } from './BetslipSubTabsPM'

/** One tab for each product that has a slip. */
export const BetslipTabs = observer(function BetslipTabs() {
  // The badge shows the slip's number of single bets, the same figure on each product's tab.
  return (
    <ThemedView accessibilityRole="tablist" style={[styles.row, styles.productRow]}>
      {betslipStore.tabs.map((tab) => (
        <Tab
          key={tab}
          label={tab.toUpperCase()}
          count={betslipStore.singleBetCount}
          isActive={tab === betslipStore.activeTab}
          onPress={() => betslipStore.toggleBetslipTab(tab)}
        />
      ))}
    </ThemedView>
  )
})

/**
 * The main row appears when the store has main tabs and also carries a button that closes the
 * modal. The second row follows the model's `showMyBetsSubTabs`.
 */
export const BetslipSubTabs = presenter(BetslipSubTabsPM, function BetslipSubTabs({ pm }) {
  // Both rows build their tabs here and compare them with the same active tab, so a tab that is in
  // both, such as 'open', is highlighted in both.
  const tabOf = (tab: BetslipTab, count?: number) => (
    <Tab
      key={tab}
      label={pm.getTabText(tab)}
      count={count}
      isActive={tab === pm.activeTab}
      onPress={() => pm.onTabPress(tab)}
    />
  )
  // The close button stands beside the tab list and not in it, so that the element with the
  // `tablist` role holds nothing but tabs. Only the slip's tab gets a count here.
  return (
    <>
      {pm.mainTabs.length > 0 && (
        <ThemedView style={styles.row}>
          <ThemedView accessibilityRole="tablist" style={styles.tabs}>
            {pm.mainTabs.map((tab) => tabOf(tab, tab === 'slip' ? betslipStore.singleBetCount : undefined))}
          </ThemedView>
          <CloseButton
            icon="chevron-down"
            color="@betslipModalHeaderCloseIcon"
            onPress={() => betslipStore.toggleBetslipModal(false)}
          />
        </ThemedView>
      )}
      {pm.showMyBetsSubTabs && (
        <ThemedView accessibilityRole="tablist" style={styles.row}>
          {pm.tabs.map((tab) => tabOf(tab))}
        </ThemedView>
      )}
    </>
  )
})

interface TabProps {
  label: string
  /**
   * Undefined leaves the badge out. Zero is a count like any other and is still handed to the
   * badge.
   */
  count: number | undefined
  isActive: boolean
  onPress: () => void
}

function Tab({ label, count, isActive, onPress }: TabProps) {
  return (
    <ThemedButton
      accessibilityRole="tab"
      aria-selected={isActive}
      style={[styles.tab, isActive && styles.activeTab]}
      onPress={onPress}
    >
      <ThemedText numberOfLines={1} style={[styles.label, isActive && styles.activeLabel]}>
        {label}
      </ThemedText>
      {count !== undefined && <Badge value={count} />}
    </ThemedButton>
  )
}

/**
 * `productRow` comes after `row` in the style list, so its background wins. Every tab has the
 * 2-wide bottom border and the active one changes only colours, so switching tabs doesn't move the
 * labels.
 */
const styles = createStyle({
  row: { flexDirection: 'row', backgroundColor: '@betslipModalSubTabsBackground' },
  productRow: { backgroundColor: '@betslipModalTabsBackground' },
  tabs: { flex: 1, flexDirection: 'row' },
  tab: {
    flex: 1,
    height: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    borderBottomWidth: 2,
    borderBottomColor: '@dark4',
  },
  activeTab: { borderBottomColor: '@bc1', backgroundColor: '@betslipModalTabsActiveBackground' },
  label: { fontSize: 14, fontWeight: '700', color: '@betslipModalTabsLabelText' },
  activeLabel: { color: '@betslipModalSubTabsText' },
})
