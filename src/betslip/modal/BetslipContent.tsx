/*
 * Fills the modal's body with the slip, its empty state or a list of placed bets. The active
 * sub-tab is looked up in a map of lazily loaded lists, and a tab without an entry, such as
 * 'slip', falls back to the slip. The slip then shows its bet types or the empty message, by the
 * store's count of single bets.
 */
import { observer } from 'mobx-react-lite'
import type { ComponentType } from 'react'
import { Globals } from '@/base/Globals'
import { startLateFeatures } from '@/base/hook'
import { betslipStore } from '@/betslip/betslipStore'
import { PageSkeleton } from '@/ui/feedback/PageSkeleton'
import { StatusBlock } from '@/ui/feedback/StatusBlock'
import { AwaitingFeatures } from '@/ui/lazy/AwaitingFeatures'
import { lazyView } from '@/ui/lazy/lazyView'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'
import { BetTypeTabs } from './classicParts'
import { loadBetList, type BetListTab } from './modalSlots'

const lazyList = (tab: BetListTab) =>
  lazyView(
    async () => {
      // The slot gives undefined until the owning feature has started. In that case the late
      // features are started and the slot is asked a second time.
      const List = await (loadBetList(tab) ?? startLateFeatures()?.then(() => loadBetList(tab)))
      // Still nothing after the second try becomes an error, so that the loader never resolves
      // without a component.
      if (!List) throw new Error('The lists of placed bets have not started')
      return List
    },
    { kind: 'page', loading: <AwaitingFeatures Loading={PageSkeleton} /> },
  )

/**
 * Built once for the module, so each tab keeps the same component between renders. Calling
 * `lazyList` while rendering would give React a new type each time and remount the list.
 */
const lists = new Map<unknown, ComponentType>(
  (['open', 'settled', 'cashout'] as const).map((tab) => [tab, lazyList(tab)]),
)

/** The slip or a list of placed bets, by the active sub-tab. The lists are virtualised, so they scroll themselves. */
export const BetslipContent = observer(function BetslipContent() {
  const List = lists.get(betslipStore.activeSportsTab)
  return <ThemedView style={styles.content}>{List ? <List /> : <BetslipSlipContent />}</ThemedView>
})

/** Each bet type's list scrolls under its tab. */
const BetslipSlipContent = observer(function BetslipSlipContent() {
  return betslipStore.singleBetCount ? <BetTypeTabs /> : <EmptyBetslipView />
})

function EmptyBetslipView() {
  return (
    <StatusBlock
      icon="receipt"
      title={Globals.translate('betslip.empty')}
      text={Globals.translate('betslip.empty_hint')}
    />
  )
}

const styles = createStyle({ content: { flex: 1, backgroundColor: '@betslipModalScrollViewBackground' } })
