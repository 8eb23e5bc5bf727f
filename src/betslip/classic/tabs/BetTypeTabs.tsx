/*
 * Lets the user switch between kinds of bet and shows the list of the chosen kind. Layout v2 gets
 * a strip of tabs with one list below it, and the other layouts get a pager that is handed all its
 * pages at once. Both are drawn from the same model class, which decides what can be chosen, while
 * the elements for the lists are kept here by bet type.
 */
import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { Globals } from '@/base/Globals'
import type { BetslipBetType } from '@/betslip/betslipConstants'
import { BetBuilderBetItem } from '@/betslip/classic/builder/BetBuilderBetItem'
import { classicStyles } from '@/betslip/classic/classicStyles'
import { MultiplesList } from '@/betslip/classic/lists/MultiplesList'
import { SinglesList } from '@/betslip/classic/lists/SinglesList'
import { TeaserBetsList } from '@/betslip/classic/lists/TeaserBetsList'
import { placeBetStore } from '@/betslip/placeBetStore'
import { presenter } from '@/ui/binding/presenter'
import { ContentTabs } from '@/ui/controls/ContentTabs'
import { outOfReach } from '@/ui/layout/outOfReach'
import { useIsNarrow } from '@/ui/layout/useIsNarrow'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedText, ThemedView } from '@/ui/theme/themed'
import { BetTypeTabsPM } from './BetTypeTabsPM'

/**
 * The Record type demands an entry for each bet type, so a new type fails to compile until it has
 * a list. The elements are created once and take no props from the tabs.
 */
const lists: Record<BetslipBetType, ReactNode> = {
  singles: <SinglesList />,
  multiple: <MultiplesList showCombiBets />,
  system_bets: <MultiplesList showSystemBets />,
  teaser: <TeaserBetsList />,
  bet_builder: <BetBuilderBetItem />,
}

/**
 * The pager has no page of its own for system bets, so its parlay page shows both kinds.
 */
const pagerLists = { ...lists, multiple: <MultiplesList showCombiBets showSystemBets /> }

/**
 * The kinds of bet that the slip can be placed as, above the list of the chosen kind. While a bet is on its way, neither
 * can be changed.
 */
export const BetTypeTabs = observer(function BetTypeTabs() {
  // Spreading false adds no props, so the extra props apply only while a bet is being placed. The
  // locked style also stops touches through pointerEvents.
  const { inProgress } = placeBetStore
  return (
    <ThemedView {...(inProgress && outOfReach)} style={[classicStyles.fill, inProgress && styles.locked]}>
      {Globals.Features('betslip.v2') ? <BetTypeStrip /> : <BetTypePager />}
    </ThemedView>
  )
})

/**
 * The model's pages carry only type, title and flags, and the list is added here by type.
 */
const BetTypePager = presenter(BetTypeTabsPM, function BetTypePager({ pm }) {
  return (
    <ContentTabs
      tabsContent={pm.pages.map((page) => ({ ...page, value: pagerLists[page.type] }))}
      initialPage={pm.initialPage}
      onChangeTab={pm.onChangePage}
    />
  )
})

/**
 * The key on the list's view makes React mount a new list for each tab. Parlays and system bets
 * use the same component in the same place, so without the key one would take over the other's
 * local state.
 */
const BetTypeStrip = presenter(BetTypeTabsPM, function BetTypeStrip({ pm }) {
  const { selectedTab } = pm
  // On narrow screens the cells start from the width of their titles and not from equal shares.
  const isNarrow = useIsNarrow()
  return (
    <>
      <ThemedView accessibilityRole="tablist" style={styles.strip}>
        {pm.tabs
          .filter(({ visible }) => visible)
          .map(({ type, title, enabled }) => (
            <ThemedButton
              key={type}
              accessibilityRole="tab"
              aria-selected={type === selectedTab}
              disabled={!enabled}
              hitSlop={{ top: 3, bottom: 3 }}
              style={[styles.tab, isNarrow && styles.fitted, !enabled && styles.disabled]}
              onPress={() => pm.onTabPress(type)}
            >
              <ThemedText numberOfLines={1} style={styles.title}>
                {title}
              </ThemedText>
              <ThemedView style={[styles.underline, type === selectedTab && styles.activeUnderline]} />
            </ThemedButton>
          ))}
      </ThemedView>
      <ThemedView key={selectedTab} style={classicStyles.fill}>
        {lists[selectedTab]}
      </ThemedView>
    </>
  )
})

/**
 * A tab's height of 40 and its hitSlop of 3 above and below fill the strip's 46, so these numbers
 * change together.
 */
const styles = createStyle({
  locked: { opacity: 0.6, pointerEvents: 'none' },
  strip: { height: 46, flexDirection: 'row', alignItems: 'center', backgroundColor: '@black' },
  tab: { flexGrow: 1, flexBasis: 0, height: 40, alignItems: 'center', justifyContent: 'center', gap: 4 },
  // Equal cells would cut the longest title.
  fitted: { flexBasis: 'auto' },
  disabled: { opacity: 0.6 },
  title: { fontSize: 13, lineHeight: 18, fontWeight: '600', color: '@white' },
  underline: { width: 27, height: 1 },
  activeUnderline: { backgroundColor: '@white' },
})
