import { observer } from 'mobx-react-lite'
import { use, useEffect, useLayoutEffect, useRef, useState, type ComponentRef, type RefObject } from 'react'
import { Platform, type TextInput } from 'react-native'
import { Globals } from '@/base/Globals'
import { betslipPackageColors as colors } from '@/betslip/slip/betslipPackageColors'
import { pressArea } from '@/betslip/slip/heldPress'
import { selectText } from '@/betslip/slip/keyboardAccess'
import { shades } from '@/betslip/slip/shades'
import { core } from '@/core'
import { currencySymbol, formatMoney } from '@/core/money'
import { hasKeyboard } from '@/platform/input/keyboardFocus'
import { ThemedTextInput } from '@/ui/controls/fields/ThemedTextInput'
import { nextAmountText, numberText } from '@/ui/format/amountText'
import { useIsNarrow } from '@/ui/layout/useIsNarrow'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedText, ThemedView } from '@/ui/theme/themed'
import type { ThemedStyle, ThemedStyleProp } from '@/ui/theme/themedStyle'
import { customKeypadStore, longestAmount, OwnKeypad, type AmountField } from './customKeypadStore'

interface StakeInputProps {
  field: AmountField
  label: string
  /** What the amount is for, announced after the label. */
  owner?: string | undefined
  onMaxStakePress?: (() => void) | undefined
  /** When not focused it shows as typed, without cents. */
  isPlain?: boolean
  /** The odds boost percentage included in the amount, which is then read-only. */
  bonus?: number | undefined
  style?: ThemedStyleProp
}

/** "12." and "." are partial input; when not focused they show as money or as empty. */
const asMoney = (text: string): string => (Number(text) ? formatMoney(text, { currency: '' }) : '')

/** An amount field: a box with its label and, for a stake, the "Max" button. */
export const StakeInput = observer(function StakeInput(props: StakeInputProps) {
  const { field, label, owner, onMaxStakePress, isPlain, bonus, style } = props
  const input = useRef<ComponentRef<typeof TextInput>>(null)
  const keypad = useOwnKeypad(field, input)
  const { shown, type, forget } = useTypedText(field)
  const [isFocused, setIsFocused] = useState(false)
  const isWriting = keypad.isAttached || isFocused
  // A bet on its way can't be changed any more.
  const isLocked = Boolean(bonus) || core.betslip.placeBetInProgress
  const ink = bonus ? styles.boostedText : null

  useLayoutEffect(() => {
    if (isFocused && !keypad.isAttached) selectText(input.current)
  }, [isFocused, keypad.isAttached])

  const write = () => {
    if (isLocked) return
    keypad.open()
    input.current?.focus()
  }

  const onFocus = () => {
    setIsFocused(true)
    // A phone's screen reader focuses the field itself, and not the box around it.
    if (Platform.OS !== 'web') keypad.open()
  }

  const onBlur = () => {
    setIsFocused(false)
    forget()
    field.end?.()
  }

  return (
    <ThemedButton
      {...pressArea}
      onPress={write}
      style={[styles.box, isWriting && styles.writing, bonus ? styles.boosted : null, style]}
    >
      <Labels label={label} owner={owner} bonus={bonus} onMaxStakePress={onMaxStakePress} />
      <ThemedView style={[styles.amount, keypad.isUsed && styles.untouchable]}>
        <ThemedText style={[styles.text, ink]}>{currencySymbol()}</ThemedText>
        <ThemedTextInput
          ref={input}
          accessibilityLabel={owner ? `${label}, ${owner}` : label}
          editable={!isLocked}
          inputMode={keypad.isUsed ? 'none' : 'decimal'}
          maxLength={isWriting ? longestAmount : undefined}
          placeholder="0.00"
          placeholderTextColor={colors.text.faded}
          selectionColor={colors.brands.b1}
          value={isWriting || isPlain ? shown : asMoney(field.text)}
          onChangeText={type}
          blurOnSubmit={!hasKeyboard}
          onSubmitEditing={customKeypadStore.onEnter}
          onFocus={onFocus}
          onBlur={onBlur}
          style={[styles.text, styles.input, caret, !field.text && styles.placeholder, ink]}
        />
      </ThemedView>
    </ThemedButton>
  )
})

