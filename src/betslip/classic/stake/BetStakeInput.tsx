/*
 * Renders the stake field of one bet together with its possible winnings and a button for the
 * maximum stake. `BetStakeInputPM` holds the value and the rules: typing, focus, blur and the
 * button are passed to it, and the text it returns as `inputValue` is what the field displays. The
 * only state kept here is whether the field has the focus, for its border. Two layouts share the
 * field and the button and differ in where the winnings go.
 */
import { observer } from 'mobx-react-lite'
import { useRef, useState, type ComponentRef } from 'react'
import type { TextInput } from 'react-native'
import { Globals } from '@/base/Globals'
import { betBuilderStore } from '@/betslip/betBuilderStore'
import { classicStyles } from '@/betslip/classic/classicStyles'
import { pressArea } from '@/betslip/slip/heldPress'
import { currencySymbol, formatMoney } from '@/core/money'
import { presenter } from '@/ui/binding/presenter'
import { ThemedTextInput } from '@/ui/controls/fields/ThemedTextInput'
import { desiredSkinTheme } from '@/ui/theme/desiredSkinTheme'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedText, ThemedView } from '@/ui/theme/themed'
import { BetStakeInputPM } from './BetStakeInputPM'

/** The stake field of a bet, with what it returns and the "Max" button. */
export const BetStakeInput = presenter(BetStakeInputPM, function BetStakeInput({ pm }) {
  return Globals.Features('betslip.v2') ? <BetStakeInputV2 pm={pm} /> : <BetStakeInputV1 pm={pm} />
})

interface ViewProps {
  pm: BetStakeInputPM
}

/**
 * A column of fixed width: field, winnings and button lie below each other, so hiding the winnings
 * changes only its height.
 */
const BetStakeInputV1 = observer(function BetStakeInputV1({ pm }: ViewProps) {
  return (
    <ThemedView style={styles.narrow}>
      <StakeField pm={pm} />
      {!pm.props.hideWinnings && <ThemedText style={styles.toWin}>To win: {pm.winnings}</ThemedText>}
      <MaxStakeButton pm={pm} />
    </ThemedView>
  )
})

const BetStakeInputV2 = observer(function BetStakeInputV2({ pm }: ViewProps) {
  // For a bet at its starting price the returns can't be worked out beforehand, so they read "N/A"
  // whatever `winnings` holds.
  const { hideWinnings, isSPBet } = pm.props
  // The wide style lets the block grow so that field and returns fit side by side. With the
  // returns hidden it shrinks to the same 108 as in v1.
  return (
    <ThemedView style={hideWinnings ? styles.narrow : styles.wide}>
      <ThemedView style={styles.row}>
        <ThemedView style={classicStyles.fill}>
          <StakeField pm={pm} />
        </ThemedView>
        {!hideWinnings && (
          <ThemedView style={classicStyles.fill}>
            <ThemedText style={classicStyles.detail}>Returns:</ThemedText>
            <ThemedText style={classicStyles.odds}>{isSPBet ? 'N/A' : formatMoney(pm.winnings)}</ThemedText>
          </ThemedView>
        )}
      </ThemedView>
      <MaxStakeButton pm={pm} />
    </ThemedView>
  )
})

