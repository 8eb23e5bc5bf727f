/*
 * Shows one bet in full: a strip with its time and a rebet button, the selection or a summary of
 * the legs, the amounts, and whatever can still be done with the bet. The kind of list decides
 * between a status label and the cash-out controls, and a feature setting decides which version of
 * those controls is used. Only the unfolding of the legs and that version are kept as state here.
 * The rest is read from the bet record and the cash-out store on each render, which the observer
 * repeats when observable values change.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { Globals } from '@/base/Globals'
import type { BetListTab } from '@/betslip/modal/modalSlots'
import { BetSwapSellButton } from '@/mybets/betSwap/BetSwapSellButton'
import { CashoutButton, CashoutRejectionStatus, CashoutSuccessStatus } from '@/mybets/cashout/CashoutButton'
import { CashoutV2 } from '@/mybets/cashout/CashoutV2'
import { formatTime } from '@/mybets/formatTime'
import { filterRebets, type BetRecord } from '@/mybets/stores/betRecords'
import { cashoutStore } from '@/mybets/stores/cashoutStore'
import { fetchRebet } from '@/mybets/stores/fetchRebet'
import { marketplace } from '@/platform/nativeModules/marketplace'
import { SettledBetStatusLozenge } from '@/ui/header/headerKit'
import { useIsNarrow } from '@/ui/layout/useIsNarrow'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import { BetPartRow, MultipleBetInfo, SingleBetInfo } from './BetInfo'
import { amountLines } from './betTexts'

/**
 * A status outside this set gets no label at all, so a new one has to be added here before it
 * shows.
 */
const labelledStatuses = new Set(['WIN', 'LOSE', 'CANCELLED', 'CASHED', 'CLOSED', 'VOID', 'NOT_SET'])

/** Everything about one bet. Key it by the bet's id. */
export const BetHistoryItem = observer(function BetHistoryItem({ bet, kind }: { bet: BetRecord; kind: BetListTab }) {
  // Belongs to this one bet. Without the key by bet id, a recycled row would show the next bet
  // with its legs already unfolded.
  const [showParts, setShowParts] = useState(false)
  // Read once, when the item mounts, so that the two versions of the cash-out can't swap while the
  // customer is using one.
  const [isV2CashoutEnabled] = useState(() => Globals.Features('cashout.V2'))
  const isNarrow = useIsNarrow()
  const { id, betParts, displayStatus } = bet
  // Undefined for a single without parts as well. Such a bet falls back to the summary for
  // multiples, and gets no toggle, since there are no legs to unfold.
  const single = bet.type === 'SINGLE' ? betParts[0] : undefined
  const withCashoutButton = kind === 'cashout'
  // Empty when the server left the time out. The strip then appears only if there is a rebet
  // button to put in it.
  const time = formatTime(bet.betTime)
  // The checks run from left to right, so the bet itself is only examined in the open list and
  // with the feature on.
  const canRebet = kind === 'open' && Globals.Features('rebet') && filterRebets(bet)
  // A bet can be fully cashed out while its record isn't marked as settled yet. Asking the
  // cash-out store too takes the sell button away in that interval.
  const isStillOpen = !bet.isSettled && !cashoutStore.isFullyCashedOut(id)
  // The older cash-out is split: its button and success message stand among the amounts, its
  // rejection below at full width. The newer one is a single block below. The amounts are keyed by
  // label, so no two lines of a bet may share one, and the first line takes the stake's colours
  // whatever it holds. Legs are keyed by place, which relies on their order staying the same.
  return (
    <ThemedView style={styles.item}>
      {(time || canRebet) && (
        <ThemedView style={styles.strip}>
          <ThemedText style={styles.time}>{time}</ThemedText>
          {canRebet && (
            <ThemedButton hitSlop={10} style={styles.rebet} onPress={() => void fetchRebet(bet)}>
              <ThemedText style={styles.rebetText}>REBET</ThemedText>
            </ThemedButton>
          )}
        </ThemedView>
      )}

      <ThemedView style={[styles.main, isNarrow && styles.narrowMain]}>
        <ThemedView style={!isNarrow && [styles.info, single ? styles.singleInfo : styles.multipleInfo]}>
          {single ? <SingleBetInfo bet={bet} betPart={single} /> : <MultipleBetInfo bet={bet} />}
        </ThemedView>
        <ThemedView style={styles.amounts}>
          {!withCashoutButton && labelledStatuses.has(displayStatus) && (
            <SettledBetStatusLozenge status={displayStatus} />
          )}
          {withCashoutButton && !isV2CashoutEnabled && (
            <>
              <CashoutButton betId={id} />
              <CashoutSuccessStatus betId={id} />
            </>
          )}
          {amountLines(bet).map(({ label, amount }, line) => (
            <ThemedText key={label} style={[styles.label, line === 0 && styles.stakeLabel]}>
              {label} <ThemedText style={[styles.amount, line === 0 && styles.stake]}>{amount}</ThemedText>
            </ThemedText>
          ))}
          {!single && betParts.length > 0 && (
            <ThemedButton
              accessibilityLabel={Globals.translate('mybets.selections')}
              aria-expanded={showParts}
              hitSlop={{ top: 8, bottom: 8 }}
              style={styles.toggle}
              onPress={() => setShowParts(!showParts)}
            >
              <ThemedText style={styles.label}>{Globals.translate('mybets.selections')}</ThemedText>
              <ThemedEntypoIcon name={showParts ? 'chevron-up' : 'chevron-down'} size={16} style={styles.chevron} />
            </ThemedButton>
          )}
        </ThemedView>
      </ThemedView>

      {withCashoutButton && (isV2CashoutEnabled ? <CashoutV2 betId={id} /> : <CashoutRejectionStatus betId={id} />)}
      {showParts && betParts.map((leg, place) => <BetPartRow key={place} betPart={leg} buildABet={bet.buildABet} />)}
      {Globals.Features('betSwap.enabled') && marketplace.BSKButton && isStillOpen && <BetSwapSellButton betId={id} />}
    </ThemedView>
  )
})

