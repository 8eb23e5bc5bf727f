import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { Globals } from '@/base/Globals'
import { startLateFeatures } from '@/base/hook'
import { betslipStore } from '@/betslip/betslipStore'
import { PageSkeleton } from '@/ui/feedback/PageSkeleton'
import { StatusBlock } from '@/ui/feedback/StatusBlock'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedKeyboardAwareScrollView, ThemedView } from '@/ui/theme/themed'
import { BetTypeTabs } from './classicParts'
import { betListView, type BetListTab } from './modalSlots'

/** The slip or a list of placed bets, by the active sub-tab. The lists are virtualised, so they scroll themselves. */
export const BetslipContent = observer(function BetslipContent() {
  const tab = betslipStore.activeSportsTab
  const isList = tab === 'open' || tab === 'settled' || tab === 'cashout'
  return <ThemedView style={styles.content}>{isList ? <BetList tab={tab} /> : <Slip />}</ThemedView>
})

const BetList = observer(function BetList({ tab }: { tab: BetListTab }) {
  useEffect(() => void startLateFeatures(), [])
  const List = betListView(tab)
  return List ? <List /> : <PageSkeleton />
})

const Slip = observer(function Slip() {
  // Layout v2 scrolls inside its own tabs.
  if (Globals.Features('betslip.v2')) return betslipStore.isBetslipTabSelected && <BetslipSlipContent />
  return (
    <ThemedKeyboardAwareScrollView>
      <BetslipSlipContent />
    </ThemedKeyboardAwareScrollView>
  )
})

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