const StakeField = observer(function StakeField({ pm }: ViewProps) {
  // The whole box is pressable, and this ref lets a press on the currency symbol or the padding
  // put the focus in the input.
  const input = useRef<ComponentRef<typeof TextInput>>(null)
  const [isFocused, setIsFocused] = useState(false)
  // The field is controlled: a keystroke goes to `validateChange`, and the text changes only when
  // `inputValue` does. Its length also lifts the limit on characters. Outside v2 that is 7, but a
  // value such as 12345.67 has 8 and so gets a limit of 8.
  const { inputValue, editable } = pm
  const { building } = betBuilderStore
  const isV2 = Globals.Features('betslip.v2')
  // Needs a bet being built and the feature flag, and never applies in v2, which keeps its own
  // look.
  const hasBuilderLook = building && !isV2 && Globals.Features('betslip.babBetInputStyles')
  // On the builder's white box the symbol has to be dark. While building without that box it is
  // gold. Otherwise this is a falsy value, which the style array skips, and the symbol keeps the
  // colour of `text`.
  const symbolInk = hasBuilderLook ? styles.builderText : building && styles.builderSymbol
  return (
    <ThemedButton
      {...pressArea}
      style={[styles.box, hasBuilderLook && styles.builderBox, isFocused && styles.focused, !editable && styles.locked]}
      onPress={() => input.current?.focus()}
    >
      {(isV2 || Globals.Features('betslip.currencySymbol')) && (
        <ThemedText style={[styles.text, symbolInk]}>{currencySymbol()}</ThemedText>
      )}
      <ThemedTextInput
        ref={input}
        accessibilityLabel={`${Globals.translate('generic.bet')}, ${pm.props.name}`}
        editable={editable}
        inputMode="decimal"
        // Phones also cut a longer value that was not typed, such as a maximum.
        maxLength={Math.max(isV2 ? 10 : 7, inputValue.length)}
        placeholder={pm.inputPlaceholder}
        placeholderTextColor={hasBuilderLook ? desiredSkinTheme.grey : desiredSkinTheme.light3}
        returnKeyType="done"
        selectTextOnFocus={!isV2 && editable}
        value={inputValue}
        style={[styles.text, styles.input, hasBuilderLook && styles.builderText]}
        onChangeText={pm.validateChange}
        onFocus={() => {
          // The flag here only draws the border. The model has to hear of the focus as well, and
          // of its loss below, so both calls belong in each handler.
          setIsFocused(true)
          pm.onFocus()
        }}
        onBlur={() => {
          setIsFocused(false)
          pm.onBlur()
        }}
      />
    </ThemedButton>
  )
})

/**
 * The model decides whether a maximum can be asked for. The answer doesn't come back through this
 * component: the handler discards the result, and a new stake shows up by way of `inputValue`.
 */
const MaxStakeButton = observer(function MaxStakeButton({ pm }: ViewProps) {
  if (!pm.maxStakeBtnAvailable) return null
  // The visible text is the same for each bet, so the accessibility label adds the bet's name to
  // it.
  const label = Globals.translate('betslip.max')
  return (
    <ThemedButton
      accessibilityLabel={`${label}, ${pm.props.name}`}
      hitSlop={{ top: 6, bottom: 10 }}
      style={[styles.max, !Globals.Features('betslip.v2') && styles.maxAtEnd]}
      onPress={() => void pm.onMaxStakeRequest()}
    >
      <ThemedText style={styles.maxText}>{label}</ThemedText>
    </ThemedButton>
  )
})

/**
 * In the field's style array the order settles conflicts: `focused` comes after `builderBox`, and
 * `locked` is last, so a field that can't be edited keeps its dull border even when it has the
 * focus.
 */
const styles = createStyle({
  narrow: { width: 108, gap: 6 },
  wide: { flexGrow: 1, flexShrink: 1, gap: 6 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  box: {
    height: 45,
    paddingHorizontal: 10,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
    borderWidth: 1,
    borderRadius: 6,
    borderColor: '@dark7',
    backgroundColor: '@betslipModalSportsBetItemStakeContainer',
  },
  focused: { borderColor: '@bc1' },
  locked: { borderColor: '@dark4' },
  builderBox: { borderColor: '@bc1', backgroundColor: '@white' },
  builderText: { color: '@black' },
  builderSymbol: { color: '@goldText' },
  text: { fontSize: 16, fontWeight: '600', color: '@betslipModalSportsBetItemStakeText' },
  // The box shows the focus.
  input: { flex: 1, minWidth: 0, height: '100%', padding: 0, outlineStyle: 'solid', outlineWidth: 0 },
  toWin: { fontSize: 12, lineHeight: 16, textAlign: 'right', color: '@betslipModalSportsBetItemToWinText' },
  max: {
    width: 56,
    height: 28,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 6,
    borderColor: '@bc1',
  },
  maxAtEnd: { alignSelf: 'flex-end' },
  maxText: { fontSize: 12, lineHeight: 16, fontWeight: '700', color: '@betslipModalSportsBetItemMaxText' },
})
