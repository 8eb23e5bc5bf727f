import { observer } from 'mobx-react-lite'
import { useId } from 'react'
import { Globals } from '@/base/Globals'
import { formatMoney } from '@/core/money'
import { paymentStyles } from '@/payments/parts/paymentStyles'
import { PaymentAmountInput } from '@/ui/controls/fields/PaymentAmountInput'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedText, ThemedView } from '@/ui/theme/themed'
import type { DepositModel } from './DepositModel'

const { translate } = Globals

const short = (amount: number | string) => formatMoney(amount, { trimCents: true })

/** The amount field, the method's minimum and the quick amounts. */
export const DepositAmount = observer(function DepositAmount(props: { pm: DepositModel; presets: readonly string[] }) {
  const { pm, presets } = props
  const hintId = useId()
  const hint = pm.minLimit ? translate('deposit.minimum_amount', '', { minAmount: short(pm.minLimit) }) : ''
  return (
    <ThemedView style={paymentStyles.group}>
      <PaymentAmountInput
        label={translate('forms.amount')}
        hint={hint}
        hintId={hintId}
        value={pm.amount}
        onChange={pm.onChange}
      />
      {/* The line keeps its place until a method is chosen, so that nothing below it jumps. */}
      <ThemedText id={hintId} style={paymentStyles.note}>
        {hint || '\u00a0'}
      </ThemedText>
      <ThemedView style={paymentStyles.row}>
        {presets.map((preset) => {
          const isChosen = preset === pm.amount
          return (
            <ThemedButton
              key={preset}
              style={[styles.preset, isChosen && styles.chosen]}
              onPress={() => pm.onChange(preset)}
            >
              <ThemedText style={[styles.presetText, isChosen && styles.chosenText]}>{short(preset)}</ThemedText>
            </ThemedButton>
          )
        })}
      </ThemedView>
    </ThemedView>
  )
})

const styles = createStyle({
  preset: {
    flex: 1,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 6,
    backgroundColor: '@dark5',
  },
  chosen: { backgroundColor: '@paymentsButtonBg' },
  presetText: { fontSize: 16, fontWeight: '700' },
  chosenText: { color: '@paymentsButtonText' },
})
