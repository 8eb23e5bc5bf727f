import { observer } from 'mobx-react-lite'
import { useEffect, useRef } from 'react'
import { Keyboard, type TextInputInstance } from 'react-native'
import { TextInputConstants } from '@/base/Constants'
import { Globals } from '@/base/Globals'
import { currencySymbol } from '@/core/money'
import { device } from '@/platform/device'
import { getNumDecimals } from '@/ui/format/getNumDecimals'
import { desiredSkinTheme } from '@/ui/theme/desiredSkinTheme'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText } from '@/ui/theme/themed'
import type { ThemedStyleProp } from '@/ui/theme/themedStyle'
import { TextField } from './TextField'

interface PaymentAmountInputProps {
  value: string
  /** Gets the text as typed, which need not be a number: the caller validates it. */
  onChange?: (text: string) => void
  /** Shown above the field, and its accessible name. */
  label?: string
  /** A text that the owner shows beside the field, and that text's id. */
  hint?: string
  hintId?: string
  placeHolder?: string
  error?: string
  /** The most decimals that can be typed. 2 when unset or 0. */
  precision?: number
  containerStyles?: ThemedStyleProp
}

/** An amount of money in the account's currency. */
export const PaymentAmountInput = observer(function PaymentAmountInput(props: PaymentAmountInputProps) {
  const { value, precision, onChange } = props
  const input = useRef<TextInputInstance>(null)
  useEffect(() => {
    // Android's back key hides the keyboard but leaves the field focused.
    const subscription = Keyboard.addListener('keyboardDidHide', () => input.current?.blur())
    return () => subscription.remove()
  }, [])

  const onChangeText = (text: string) => {
    const hasGrown = value !== '' && text.length > value.length
    if (!hasGrown || getNumDecimals(text) <= (precision || 2)) onChange?.(text)
  }
  return (
    <TextField
      ref={input}
      label={props.label}
      accessibilityHint={props.hint}
      aria-describedby={props.hintId}
      error={props.error}
      value={value}
      onChangeText={onChangeText}
      placeholder={props.placeHolder || Globals.translate('deposit.desired_amount')}
      placeholderTextColor={desiredSkinTheme.paymentsAmountInputPlaceholderText}
      // A phone browser's numeric keyboard has no decimal point.
      keyboardType={
        device.isAndroid ? TextInputConstants.keyboardTypeNumeric : TextInputConstants.keyboardTypeDecimalPad
      }
      returnKeyType="done"
      underlineColorAndroid="transparent"
      start={<ThemedText style={styles.symbol}>{currencySymbol()}</ThemedText>}
      style={props.containerStyles}
      frameStyle={(state) => [styles.frame, state === 'idle' && styles.idle]}
      inputStyle={[styles.input, value !== '' && styles.amount]}
    />
  )
})

const styles = createStyle({
  frame: { height: 56 },
  idle: { borderColor: '@paymentsAmountInputBorder' },
  symbol: { paddingLeft: 14, fontSize: 28, color: '@paymentsAmountInputCurrencySymbol' },
  input: { paddingLeft: 4, color: '@paymentsAmountInputText' },
  amount: { fontSize: 28, fontWeight: '700' },
})