/**
 * The small buttons reach a height of 44 through their hitSlop: 24 + 10 + 10 for the rebet button,
 * 28 + 8 + 8 for the toggle. The toggle's automatic top margin pushes it to the bottom of the
 * amounts when the column beside them is taller.
 */
const styles = createStyle({
  item: {
    paddingHorizontal: 12,
    paddingBottom: 11,
    borderBottomWidth: 1,
    borderBottomColor: '@betslipReceiptItemDetailsContainerBorder',
    backgroundColor: '@betslipReceiptItemContainer',
  },
  strip: {
    height: 36,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    borderBottomWidth: 1,
    borderBottomColor: '@betslipReceiptItemHeaderBorder',
    backgroundColor: '@betslipReceiptItemHeaderBackground',
  },
  time: { fontSize: 12, color: '@betslipReceiptItemHeaderText' },
  rebet: {
    height: 24,
    paddingHorizontal: 10,
    justifyContent: 'center',
    borderRadius: 3,
    backgroundColor: '@betslipReceiptItemRebetButtonContainer',
  },
  rebetText: { fontSize: 12, fontWeight: '700', color: '@betslipReceiptItemButtonText' },
  main: { paddingTop: 10, flexDirection: 'row', gap: 6, backgroundColor: '@betslipReceiptItemEventInfoBackground' },
  narrowMain: { flexDirection: 'column', gap: 8 },
  info: { flex: 1, paddingRight: 5, borderRightWidth: 1 },
  singleInfo: { borderRightColor: '@betslipHistorySingleBetInfoContainerBorder' },
  multipleInfo: { borderRightColor: '@betslipHistoryMultipleBetInfoContainerBorder' },
  amounts: { alignItems: 'flex-end', gap: 4 },
  label: { fontSize: 12, lineHeight: 18, color: '@betslipReceiptItemLabelText' },
  stakeLabel: { color: '@betslipReceiptItemStakeLabelText' },
  amount: { fontWeight: '700', color: '@betslipReceiptItemReturnsAmountText' },
  stake: { color: '@betslipReceiptItemStakeAmountText' },
  toggle: { height: 28, marginTop: 'auto', flexDirection: 'row', alignItems: 'center', gap: 4 },
  chevron: { color: '@betslipReceiptItemDropDownIcon' },
})
