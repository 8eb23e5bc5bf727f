/*
 * Holds the shared parts of a selection row: its frame, its texts, the ways to remove it, the
 * stake and the status bars. All state is in the `BetslipSelectionPM` that the row passes around.
 * Removal takes one of two routes, set by `isTwoStepsBetRemove`: a close button that removes at
 * once, or a long press that sets `isDeleteMode`, upon which the frame lays the Remove and Cancel
 * buttons over the row. Parts that don't apply render nothing, so a layout can place them without
 * checks of its own.
 */
import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { Globals } from '@/base/Globals'
import { classicStyles } from '@/betslip/classic/classicStyles'
import { BetStakeInput } from '@/betslip/classic/stake/BetStakeInput'
import { FreeBetSelector } from '@/betslip/classic/stake/FreeBetSelector'
import { pressArea } from '@/betslip/slip/heldPress'
import { Button } from '@/ui/controls/Button'
import { LiveRegion } from '@/ui/feedback/LiveRegion'
import type { IconProps } from '@/ui/icons/iconStyle'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedImage, ThemedText, ThemedView } from '@/ui/theme/themed'
import { BetRejectionError } from './BetRejectionError'
import type { BetslipSelectionPM } from './BetslipSelectionPM'

// The pieces that the layouts of a selection row are made of.

export interface RowProps {
  pm: BetslipSelectionPM
}

type RowWithChildren = RowProps & { children: ReactNode }

/** The row's box, with its rejection and the two-step removal. */
export const RowFrame = observer(function RowFrame(props: RowWithChildren & { hideRejection?: boolean | undefined }) {
  // A long press sets the delete mode whichever way of removal is on, so the overlay below has to
  // test both flags. It is the last child and positioned absolutely, which puts it on top of the
  // content and the rejection.
  const { pm, children, hideRejection } = props
  return (
    <ThemedView style={[styles.row, pm.props.hideStake && styles.noStake]}>
      <ThemedButton {...pressArea} style={styles.content} onLongPress={pm.onDeleteMode}>
        {children}
      </ThemedButton>
      {!hideRejection && <BetRejectionError bet={pm.bet.bet} />}
      {pm.isTwoStepsBetRemove && pm.isDeleteMode && (
        <SwipeToRemoveRow remove={pm.onRemoveItem} cancel={pm.onCancelDeleteMode} />
      )}
    </ThemedView>
  )
})

/**
 * What is bet on, dimmed while suspended. The row holds other controls and so can't be a button itself: this is where
 * keyboards and screen readers reach the removal.
 */
export const EventInfo = observer(function EventInfo({ pm, children }: RowWithChildren) {
  const style = [classicStyles.fill, pm.bet.isSuspended && styles.dimmed]
  // With the close button in the row there is nothing to hold for, so the texts stay a plain view
  // and add no stop for the keyboard.
  if (!pm.isTwoStepsBetRemove) return <ThemedView style={style}>{children}</ThemedView>
  // One text serves as the hint and as the name of the accessibility action. A long press, that
  // action and a press from the keyboard all lead to `onDeleteMode`, while a touch or click has a
  // `pageX` other than 0 and does nothing.
  const hint = Globals.translate('betslip.holdToRemove')
  return (
    <ThemedButton
      accessibilityHint={hint}
      accessibilityActions={[{ name: 'longpress', label: hint }]}
      style={style}
      onAccessibilityAction={pm.onDeleteMode}
      onLongPress={pm.onDeleteMode}
      // A press without coordinates comes from a key or a screen reader.
      onPress={({ nativeEvent }) => nativeEvent.pageX || pm.onDeleteMode()}
    >
      {children}
    </ThemedButton>
  )
})

/**
 * Fills the row's box and waits for a press on one of its two buttons. Both callbacks end the
 * delete mode, and `remove` then takes the selection off the slip by its id.
 */
function SwipeToRemoveRow({ remove, cancel }: { remove: () => void; cancel: () => void }) {
  return (
    <ThemedView style={styles.overlay}>
      <ThemedButton style={styles.remove} onPress={remove}>
        <ThemedEntypoIcon name="trash" size={22} color="white" />
        <ThemedText style={classicStyles.name}>Remove</ThemedText>
      </ThemedButton>
      <Button kind="second" label="Cancel" style={styles.cancel} onPress={cancel} />
    </ThemedView>
  )
}

/**
 * The button has only an icon, so its label names the selection and tells the rows' buttons apart
 * for a screen reader. The hit slop widens the target: 24 for the icon and 10 on either side make
 * 44.
 */
export function RemoveIcon({ icon, name, onPress }: { icon: IconProps['name']; name: string; onPress: () => void }) {
  return (
    <ThemedButton
      accessibilityLabel={Globals.translate('betslip.remove_selection', '', { name })}
      hitSlop={10}
      onPress={onPress}
    >
      <ThemedEntypoIcon name={icon} size={24} style={styles.icon} />
    </ThemedButton>
  )
}

