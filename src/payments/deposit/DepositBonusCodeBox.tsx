import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { Entitlement } from '@/betslip/bonuses/Entitlement'
import { promotionsStore } from '@/betslip/bonuses/promotionsStore'
import { formatMoney } from '@/core/money'
import { paymentStyles } from '@/payments/parts/paymentStyles'
import { ErrorText } from '@/payments/parts/texts'
import { BonusDetailsSummary } from '@/rewards/bonuses/BonusDetailsSummary'
import { Button } from '@/ui/controls/Button'
import { CheckboxWithLabel } from '@/ui/controls/CheckboxWithLabel'
import { TextField } from '@/ui/controls/fields/TextField'
import { PartNotLoaded } from '@/ui/feedback/NotLoaded'
import { amountOf } from '@/ui/format/amountText'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import type { DepositModel } from './DepositModel'

const { Features, translate } = Globals

const problems = {
  error: ['deposit.errors.no_bonus_found_for_that_bonus_code', 'deposit.bonus_error.body'],
  redeem: ['deposit.bonus_error.must_redeem_bonus'],
  claim: ['deposit.freebet_bonus_message.body'],
  used: ['deposit.bonus_used.sentence_one', 'deposit.bonus_used.sentence_two'],
  active: ['deposit.bonus_error.bonus_active'],
  method: ['deposit.bonus_error.method'],
} as const

export const DepositBonusCodeBox = observer(function DepositBonusCodeBox({ pm }: { pm: DepositModel }) {
  const { code } = pm
  const isLarge = Features('account.deposit.V2') === true
  const button = isLarge
    ? { style: [styles.button, styles.filled], labelStyle: styles.filledLabel }
    : ({ kind: 'second', style: styles.button } as const)
  return (
    <ThemedView style={paymentStyles.group}>
      <ThemedView style={styles.checkbox}>
        <CheckboxWithLabel check={code.isOpen} label={translate('deposit.have_promotion_code')} onPress={code.toggle} />
      </ThemedView>
      {code.isOpen && (
        <>
          <ThemedView style={paymentStyles.row}>
            <TextField
              placeholder={translate('deposit.bonus_code')}
              value={code.text}
              disabled={code.accepted !== ''}
              autoCapitalize="characters"
              autoCorrect={false}
              returnKeyType="done"
              onChangeText={code.change}
              onSubmitEditing={() => void code.apply()}
              style={paymentStyles.fill}
              frameStyle={(state) => [state === 'idle' && styles.frame, isLarge && styles.large]}
            />
            {!code.accepted && (
              <Button
                {...button}
                label={translate('deposit_redeem')}
                busy={code.isChecking}
                onPress={() => void code.apply()}
              />
            )}
            {code.accepted && code.text !== promotionsStore.chosenCode && (
              <Button {...button} label={translate('deposit.delete_bonus')} onPress={code.remove} />
            )}
          </ThemedView>
          <BonusMessage pm={pm} />
        </>
      )}
    </ThemedView>
  )
})

/** What the customer gets, or why they get nothing. */
export const BonusMessage = observer(function BonusMessage({ pm }: { pm: DepositModel }) {
  const { answer } = pm.code
  const { promotions } = promotionsStore
  if (!answer) return null
  if (answer === 'unknown')
    return promotions.hasFailed && <PartNotLoaded title={translate('deposit.bonus_not_loaded')} of={promotions} />
  if (!(answer instanceof Entitlement))
    return <ErrorText>{problems[answer].map((key) => translate(key)).join(' ')}</ErrorText>
  const amount = answer.addsTo(amountOf(pm.amount))
  return (
    <ThemedView style={paymentStyles.card}>
      {amount > 0 && (
        <ThemedText style={styles.amount}>
          {translate('deposit.bonus_amount_redeemed_part1')} {formatMoney(amount, { spaced: true })}{' '}
          {translate('deposit.bonus_amount_redeemed_part2')}
        </ThemedText>
      )}
      <BonusDetailsSummary entitlement={answer} minimal />
    </ThemedView>
  )
})

const styles = createStyle({
  // Takes back the check box's own padding, so that it lines up with the fields.
  checkbox: { marginHorizontal: -10, marginVertical: -6 },
  frame: { borderColor: '@depositBonusCodeInputBorder' },
  large: { height: 56 },
  button: { minWidth: 92, borderColor: '@depositBonusCodeButtonBackground' },
  filled: { backgroundColor: '@depositBonusCodeButtonBackground' },
  filledLabel: { color: '@depositBonusCodeButtonColor' },
  amount: { fontSize: 16, lineHeight: 20, fontWeight: '700', color: '@depositBonusAmountMessageText' },
})
