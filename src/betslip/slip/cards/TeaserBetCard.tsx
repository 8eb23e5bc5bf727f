/*
 * Provides the two parts of a teaser card: a header that steps the points and a row for a leg.
 * Both read the points from bet.teaserPrice, so when these change, the header's number and the
 * teased line of the legs change together. A leg is covered and removed by itself, as its overlay
 * and remove button take a single selection.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { teasedLine } from '@/betslip/legs/teasedLine'
import { betslipPackageColors as colors } from '@/betslip/slip/betslipPackageColors'
import type { Bet, SelectionNode } from '@/core'
import { formatSport } from '@/ui/format/texts'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import { RemoveButton } from './RemoveButton'
import { SelectionRow } from './SelectionRow'
import { SuspendedOverlay } from './SuspendedOverlay'

/** Selects the teaser's points; the price follows. */
export const TeaserHeader = observer(function TeaserHeader({ bet }: { bet: Bet }) {
  // The first selection speaks for the whole teaser. The name of its Sport is preferred, and only
  // if that is null or undefined is the event's sport text formatted instead.
  const event = bet.selections[0]?.event
  // An index of -1 means that there is no step that way. The test has to be for -1 and not for a
  // falsy value, or index 0 would disable the button too. The handlers are passed on detached from
  // the bet, so they must work without it as their receiver.
  return (
    <ThemedView style={styles.header}>
      <ThemedText style={styles.sport}>{event?.Sport?.name ?? formatSport(event?.sport ?? '')}</ThemedText>
      <ThemedView style={styles.stepper}>
        <Step kind="less" onPress={bet.prevTeaserIndex === -1 ? undefined : bet.onDecreaseTeaserPoint} />
        <ThemedText style={styles.points}>{bet.teaserPrice.point}</ThemedText>
        <Step kind="more" onPress={bet.nextTeaserIndex === -1 ? undefined : bet.onIncreaseTeaserPoint} />
      </ThemedView>
    </ThemedView>
  )
})

/**
 * Without onPress the button stays in place, dimmed and disabled. The kind is also part of the
 * translation key: "less" gives "betslip.teaser.less_points".
 */
function Step({ kind, onPress }: { kind: 'less' | 'more'; onPress: (() => void) | undefined }) {
  // The hit slop brings the touch area to 44 by 44: 36 + 4 + 4 wide and 32 + 6 + 6 high.
  return (
    <ThemedButton
      accessibilityLabel={Globals.translate(`betslip.teaser.${kind}_points`)}
      disabled={!onPress}
      hitSlop={{ top: 6, right: 4, bottom: 6, left: 4 }}
      onPress={onPress}
      style={[styles.step, !onPress && styles.noStep]}
    >
      <ThemedEntypoIcon name={kind === 'less' ? 'minus' : 'plus'} size={16} color={colors.text.primary} />
    </ThemedButton>
  )
}

export const TeaserLeg = observer(function TeaserLeg({ bet, selection }: { bet: Bet; selection: SelectionNode }) {
  const { from, to } = teasedLine(selection, bet.teaserPrice.point)
  // The arrow between the two lines has no text, so a screen reader gets both as one label.
  return (
    <SuspendedOverlay selection={selection} closeOnLeft>
      <ThemedView style={styles.leg}>
        <ThemedView style={styles.selection}>
          <SelectionRow selection={selection} />
        </ThemedView>
        <ThemedView accessible accessibilityLabel={`${from}, ${to}`} style={styles.lines}>
          <ThemedText style={styles.from}>{from}</ThemedText>
          <ThemedEntypoIcon name="arrow-right" size={14} color={colors.brands.b1} />
          <ThemedText style={styles.to}>{to}</ThemedText>
        </ThemedView>
        <RemoveButton selection={selection} />
      </ThemedView>
    </SuspendedOverlay>
  )
})

const styles = createStyle({
  header: {
    minHeight: 44,
    paddingHorizontal: 12,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    borderBottomWidth: 1,
    borderBottomColor: '@dark3',
  },
  sport: { fontSize: 14, lineHeight: 20, fontWeight: '600', color: colors.text.primary },
  stepper: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  step: {
    width: 36,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 6,
    backgroundColor: colors.bg3,
  },
  noStep: { opacity: 0.5 },
  points: {
    minWidth: 40,
    fontSize: 14,
    lineHeight: 32,
    fontWeight: '700',
    textAlign: 'center',
    borderRadius: 6,
    color: colors.text.primary,
    backgroundColor: colors.bg3,
  },
  leg: { flexDirection: 'row', borderBottomWidth: 1, borderBottomColor: '@dark3' },
  selection: { flex: 1, minWidth: 0, paddingVertical: 10, paddingLeft: 12 },
  lines: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  from: { fontSize: 12, lineHeight: 16, color: colors.text.secondary },
  to: { fontSize: 15, lineHeight: 20, fontWeight: '700', color: colors.text.primary },
})
