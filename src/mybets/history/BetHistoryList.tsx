import { observer } from 'mobx-react-lite'
import { useEffect, useMemo, useState } from 'react'
import { oncePerBurst } from '@/base/oncePerBurst'
import type { BetListTab } from '@/betslip/modal/modalSlots'
import type { BetRecord } from '@/mybets/stores/betRecords'
import { openBetsStore } from '@/mybets/stores/openBetsStore'
import { settledBetsStore } from '@/mybets/stores/settledBetsStore'
import { Blank } from '@/ui/controls/Blank'
import { HALF_SECOND } from '@/ui/format/durations'
import { PageList } from '@/ui/layout/PageList'
import { useIsNarrow } from '@/ui/layout/useIsNarrow'
import { useModalInsets } from '@/ui/overlays/useModalInsets'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import { BetHistoryItem } from './BetHistoryItem'
import { rowTexts } from './betTexts'

const gap = 4
const headerHeight = 44
/** With the slip's id on a line of its own. */
const narrowHeaderHeight = 60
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
  const isNarrow = useIsNarrow()
  // The list reports its end several times in a row.
  const renderFurtherBets = useMemo(() => oncePerBurst(() => pagedStores[kind]?.renderMore(), HALF_SECOND), [kind])
  useEffect(() => renderFurtherBets.cancel, [renderFurtherBets])
  return (
    <PageList
      data={bets}
      keyExtractor={({ id }) => String(id)}
      extraData={opened}
      renderItem={({ item }) => <BetPanel bet={item} kind={kind} isOpen={isOpen(item)} setOpen={setOpen} />}
      // The open rows must not count towards the estimate of the closed ones.
      getItemType={(bet) => (isOpen(bet) ? 'open' : 'closed')}
      estimatedItemSize={(isNarrow ? narrowHeaderHeight : headerHeight) + gap}
      drawDistance={drawDistance}
      style={fill}
      contentContainerStyle={{ paddingBottom: bottom + 8 }}
      onEndReached={renderFurtherBets}
      onEndReachedThreshold={0.5}
    />
  )
}

interface BetPanelProps {
  bet: BetRecord
  kind: BetListTab
  isOpen: boolean
  setOpen: (id: number, open: boolean) => void
}

const BetPanel = observer(function BetPanel({ bet, kind, isOpen, setOpen }: BetPanelProps) {
  const isNarrow = useIsNarrow()
  const { title, returns, slipId } = rowTexts(bet)
  return (
    <ThemedView style={styles.row}>
      <ThemedView style={styles.panel}>
        <ThemedButton
          aria-expanded={isOpen}
          style={[styles.header, isNarrow && styles.narrowHeader]}
          onPress={() => setOpen(bet.id, !isOpen)}
        >
          <ThemedView style={styles.texts}>
            <ThemedText style={styles.title}>{title}</ThemedText>
            <Blank />
            <ThemedText style={styles.details}>
              {[returns, slipId].filter(Boolean).join(isNarrow ? '\n' : ' · ')}
            </ThemedText>
          </ThemedView>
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
    minHeight: headerHeight,
    paddingHorizontal: 12,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    backgroundColor: '@betslipModalBetItemHeaderBackground',
  },
  narrowHeader: { minHeight: narrowHeaderHeight },
  texts: { flex: 1 },
  title: { fontSize: 14, lineHeight: 20, fontWeight: '600', color: '@betslipModalBetItemHeaderText' },
  details: { fontSize: 12, lineHeight: 16, color: '@betslipReceiptItemHeaderText' },
  plus: { color: '@betslipModalBetItemHeaderChevron' },
  minus: { color: '@betslipModalBetItemHeaderChevronActive' },
})
