/*
 * Draws one checkbox that stands for the each-way setting of a whole list of bets. The tick is
 * worked out from the bets on each render and nothing is stored here, so a press writes to the
 * bets and the observer redraws from them.
 */
import { action } from 'mobx'
import { observer } from 'mobx-react-lite'
import type { ClassicBet } from '@/betslip/bets/ClassicBet'
import { classicStyles } from '@/betslip/classic/classicStyles'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'

interface EachWayCheckboxProps {
  bets: readonly ClassicBet[]
  /** Only the terms, for a leg whose bet has the box. */
  isLabelOnly?: boolean
  isMultiple?: boolean
}

/** Turns each way on or off for every bet of the list that allows it. */
export const EachWayCheckbox = observer(function EachWayCheckbox(props: EachWayCheckboxProps) {
  const { bets, isLabelOnly, isMultiple } = props
  // Terms belong to a single bet, so they are shown only for a list of exactly one without
  // isMultiple. Missing or empty terms fall back to the fixed text.
  const label = (bets.length === 1 && !isMultiple && bets[0]?.eachWayTerms) || 'Each Way'
  if (isLabelOnly) return <ThemedText style={classicStyles.detail}>{label}</ThemedText>

  // A bet without each way counts as ticked, so it can't keep the box open. With one bet on, one
  // off and one unavailable the value is false.
  const value = bets.every(({ eachWay, isEachWayAvailable }) => eachWay || !isEachWayAvailable)
  // The new state is the same for the whole list: a mixed list is first turned on, and the next
  // press turns it off. The action groups the writes, so observers react once.
  const toggle = action(() => {
    for (const bet of bets) bet.eachWay = !value
  })
  return (
    <ThemedButton
      accessibilityRole="checkbox"
      aria-checked={value}
      hitSlop={{ top: 6, bottom: 6 }}
      style={styles.box}
      onPress={toggle}
    >
      <ThemedView style={[styles.mark, value && styles.checked]}>
        {value && <ThemedEntypoIcon name="check" size={14} color="black" />}
      </ThemedView>
      <ThemedText style={styles.label}>{label}</ThemedText>
    </ThemedButton>
  )
})

/**
 * The hitSlop of 6 above and below brings the minimum height of 32 to a touch height of 44.
 */
const styles = createStyle({
  box: { minHeight: 32, alignSelf: 'flex-start', flexDirection: 'row', alignItems: 'center', gap: 8 },
  mark: {
    width: 20,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 10,
    borderColor: '@dark7',
  },
  checked: { borderColor: '@bc1', backgroundColor: '@bc1' },
  label: { flexShrink: 1, fontSize: 13, lineHeight: 18, color: '@white' },
})
