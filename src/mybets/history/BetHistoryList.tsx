import { observer } from 'mobx-react-lite'
import { useEffect, useRef, useState } from 'react'
import { Globals } from '@/base/Globals'
import type { BetListTab } from '@/betslip/modal/modalSlots'
import type { BetRecord } from '@/mybets/stores/betRecords'
import { openBetsStore } from '@/mybets/stores/openBetsStore'
import { settledBetsStore } from '@/mybets/stores/settledBetsStore'
import { HALF_SECOND } from '@/ui/format/utils'
import { PageList } from '@/ui/layout/PageList'
import { useModalInsets } from '@/ui/overlays/useModalInsets'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import { BetHistoryItem } from './BetHistoryItem'

const headerHeight = 44
const gap = 4
const closedHeight = headerHeight + gap
/** Three closed rows beyond the viewport. */
const drawDistance = 150

/** Without a height at its first layout, the list renders two rows first and the rest in a second pass. */
const fill = { flex: 1 }

const pagedStores = { open: openBetsStore, settled: settledBetsStore, cashout: undefined }

/** One collapsible panel for each bet. The first starts open. */
export function BetHistoryList({ bets, kind }: { bets: readonly BetRecord[]; kind: BetListTab }) {
  // By bet id and outside the rows, because rows are recycled.
  const [opened, setOpened] = useState<ReadonlyMap<number, boolean>>(new Map())
  const setOpen = (id: number, open: boolean) => setOpened((before) => new Map(before).set(id, open))
  const isOpen = ({ id }: BetRecord) => opened.get(id) === true
  // Recorded, so that the panel stays open when a newer bet arrives above it.
  if (bets[0] && !opened.has(bets[0].id)) setOpen(bets[0].id, true)

  const { bottom } = useModalInsets()
  const renderFurtherBets = useOncePerBurst(() => pagedStores[kind]?.renderMore())
  return (
    <PageList
      data={bets}
      keyExtractor={({ id }) => String(id)}
      extraData={opened}
      renderItem={({ item }) => <BetPanel bet={item} kind={kind} isOpen={isOpen(item)} setOpen={setOpen} />}
      // Closed rows need no measuring, and the open ones must not count towards their estimate.
      getItemType={(bet) => (isOpen(bet) ? 'open' : 'closed')}
      getFixedItemSize={(bet) => (isOpen(bet) ? undefined : closedHeight)}
      estimatedItemSize={closedHeight}
      drawDistance={drawDistance}
      style={fill}
      contentContainerStyle={{ paddingBottom: bottom + 8 }}
      onEndReached={renderFurtherBets}
      onEndReachedThreshold={0.5}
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
  isOpen: boolean
  setOpen: (id: number, open: boolean) => void
}

const BetPanel = observer(function BetPanel({ bet, kind, isOpen, setOpen }: BetPanelProps) {
  return (
    <ThemedView style={styles.row}>
      <ThemedView style={styles.panel}>
        <ThemedButton aria-expanded={isOpen} style={styles.header} onPress={() => setOpen(bet.id, !isOpen)}>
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
