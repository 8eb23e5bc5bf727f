import { LegendList } from '@legendapp/list/react-native'
import { observable, runInAction, type ObservableMap } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useEffect, useRef, useState } from 'react'
import { Globals } from '@/base/Globals'
import type { BetListTab } from '@/betslip/modal/modalSlots'
import type { BetRecord } from '@/mybets/stores/betRecords'
import { openBetsStore } from '@/mybets/stores/openBetsStore'
import { settledBetsStore } from '@/mybets/stores/settledBetsStore'
import { HALF_SECOND } from '@/ui/format/utils'
import { useModalInsets } from '@/ui/overlays/useModalInsets'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import { BetHistoryItem } from './BetHistoryItem'

const headerHeight = 44
const gap = 4

const pagedStores = { open: openBetsStore, settled: settledBetsStore, cashout: undefined }

/** One collapsible panel for each bet. The first starts open. */
export function BetHistoryList({ bets, kind }: { bets: readonly BetRecord[]; kind: BetListTab }) {
  // By bet id and outside the rows, because rows are recycled.
  const [toggled] = useState(() => observable.map<number, boolean>())
  const { bottom } = useModalInsets()
  const renderFurtherBets = useOncePerBurst(() => pagedStores[kind]?.renderMore())
  return (
    <LegendList
      data={bets}
      keyExtractor={({ id }) => String(id)}
      extraData={bets[0]?.id}
      renderItem={({ item, index }) => <BetPanel bet={item} kind={kind} startsOpen={index === 0} toggled={toggled} />}
      estimatedItemSize={headerHeight + gap}
      contentContainerStyle={{ paddingBottom: bottom + 8 }}
      onEndReached={renderFurtherBets}
      onEndReachedThreshold={0.5}
      recycleItems
    />
  )
}

/** Runs `work` half a second after the first of a burst of calls. */
function useOncePerBurst(work: () => void): () => void {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => () => clearTimeout(timer.current), [])
  return () => {
    timer.current ??= setTimeout(() => {
      timer.current = undefined
      work()
    }, HALF_SECOND)
  }
}

interface BetPanelProps {
  bet: BetRecord
  kind: BetListTab
  startsOpen: boolean
  toggled: ObservableMap<number, boolean>
}

const BetPanel = observer(function BetPanel({ bet, kind, startsOpen, toggled }: BetPanelProps) {
  const isOpen = toggled.get(bet.id) ?? startsOpen
  return (
    <ThemedView style={styles.row}>
      <ThemedView style={styles.panel}>
        <ThemedButton
          aria-expanded={isOpen}
          style={styles.header}
          onPress={() => runInAction(() => toggled.set(bet.id, !isOpen))}
        >
          <ThemedText style={styles.title}>
            {`${Globals.translate('mybets.column.slip_id')}: ${bet.id}`.toUpperCase()}
          </ThemedText>
          <ThemedEntypoIcon name={isOpen ? 'minus' : 'plus'} size={16} style={isOpen ? styles.minus : styles.plus} />
        </ThemedButton>
        {isOpen && <BetHistoryItem key={bet.id} bet={bet} kind={kind} />}
      </ThemedView>
    </ThemedView>
  )
})

const styles = createStyle({
  row: { paddingHorizontal: 8, paddingBottom: gap },
  panel: { borderRadius: 6, overflow: 'hidden' },
  header: {
    height: headerHeight,
    paddingHorizontal: 12,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    backgroundColor: '@betslipModalBetItemHeaderBackground',
  },
  title: { fontSize: 14, fontWeight: '700', color: '@betslipModalBetItemHeaderText' },
  plus: { color: '@betslipModalBetItemHeaderChevron' },
  minus: { color: '@betslipModalBetItemHeaderChevronActive' },
})
