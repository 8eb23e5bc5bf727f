import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { promotionsStore } from '@/betslip/bonuses/promotionsStore'
import { currencySymbol, formatAmount } from '@/core/money'
import { WithdrawButton } from '@/payments/parts/paymentButtons'
import { paymentStyles as styles } from '@/payments/parts/paymentStyles'
import { ResultView } from '@/payments/parts/ResultView'
import { ErrorText, Heading } from '@/payments/parts/texts'
import { paymentsStore } from '@/payments/paymentsStore'
import { registrationProgress } from '@/session/account/registrationProgress'
import { presenter } from '@/ui/binding/presenter'
import { PaymentAmountInput } from '@/ui/controls/fields/PaymentAmountInput'
import { ThemedPicker, ThemedPickerItem } from '@/ui/controls/fields/ThemedPicker'
import { Link } from '@/ui/controls/Link'
import { ThemedKeyboardAwareScrollView, ThemedText, ThemedView } from '@/ui/theme/themed'
import { WithdrawalFrame } from './WithdrawalFrame'
import { WithdrawalV2PM } from './WithdrawalV2PM'

const { Features, translate } = Globals

type Props = { pm: WithdrawalV2PM }

const leave = () => Globals.navigate('ACCOUNT_OVERVIEW')

export const WithdrawalV2Screen = presenter(WithdrawalV2PM, function WithdrawalV2Screen({ pm }) {
  function content() {
    if (!pm.paymentsEnabled) return <ResultView icon="alert" title={translate('withdraw.not_allowed.para1')} />
    if (!pm.canWithdraw) return <WithdrawalVerifyGate pm={pm} />
    if (pm.withdrawn !== undefined) return <WithdrawalV2SuccessView amount={pm.withdrawn} />
    if (!pm.bonusCode) return <WithdrawalForm pm={pm} />
    return (
      <ResultView
        icon="gift"
        title={translate('withdraw.bonus_opt_out_header')}
        text={translate('withdraw.bonus_opt_out_description')}
        button={{
          label: translate('withdraw.bonus_opt_out_btn'),
          busy: promotionsStore.cancelling.isRunning,
          onPress: () => void pm.bonusOptOut(),
        }}
      />
    )
  }
  return (
    <WithdrawalFrame
      flow={pm.flow}
      loads={
        pm.canWithdraw ? [paymentsStore.accountStatus, paymentsStore.registrations] : [paymentsStore.accountStatus]
      }
      onRetry={pm.fetch}
    >
      {content()}
    </WithdrawalFrame>
  )
})

const WithdrawalForm = observer(function WithdrawalForm({ pm }: Props) {
  const helpLinks = [
    [translate('withdraw.why_have_i_been_asked'), Features('account.withdrawal.closedLoop.faqUrl')],
    [translate('withdraw.eta'), Features('account.withdrawal.closedLoop.ETAUrl')],
  ] as const
  return (
    <ThemedKeyboardAwareScrollView nestedScrollEnabled>
      <ThemedView style={styles.form}>
        <ThemedView style={styles.group}>
          <Heading>{translate('withdrawal.card.title')}</Heading>
          <ThemedText style={styles.text}>{translate('withdrawal.card.hint')}</ThemedText>
        </ThemedView>
        <ThemedView style={styles.group}>
          <ThemedText style={styles.note}>{translate('withdrawal.card.choose')}</ThemedText>
          <ThemedPicker
            accessibilityLabel={translate('withdrawal.card.choose')}
            selectedValue={pm.selectedValue}
            onValueChange={pm.selectCard}
          >
            {pm.storedPayments.map((card) => (
              <ThemedPickerItem key={card.value} {...card} />
            ))}
          </ThemedPicker>
        </ThemedView>
        <Link to="/MANAGE_CARDS" onPress={() => Globals.navigate('MANAGE_CARDS')}>
          {translate('withdrawal.card.manage')}
        </Link>
        {pm.selectedPaymentRegistration && (
          <PaymentAmountInput label={translate('forms.amount')} value={pm.amount} onChange={pm.onChange} />
        )}
        <ErrorText>{pm.error}</ErrorText>
        {pm.closedLoopErr && (
          <>
            <ErrorText>{translate('withdraw.choose_another_method')}</ErrorText>
            {helpLinks.map(([label, url]) =>
              url ? (
                <Link key={label} to={url}>
                  {label}
                </Link>
              ) : null,
            )}
          </>
        )}
        <WithdrawButton
          label={translate('withdraw.withdraw')}
          busy={pm.flow.pendingRequest}
          disabled={pm.buttonIsDisabled && !pm.flow.pendingRequest}
          onPress={() => void pm.onContinue()}
        />
      </ThemedView>
    </ThemedKeyboardAwareScrollView>
  )
})

function WithdrawalV2SuccessView({ amount }: { amount: number }) {
  const params = { currency: currencySymbol(), amount: formatAmount(amount) }
  return (
    <ResultView
      icon="check-circle"
      title={translate('withdrawal.received.title')}
      text={amount ? translate('withdraw.success.v2.para1', '', params) : ''}
      button={{ label: translate('popup.ok'), onPress: leave }}
      onClose={leave}
    />
  )
}

const WithdrawalVerifyGate = observer(function WithdrawalVerifyGate({ pm }: Props) {
  const { kycVerified, reviewText } = registrationProgress
  if (reviewText) return <ResultView icon="id-card" title={reviewText} onClose={leave} />
  if (!kycVerified)
    return (
      <ResultView
        icon="id-card"
        title={translate('withdrawal.gate.details')}
        text={translate('withdrawal.gate.details_text')}
        onClose={leave}
      />
    )
  return (
    <ResultView
      icon="mail"
      title={translate('withdrawal.gate.email')}
      text={translate('header.verify_your_account_mobile')}
      button={{ label: translate('withdrawal.gate.send_email'), onPress: () => void pm.sendVerificationEmail() }}
      onClose={leave}
    />
  )
})
