/*
 * Draws the bar above a section of the slip and folds or unfolds the section on a press. It keeps
 * no state itself: the section's first bet holds it, is read here and is told to toggle. While the
 * section is folded, the bar stands in for the bets out of sight by showing their total stake and
 * whether one is suspended.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import type { Bet } from '@/core'
import { isGone } from '@/core/betslip/betslip'
import { formatMoney } from '@/core/money'
import { Blank } from '@/ui/controls/Blank'
import { Badge } from '@/ui/feedback/Badge'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import { betslipPackageColors as colors } from './betslipPackageColors'
import { shades } from './shades'
import type { SectionType } from './slipRows'

interface SectionHeaderProps {
  type: SectionType
  /** Holds the section's expanded state. */
  first: Bet
  /**
   * All bets of the section, folded or not, because the count badge shows in both states.
   */
  bets: readonly Bet[]
}

/**
 * Functions, not strings, so that the translation is looked up at render and not once at load.
 * `satisfies` turns a section type without a title into a compile error. Both bet builder types
 * share a title; the plus sign tells them apart.
 */
const titles = {
  singles: () => Globals.translate('betslip.singles'),
  parlay: () => Globals.translate('betslip.bet_name.multiple'),
  sgp_plus: () => Globals.translate('generic.bet_builder'),
  sgp: () => Globals.translate('generic.bet_builder'),
  teasers: () => Globals.translate('betslip.teasers'),
  systems: () => Globals.translate('betslip.system_bets'),
} satisfies Record<SectionType, () => string>

/** Expands and collapses a section of the slip. */
export const SectionHeader = observer(function SectionHeader({ type, first, bets }: SectionHeaderProps) {
  const { open } = first
  const title = titles[type]()
  const isPlus = type === 'sgp_plus'
  const count = bets.length
  // A folded section is still placed, and its suspended leg still blocks the slip.
  const hidden = open ? [] : bets
  // For folded bets with stakes of 5, 0 and 2.5 this gives 7.5. An open section has an empty
  // `hidden`, so it gives 0.
  const total = hidden.reduce((sum, { totalStake }) => sum + totalStake, 0)
  // A total of 0 becomes an empty string, which drops out of both the spoken label and the bar.
  const stake = total ? formatMoney(total) : ''
  const hasSuspended = hidden.some(({ selections }) => selections.some(isGone))
  const suspended = hasSuspended ? Globals.translate('generic.suspended') : ''
  // A folded section of three bets is read out as title, 3, suspended, stake, without the parts
  // that are empty; an open one as title, 3. `toggle` is passed the state before the press, not
  // the wanted one.
  return (
    <ThemedButton
      accessibilityLabel={[`${title}${isPlus ? ' +' : ''}`, count, suspended, stake].filter(Boolean).join(', ')}
      accessibilityState={{ expanded: open }}
      aria-expanded={open}
      onPress={() => first.toggle(open)}
      style={styles.header}
    >
      {isPlus || type === 'sgp' ? <Badge value={title} /> : <ThemedText style={styles.title}>{title}</ThemedText>}
      {isPlus && <ThemedEntypoIcon name="plus-circle" size={19} color={colors.brands.b1} />}
      <Blank />
      <Badge value={count} />
      <ThemedView style={styles.space} />
      <Blank />
      {suspended ? (
        <ThemedText numberOfLines={1} style={styles.suspended}>
          {suspended}
        </ThemedText>
      ) : null}
      {stake ? <ThemedText style={styles.stake}>{stake}</ThemedText> : null}
      <ThemedEntypoIcon name={open ? 'chevron-up' : 'chevron-down'} size={20} color={colors.text.secondary} />
    </ThemedButton>
  )
})

/**
 * `suspended` may shrink and has a single line, so in a narrow bar that word is cut before the
 * stake or the arrow gives way.
 */
const styles = createStyle({
  header: {
    height: 44,
    paddingLeft: 12,
    paddingRight: 10,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    backgroundColor: shades.sectionHeader,
  },
  title: { fontSize: 15, lineHeight: 20, fontWeight: '700', color: colors.text.primary },
  suspended: { flexShrink: 1, fontSize: 11, lineHeight: 20, fontWeight: '700', color: '@down' },
  stake: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: '@goldText' },
  space: { flex: 1 },
})
