import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import type { Bet } from '@/core'
import { Badge } from '@/ui/feedback/Badge'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import { betslipPackageColors as colors } from './betslipPackageColors'
import { shades } from './shades'
import type { SectionType } from './slipRows'

export interface SectionHeaderProps {
  type: SectionType
  /** Holds the section's expanded state. */
  first: Bet
  count: number
}

const titles = {
  singles: () => Globals.translate('betslip.singles'),
  parlay: () => Globals.translate('betslip.bet_name.multiple'),
  sgp_plus: () => Globals.translate('generic.bet_builder'),
  sgp: () => Globals.translate('generic.bet_builder'),
  teasers: () => Globals.translate('betslip.teasers'),
  systems: () => Globals.translate('betslip.system_bets'),
} satisfies Record<SectionType, () => string>

/** Expands and collapses a section of the slip. */
export const SectionHeader = observer(function SectionHeader({ type, first, count }: SectionHeaderProps) {
  const { open } = first
  const title = titles[type]()
  const isPlus = type === 'sgp_plus'
  return (
    <ThemedButton
      accessibilityLabel={`${title}${isPlus ? ' +' : ''}, ${count}`}
      accessibilityState={{ expanded: open }}
      aria-expanded={open}
      onPress={() => first.toggle(open)}
      style={styles.header}
    >
      {isPlus || type === 'sgp' ? <Badge value={title} /> : <ThemedText style={styles.title}>{title}</ThemedText>}
      {isPlus && <ThemedEntypoIcon name="plus-circle" size={19} color={colors.brands.b1} />}
      <Badge value={count} />
      <ThemedView style={styles.space} />
      <ThemedEntypoIcon name={open ? 'chevron-up' : 'chevron-down'} size={20} color={colors.text.secondary} />
    </ThemedButton>
  )
})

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
  space: { flex: 1 },
})