/** The slip's own keypad, for a field that uses it. */
function useOwnKeypad(field: AmountField, input: RefObject<ComponentRef<typeof TextInput> | null>) {
  const isUsed = use(OwnKeypad)
  const isAttached = customKeypadStore.field === field
  useEffect(() => () => customKeypadStore.detach(field), [field])
  const open = () => {
    if (isUsed) customKeypadStore.attach(field, input.current ?? undefined)
  }
  return { isUsed, isAttached, open }
}

/** The text as typed. The field holds that of a number, where "1,25" is 1.25 and may become 1,250 with the next key. */
function useTypedText(field: AmountField) {
  const [typed, setTyped] = useState('')
  const shown = numberText(typed) === field.text ? typed : field.text
  const type = (entered: string) => {
    const next = nextAmountText(entered, shown)
    setTyped(next)
    field.change(numberText(next))
  }
  return { shown, type, forget: () => setTyped('') }
}

type LabelsProps = Pick<StakeInputProps, 'label' | 'owner' | 'bonus' | 'onMaxStakePress'>

const Labels = observer(function Labels({ label, owner, bonus, onMaxStakePress }: LabelsProps) {
  const isNarrow = useIsNarrow()
  const max = Globals.translate('betslip.max')
  return (
    <ThemedView style={styles.labels}>
      <ThemedText
        numberOfLines={1}
        style={[styles.label, isNarrow && styles.smallLabel, bonus ? styles.boostedText : null]}
      >
        {label}
      </ThemedText>
      {bonus ? (
        <ThemedText style={[styles.max, styles.boostedText]}>{`${bonus}% Boost`}</ThemedText>
      ) : (
        onMaxStakePress && (
          <ThemedButton
            accessibilityLabel={`${max}, ${owner}`}
            disabled={core.betslip.placeBetInProgress}
            hitSlop={{ top: 6, right: 7, bottom: 14, left: 7 }}
            style={styles.maxButton}
            onPress={onMaxStakePress}
          >
            <ThemedText style={styles.max}>{max}</ThemedText>
          </ThemedButton>
        )
      )}
    </ThemedView>
  )
})

const { b1 } = colors.brands
/** Browsers take the caret colour only from the style. */
const caret = { caretColor: b1 } as ThemedStyle
const { green } = colors.common

const styles = createStyle({
  box: {
    height: 45,
    paddingHorizontal: 10,
    paddingTop: 4,
    borderWidth: 1,
    borderRadius: 6,
    borderColor: shades.fieldFrame,
    backgroundColor: colors.bg2,
  },
  // The second pixel of these borders is a shadow, so that nothing shifts.
  writing: { borderColor: b1, boxShadow: `inset 0 0 0 1px ${b1}` },
  boosted: { borderColor: green, boxShadow: `inset 0 0 0 1px ${green}` },
  labels: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 4 },
  label: { flexShrink: 1, fontSize: 11, lineHeight: 14, color: colors.text.secondary },
  smallLabel: { fontSize: 10 },
  maxButton: { marginHorizontal: -5, marginVertical: -4, paddingHorizontal: 5, paddingVertical: 4 },
  max: { fontSize: 11, lineHeight: 14, fontWeight: '700', color: '@goldText' },
  amount: { flexDirection: 'row', alignItems: 'center', gap: 2 },
  text: { fontSize: 16, lineHeight: 20, fontWeight: '600', color: colors.text.primary },
  input: {
    flex: 1,
    minWidth: 0,
    height: 20,
    padding: 0,
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  // On phones the box takes the press and opens the keypad. Android ignores this style on the field itself.
  untouchable: { pointerEvents: Platform.OS === 'web' ? 'auto' : 'none' },
  placeholder: { fontWeight: '400' },
  boostedText: { color: green },
})
