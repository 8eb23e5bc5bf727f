/*
 * Draws a bet's bonus row and passes the user's choice to bet.onBonusSelect. The outer component
 * decides whether there is a row at all; the inner one draws it and remembers whether the list is
 * open. The name opens the list, while the button beside it removes a selected bonus or, without
 * one, opens the same list. The selection is kept by the bet, and the row holds no copy of it.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { Globals } from '@/base/Globals'
import { betslipPackageColors as colors } from '@/betslip/slip/betslipPackageColors'
import { withOpacity } from '@/betslip/slip/shades'
import { slipLock } from '@/betslip/slipLock'
import type { Bet } from '@/core'
import { ChoiceSheet } from '@/ui/overlays/ChoiceSheet'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'

/** Offers the bonuses that apply to the bet. When the last one goes, as at logout, it hides and closes its list. */
export const BonusSelector = observer(function BonusSelector({ bet }: { bet: Bet }) {
  // A selected bonus that no longer applies must stay visible, so that it can be deselected.
  return bet.bonuses.length || bet.selectedBonus ? <BonusRow bet={bet} /> : null
})

/**
 * Separate from BonusSelector so that isOpen is dropped together with the row: if the bonuses go
 * and come back, the list starts closed.
 */
const BonusRow = observer(function BonusRow({ bet }: { bet: Bet }) {
  const [isOpen, setIsOpen] = useState(false)
  const { bonuses, selectedBonus } = bet
  const lock = slipLock()
  const open = () => setIsOpen(true)
  // The sheet answers with a position in bonuses, so the choices must keep that order. A position
  // with no bonus behind it falls back to 0, the same value that the remove button sends.
  return (
    <ThemedView style={styles.row}>
      <ThemedButton disabled={lock.disabled} onPress={open} style={styles.name}>
        <ThemedEntypoIcon name="percent" size={16} color={colors.brands.b1} />
        <ThemedText numberOfLines={2} style={styles.nameText}>
          {selectedBonus?.details.displayName ?? Globals.translate('betslip.bonus_available')}
        </ThemedText>
      </ThemedButton>
      <ThemedButton
        disabled={lock.disabled}
        hitSlop={{ top: 8, bottom: 8 }}
        onPress={selectedBonus ? () => bet.onBonusSelect(0) : open}
        style={[styles.button, selectedBonus ? styles.remove : styles.add, lock.look]}
      >
        <ThemedText style={styles.buttonText}>
          {Globals.translate(selectedBonus ? 'generic.remove_bonus' : 'generic.add_bonus')}
        </ThemedText>
      </ThemedButton>
      <ChoiceSheet
        visible={isOpen}
        title={Globals.translate('betslip.bonus_available')}
        choices={bonuses.map(({ details }) => ({ label: details.name }))}
        onChoose={(place) => bet.onBonusSelect(bonuses[place]?.data.accountBonusId ?? 0)}
        onClose={() => setIsOpen(false)}
      />
    </ThemedView>
  )
})

const { green, red } = colors.common

/**
 * The small button is 28 high; its hitSlop of 8 above and below brings the touch area to 44, the
 * minimum height of the row.
 */
const styles = createStyle({
  row: {
    minHeight: 44,
    paddingRight: 8,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    borderRadius: 6,
    backgroundColor: withOpacity(green, 0.05),
  },
  name: { flex: 1, minHeight: 44, paddingLeft: 10, flexDirection: 'row', alignItems: 'center', gap: 8 },
  nameText: { flexShrink: 1, fontSize: 12, lineHeight: 16, fontWeight: '600', color: green },
  button: { minHeight: 28, paddingHorizontal: 10, justifyContent: 'center', borderRadius: 6 },
  add: { backgroundColor: withOpacity(green, 0.5) },
  remove: { backgroundColor: withOpacity(red, 0.5) },
  buttonText: { fontSize: 12, lineHeight: 16, fontWeight: '600', color: colors.text.primary },
})