/**
 * The counterpart of the long press: present only while the two-step removal is off, and it
 * removes without asking. Otherwise the result is `false`, which React renders as nothing.
 */
export const CloseButton = observer(function CloseButton({
  pm,
  icon = 'close',
}: RowProps & { icon?: IconProps['name'] }) {
  return !pm.isTwoStepsBetRemove && <RemoveIcon icon={icon} name={pm.name} onPress={pm.onRemoveItem} />
})

export const RowStake = observer(function RowStake({
  pm,
  hideWinnings = false,
}: RowProps & { hideWinnings?: boolean }) {
  const { bet, name } = pm
  // A row with a hidden stake gets no field at all, so its `hideWinnings` has no effect.
  if (pm.props.hideStake) return null
  return <BetStakeInput bet={bet} name={name} hideWinnings={hideWinnings} isSPBet={bet.hasSPSelection} />
})

/**
 * The presenter model decides on this: it takes a signed-in account, a row that is not part of a
 * combined bet, and a bet marked for free bets.
 */
export const RowFreeBet = observer(function RowFreeBet({ pm }: RowProps) {
  return pm.isShowFreeBet && <FreeBetSelector item={pm.bet} name={pm.name} />
})

/**
 * The same translated text is shown and given to the live region, so what is read out can't drift
 * from what is seen.
 */
export function SuspendedBar() {
  const text = Globals.translate('betslip.suspendedText')
  return (
    <LiveRegion urgent says={text} style={[styles.bar, styles.suspended]}>
      <ThemedEntypoIcon name="lock" size={16} color="white" />
      <ThemedText style={styles.barText}>{text}</ThemedText>
    </LiveRegion>
  )
}

/** Layout v2 also marks moved odds, and has a second design for both bars. */
export const SuspendedOddsChangeRow = observer(function SuspendedOddsChangeRow({ pm: { bet } }: RowProps) {
  const isOutlined = Globals.Features('betslip.suspendedDesign')
  // Suspension is tested before moved odds, so a row with both shows only that it is suspended.
  // The flag swaps the filled bar with its lock for an outlined one without an icon.
  if (bet.isSuspended && !isOutlined) return <SuspendedBar />
  if (bet.isSuspended)
    return (
      <LiveRegion urgent says="Suspended" style={[styles.bar, styles.plainBar, styles.outlined]}>
        <ThemedText style={[styles.barText, styles.changeText]}>Suspended</ThemedText>
      </LiveRegion>
    )
  // From here on the bet is open. Moved odds get the bar too, and a single entry in `movedLegs` is
  // enough to speak of a changed line instead of changed odds.
  if (!bet.oddsChanged) return null
  return (
    <ThemedView style={[styles.bar, isOutlined && styles.plainBar]}>
      <ThemedImage source="@odds_change" style={styles.barImage} />
      <ThemedText style={[styles.barText, styles.changeText]}>
        {Globals.translate(bet.bet.movedLegs.length ? 'betslip.error.line_changed' : 'betslip.odds_change')}
      </ThemedText>
    </ThemedView>
  )
})

/**
 * The bars combine these styles in arrays, where a later entry overrides an earlier one. `bar`
 * therefore has to come first, so that `suspended` or `plainBar` can replace its background, and
 * `barText` goes before `changeText` for the same reason.
 */
const styles = createStyle({
  row: { borderBottomWidth: 1, borderBottomColor: '@dark4', backgroundColor: '@betslipModalSportsItemBackground' },
  noStake: { backgroundColor: '@betslipModalSportsNoStakeItemBackground' },
  content: { padding: 12, gap: 8, cursor: 'auto' },
  dimmed: { opacity: 0.4 },
  overlay: {
    position: 'absolute',
    inset: 0,
    paddingRight: 12,
    flexDirection: 'row',
    alignItems: 'center',
    backgroundColor: '@lost',
  },
  remove: { flex: 1, height: '100%', paddingLeft: 16, flexDirection: 'row', alignItems: 'center', gap: 8 },
  cancel: { width: 96, borderColor: '@white' },
  icon: { color: '@light2' },
  bar: {
    minHeight: 28,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    borderRadius: 6,
    backgroundColor: '@dark5',
  },
  suspended: { backgroundColor: '@lost' },
  plainBar: { backgroundColor: '@betslipModalBackground' },
  outlined: { borderWidth: 1, borderColor: '@oddsChangeTextColor' },
  barImage: { width: 16, height: 16, tintColor: '@oddsChangeTextColor' },
  barText: { fontSize: 12, lineHeight: 16, fontWeight: '700', color: '@white' },
  changeText: { color: '@oddsChangeTextColor' },
})
