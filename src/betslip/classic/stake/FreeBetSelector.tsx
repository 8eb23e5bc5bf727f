/*
 * Draws the bonus picker of one bet from its model. The model decides whether there is anything to
 * show, which items are listed and which is current. A choice goes back to the model, which
 * attaches it to the bet, and the new selection returns through the observed value.
 */
import { Globals } from '@/base/Globals'
import { classicStyles } from '@/betslip/classic/classicStyles'
import { presenter } from '@/ui/binding/presenter'
import { Picker } from '@/ui/controls/fields/Picker'
import { PickerItem } from '@/ui/controls/fields/PickerItem'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedImage, ThemedView } from '@/ui/theme/themed'
import type { TokenReference } from '@/ui/theme/themedStyle'
import { FreeBetSelectorPM } from './FreeBetSelectorPM'

/** By a bonus's insurance kind, else its type. */
const rewardTypeToIconMap: Partial<Record<string, TokenReference>> = {
  Freebet: '@bonus_freebet',
  oddsBoost: '@bonus_boost',
  INSURANCE: '@bonus_insurance',
  RESCUE_INSURANCE: '@bonus_acca_rescue',
  FULL_INSURANCE: '@bonus_full_insurance',
}

/** Attaches one of the bet's usable bonuses, or none. Layout v2 highlights the choice and shows its icon. */
export const FreeBetSelector = presenter(FreeBetSelectorPM, function FreeBetSelector({ pm, name }) {
  // Without this the field would still take up room with nothing in it to choose.
  if (!pm.isShown) return null
  const isHighlighted = Globals.Features('betslip.v2') && pm.selected !== undefined
  // The result is false without a highlight and undefined for a kind that the map lacks. Both skip
  // the image below, so a new kind of bonus shows without an icon until it gets an entry.
  const icon = isHighlighted && rewardTypeToIconMap[pm.selectedFreebetType]
  return (
    <ThemedView style={[styles.field, isHighlighted && styles.highlighted]}>
      {icon && <ThemedImage source={icon} style={[classicStyles.badge, styles.icon]} />}
      <ThemedView style={classicStyles.fill}>
        <Picker
          accessibilityLabel={`${Globals.translate('betslip.bonus_available')}, ${name}`}
          selectedValue={pm.value}
          onValueChange={pm.onChangeFreeBet}
        >
          {pm.items.map(({ label, value }) => (
            <PickerItem key={value} label={label} value={value} />
          ))}
        </Picker>
      </ThemedView>
    </ThemedView>
  )
})

/**
 * The padding of 1 lets the highlight colour show as a thin frame around the picker.
 */
const styles = createStyle({
  field: { flexDirection: 'row', alignItems: 'center', borderRadius: 7 },
  highlighted: { padding: 1, backgroundColor: '@cashedOut' },
  icon: { marginHorizontal: 8 },
})
