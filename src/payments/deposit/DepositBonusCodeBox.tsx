import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { Entitlement } from '@/betslip/bonuses/Entitlement'
import { promotionsStore } from '@/betslip/bonuses/promotionsStore'
import { formatMoney } from '@/core/money'
import { paymentStyles } from '@/payments/parts/paymentStyles'
import { ErrorText } from '@/payments/parts/texts'
import { BonusDetailsSummary } from '@/rewards/bonuses/BonusDetailsSummary'
import { presenter } from '@/ui/binding/presenter'
import { Button } from '@/ui/controls/Button'
import { CheckboxWithLabel } from '@/ui/controls/CheckboxWithLabel'
import { TextField } from '@/ui/controls/fields/TextField'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import { DepositBonusCodeBoxPM } from './DepositBonusCodeBoxPM'

const { Features, translate } = Globals

const problems = {
  error: ['deposit.errors.no_bonus_found_for_that_bonus_code', 'deposit.bonus_error.body'],
  redeem: ['deposit.bonus_error.must_redeem_bonus'],
  freebet: ['deposit.freebet_bonus_message.body'],
  used: ['deposit.bonus_used.sentence_one', 'deposit.bonus_used.sentence_two'],
  active: ['deposit.bonus_error.bonus_active'],
} as const

export const DepositBonusCodeBox = presenter(
  DepositBonusCodeBoxPM,
  function DepositBonusCodeBox({ pm, showInput, onToggleInout }) {
    const { bonusCode, bonusRedeemed, isValidBonusSelected, firstRegBonus } = promotionsStore
    const isLarge = Features('account.deposit.V2') === true
    const button = isLarge
      ? { style: [styles.button, styles.filled], labelStyle: styles.filledLabel }
      : ({ kind: 'second', style: styles.button } as const)
    return (
      <ThemedView style={paymentStyles.group}>
        <ThemedView style={styles.checkbox}>
          <CheckboxWithLabel
            check={showInput}
            label={translate('deposit.have_promotion_code')}
            onPress={onToggleInout}
          />
        </ThemedView>
        {showInput && (
          <>
            <ErrorText>{pm.errMessage}</ErrorText>
            <ThemedView style={paymentStyles.row}>
              <TextField
                placeholder={translate('deposit.bonus_code')}
                value={bonusCode}
                disabled={isValidBonusSelected}
                autoCapitalize="characters"
                autoCorrect={false}
                returnKeyType="done"
                onChangeText={pm.onChangeBonusCode}
                onSubmitEditing={() => void pm.onRedeemBonus()}
                style={paymentStyles.fill}
                frameStyle={(state) => [state === 'idle' && styles.frame, isLarge && styles.large]}
              />
              {!bonusRedeemed && (
                <Button
                  {...button}
                  label={translate('deposit_redeem')}
                  busy={pm.isChecking}
                  onPress={() => void pm.onRedeemBonus()}
                />
              )}
              {bonusRedeemed && !firstRegBonus && (
                <Button {...button} label={translate('deposit.delete_bonus')} onPress={onToggleInout} />
              )}
            </ThemedView>
            <BonusMessage />
          </>
        )}
      </ThemedView>
    )
  },
)

const BonusMessage = observer(function BonusMessage() {
  const { selectedDepositBonus: bonus, amount } = promotionsStore
  if (!bonus) return null
  if (!(bonus instanceof Entitlement))
    return <ErrorText>{problems[bonus].map((key) => translate(key)).join(' ')}</ErrorText>
  return (
    <ThemedView style={paymentStyles.card}>
      {amount > 0 && (
        <ThemedText style={styles.amount}>
          {translate('deposit.bonus_amount_redeemed_part1')} {formatMoney(amount, { spaced: true })}{' '}
          {translate('deposit.bonus_amount_redeemed_part2')}
        </ThemedText>
      )}
      <BonusDetailsSummary bonusId={bonus.bonus.id} minimal />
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
