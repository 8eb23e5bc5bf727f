/*
 * Connects the shared singles stake in core.betslip to a StakeInput, so the row itself stores no
 * amount.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { betslipPackageColors as colors } from '@/betslip/slip/betslipPackageColors'
import { core } from '@/core'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import type { AmountField } from './customKeypadStore'
import { StakeInput } from './StakeInput'

/**
 * One object for the life of the module: StakeInput recognises the keypad's field by identity and
 * detaches it when the object changes. The change method is taken from the store while this module
 * loads and is called on this object, so it must already be bound.
 */
const field: AmountField = {
  // A getter, so that the amount is read at render, where MobX can track it.
  get text() {
    return core.betslip.singlesStake
  },
  change: core.betslip.onChangeSinglesStake,
}

/** One stake for every single. */
export const StakeAllSingles = observer(function StakeAllSingles() {
  const title = Globals.translate('betslip.stake_all_singles')
  return (
    <ThemedView style={styles.row}>
      <ThemedText style={styles.title}>{title}</ThemedText>
      <ThemedText style={styles.count}>{`${core.betslip.selections.size}X`}</ThemedText>
      <StakeInput field={field} label={Globals.translate('generic.bet')} owner={title} style={styles.field} />
    </ThemedView>
  )
})

const styles = createStyle({
  row: { padding: 10, paddingHorizontal: 12, flexDirection: 'row', alignItems: 'center', gap: 10 },
  title: { fontSize: 14, lineHeight: 20, fontWeight: '600', color: colors.text.primary },
  count: { flex: 1, fontSize: 14, lineHeight: 20, fontWeight: '700', color: '@goldText' },
  field: { width: 100 },
})
