import { observer } from 'mobx-react-lite'
import { use, useEffect, useLayoutEffect, useRef, useState, type ComponentRef } from 'react'
import { Platform, type TextInput } from 'react-native'
import { Globals } from '@/base/Globals'
import { betslipPackageColors as colors } from '@/betslip/slip/betslipPackageColors'
import { pressArea } from '@/betslip/slip/heldPress'
import { selectText } from '@/betslip/slip/keyboardAccess'
import { shades } from '@/betslip/slip/shades'
import { core } from '@/core'
import { currencySymbol, formatMoney } from '@/core/money'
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
  owner?: string
  onMaxStakePress?: (() => void) | undefined
  /** When not focused it shows as typed, without cents. */
  isPlain?: boolean
  /** The odds boost percentage included in the amount, which is then read-only. */
  bonus?: number
  style?: ThemedStyleProp
}

/** "12." and "." are partial input; when not focused they show as money or as empty. */
const asMoney = (text: string): string => (Number(text) ? formatMoney(text, { currency: '' }) : '')

export const StakeInput = observer(function StakeInput(props: StakeInputProps) {
  const { field, label, owner, onMaxStakePress, isPlain, bonus, style } = props
  const input = useRef<ComponentRef<typeof TextInput>>(null)
  const ownKeypad = use(OwnKeypad)
  const isNarrow = useIsNarrow()
  const [isFocused, setIsFocused] = useState(false)
  const isAttached = customKeypadStore.field === field
  const isWriting = isAttached || isFocused
  const { text } = field
  // The field holds a number's text, where "1,25" is 1.25 and may become 1,250 with the next key.
  const [typed, setTyped] = useState('')
  const shown = numberText(typed) === text ? typed : text
  // A bet on its way can't be changed any more.
  const { placeBetInProgress } = core.betslip
  const isLocked = Boolean(bonus) || placeBetInProgress

  useEffect(() => () => customKeypadStore.detach(field), [field])
  useEffect(() => {
    if (!isAttached) return undefined
    const { current } = input
    return () => current?.blur()
  }, [isAttached])

  useLayoutEffect(() => {
    if (isFocused && !isAttached) selectText(input.current)
  }, [isFocused, isAttached])

  const type = (entered: string) => {
    const next = nextAmountText(entered, shown)
    setTyped(next)
    field.change(numberText(next))
  }

  const leave = () => {
    setIsFocused(false)
    setTyped('')
    field.end?.()
  }

  const openKeypad = () => {
    if (ownKeypad) customKeypadStore.attach(field, input.current ?? undefined)
  }

  const write = () => {
    if (isLocked) return
    openKeypad()
    input.current?.focus()
  }

  const onFocus = () => {
    setIsFocused(true)
    // A phone's screen reader focuses the field itself, and not the box around it.
    if (Platform.OS !== 'web') openKeypad()
  }

  return (
    <ThemedButton
      {...pressArea}
      onPress={write}
      style={[styles.box, isWriting && styles.writing, bonus ? styles.boosted : null, style]}
    >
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
              accessibilityLabel={`${Globals.translate('betslip.max')}, ${owner}`}
              disabled={placeBetInProgress}
              hitSlop={{ top: 6, right: 7, bottom: 14, left: 7 }}
              style={styles.maxButton}
              onPress={onMaxStakePress}
            >
              <ThemedText style={styles.max}>{Globals.translate('betslip.max')}</ThemedText>
            </ThemedButton>
          )
        )}
      </ThemedView>
      <ThemedView style={[styles.amount, ownKeypad && styles.untouchable]}>
        <ThemedText style={[styles.text, bonus ? styles.boostedText : null]}>{currencySymbol()}</ThemedText>
        <ThemedTextInput
          ref={input}
          accessibilityLabel={owner ? `${label}, ${owner}` : label}
          editable={!isLocked}
          inputMode={ownKeypad ? 'none' : 'decimal'}
          maxLength={isWriting ? longestAmount : undefined}
          placeholder="0.00"
          placeholderTextColor={colors.text.faded}
          selectionColor={colors.brands.b1}
          value={isWriting || isPlain ? shown : asMoney(text)}
          onChangeText={type}
          onSubmitEditing={customKeypadStore.onClose}
          onFocus={onFocus}
          onBlur={leave}
          style={[styles.text, styles.input, caret, !text && styles.placeholder, bonus ? styles.boostedText : null]}
        />
      </ThemedView>
    </ThemedButton>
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
