/*
 * Draws the bet on a single selection together with what can be done next. Two stores steer it:
 * the quick bet's own store, with its bet, stake and edit mode, and the keypad store, with the
 * field being typed into. Without a stake the card comes with the preset amounts; with one, it
 * comes with the totals and a cancel button. While a preset amount is being changed, the card
 * makes way for the amount fields.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { View } from 'react-native'
import { Globals } from '@/base/Globals'
import { betslipStore } from '@/betslip/betslipStore'
import { core, type QuickBetslip as QuickBetslipStore } from '@/core'
import { isGone } from '@/core/betslip/betslip'
import { Blank } from '@/ui/controls/Blank'
import { Button } from '@/ui/controls/Button'
import { useIsNarrow } from '@/ui/layout/useIsNarrow'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import { betslipPackageColors as colors } from './betslipPackageColors'
import { SingleBetCard } from './cards/SingleBetCard'
import { BetslipSummaryFooter } from './footer/BetslipSummaryFooter'
import { heldPress } from './heldPress'
import { useFocusIfLost } from './keyboardAccess'
import { customKeypadStore } from './stake/customKeypadStore'
import { QuickStakeField } from './stake/QuickStakeField'
import { StakeInput } from './stake/StakeInput'

interface QuickBetslipProps {
  /**
   * Passed down whole, so that each observer below tracks just the values it reads itself.
   */
  store: QuickBetslipStore
}

/** Bets on a single selection without opening the slip. */
export const QuickBetslip = observer(function QuickBetslip({ store }: QuickBetslipProps) {
  const { bet, stake } = store
  const { field } = customKeypadStore
  // Runs once per mount. The closed tab keys this component by the page visit, so a navigation
  // mounts it anew and runs this again.
  useEffect(betslipStore.showQuickBet, [])
  // Has to stay below the effect: hooks must run in the same order on each render, with or without
  // a bet.
  if (!bet) return null
  // The open field may also be another one, such as the stake on the card, and then the card has
  // to stay.
  const isChangingStakes = field instanceof QuickStakeField
  // With a stake and no open field, the card and the totals show; with neither, the card and the
  // amounts. A field other than a preset amount leaves the card alone. A preset amount's field
  // shows the amounts even if there is a stake, because removing them would unmount the very field
  // being typed into.
  return (
    <>
      {!isChangingStakes && (
        <ThemedView style={styles.bet}>
          <SingleBetCard item={bet} hideClose hideBonus />
        </ThemedView>
      )}
      {stake && !field && <StakedBet store={store} />}
      {(isChangingStakes || !(stake || field)) && <QuickStakes store={store} />}
    </>
  )
})

const StakedBet = observer(function StakedBet({ store }: QuickBetslipProps) {
  // This view replaces the amounts, so a focused amount button disappears and the keyboard focus
  // with it. `QuickStakes` uses the same hook for the way back.
  const view = useFocusIfLost()
  return (
    <View ref={view}>
      <BetslipSummaryFooter />
      <ThemedView {...heldPress} style={styles.cancel}>
        <Button
          kind="quiet"
          label={Globals.translate('forms.cancel')}
          disabled={core.betslip.placeBetInProgress}
          onPress={store.cancel}
        />
      </ThemedView>
    </View>
  )
})

/** One-press amounts. The pencil makes them editable. */
const QuickStakes = observer(function QuickStakes({ store }: QuickBetslipProps) {
  const { bet, edit, stakes, onStakePress, onEdit } = store
  // One gone selection is enough to disable the amounts. It has no effect on the fields of the
  // edit mode, so the presets can still be changed.
  const isSuspended = bet?.selections.some(isGone)
  const isNarrow = useIsNarrow()
  const view = useFocusIfLost()
  return (
    <ThemedView ref={view} style={[styles.stakes, isNarrow && styles.narrow]}>
      {stakes.map(({ value, label, win }, place) =>
        edit ? (
          <EditedStake key={place} store={store} place={place} />
        ) : (
          <ThemedButton
            key={place}
            accessibilityLabel={`${label}, ${win}`}
            disabled={isSuspended}
            onPress={() => onStakePress(value)}
            style={[styles.stake, isSuspended && styles.noStake]}
          >
            <ThemedText numberOfLines={1} style={[styles.amount, isSuspended && styles.noStakeText]}>
              {label}
            </ThemedText>
            <Blank />
            <ThemedText style={[styles.win, isSuspended && styles.noStakeText]}>{win}</ThemedText>
          </ThemedButton>
        ),
      )}
      <ThemedButton
        accessibilityLabel={Globals.translate('betslip.edit_quick_stakes')}
        accessibilityState={{ selected: edit }}
        aria-pressed={edit}
        onPress={() => {
          // Both steps are needed: this one changes the mode, the next lets go of the field. As
          // long as the keypad store holds a `QuickStakeField`, the card above stays hidden.
          onEdit()
          customKeypadStore.onClose()
        }}
        style={[styles.edit, edit && styles.editing]}
      >
        <ThemedEntypoIcon name="pencil" size={20} color={colors.text.primary} />
      </ThemedButton>
    </ThemedView>
  )
})

function EditedStake({ store, place }: QuickBetslipProps & { place: number }) {
  // Created once and kept, because the keypad store holds on to the field object and a new one per
  // render would no longer be the one being typed into. Later changes of the props are therefore
  // not picked up; the key by place keeps `place` constant. Places count from 0 and labels from 1,
  // so place 0 is read out as number 1.
  const [field] = useState(() => new QuickStakeField(store, place))
  return (
    <StakeInput
      field={field}
      label={Globals.translate('betslip.quick_stake', '', { num: place + 1 })}
      isPlain
      style={[styles.field, useIsNarrow() && styles.narrowField]}
    />
  )
}

/**
 * `minWidth: 0` lets the equal columns shrink below the width of their text, so a long amount is
 * cut short instead of pushing the pencil out of the row.
 */
const styles = createStyle({
  /** Keeps a suspended bet's overlay clear of the content below. */
  bet: { paddingBottom: 8 },
  stakes: { padding: 12, paddingTop: 0, flexDirection: 'row', alignItems: 'center', gap: 8 },
  narrow: { gap: 4 },
  stake: {
    flex: 1,
    minWidth: 0,
    minHeight: 48,
    paddingVertical: 6,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 6,
    backgroundColor: colors.brands.b1,
  },
  amount: { fontSize: 15, lineHeight: 19, fontWeight: '700', color: colors.text.primaryInverted },
  win: { fontSize: 11, lineHeight: 14, fontWeight: '500', textAlign: 'center', color: colors.text.primaryInverted },
  noStake: { backgroundColor: colors.bg3 },
  noStakeText: { color: colors.text.secondary },
  edit: {
    width: 44,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 6,
    backgroundColor: '#2b2b2b',
  },
  editing: { backgroundColor: colors.common.green },
  field: { flex: 1, minWidth: 0, paddingHorizontal: 6 },
  narrowField: { paddingHorizontal: 4 },
  cancel: { paddingTop: 8, paddingHorizontal: 12, paddingBottom: 12, backgroundColor: colors.bg2 },
})
