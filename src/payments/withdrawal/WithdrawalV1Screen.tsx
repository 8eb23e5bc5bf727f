import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { buildSettings } from '@/brand/buildSettings'
import { parseDisplayName } from '@/payments/methodFilters'
import { WithdrawButton } from '@/payments/parts/paymentButtons'
import { paymentStyles as styles } from '@/payments/parts/paymentStyles'
import { ResultView } from '@/payments/parts/ResultView'
import { StoredPaymentOption } from '@/payments/parts/StoredPaymentOption'
import { ErrorText, Heading } from '@/payments/parts/texts'
import { paymentsStore } from '@/payments/paymentsStore'
import { PaymentType } from '@/payments/paymentTypes'
import { registrationStore } from '@/registration/store/registrationStore'
import { registrationProgress } from '@/session/account/registrationProgress'
import { openIdentityCheck } from '@/session/sessionHooks'
import { presenter } from '@/ui/binding/presenter'
import { Button } from '@/ui/controls/Button'
import { PaymentAmountInput } from '@/ui/controls/fields/PaymentAmountInput'
import { TextField } from '@/ui/controls/fields/TextField'
import { Link } from '@/ui/controls/Link'
import { ActivitySpinner } from '@/ui/feedback/ActivitySpinner'
import { LoadState } from '@/ui/feedback/LoadState'
import { PartNotLoaded } from '@/ui/feedback/NotLoaded'
import { ThemedKeyboardAwareScrollView, ThemedText, ThemedView } from '@/ui/theme/themed'
import { WithdrawalFrame } from './WithdrawalFrame'
import { WithdrawalMethodTiles } from './WithdrawalMethodTiles'
import { WithdrawalPM } from './WithdrawalPM'

const { Features, translate } = Globals

type Props = { pm: WithdrawalPM }

const spinner = <ActivitySpinner style={{ marginTop: 8 }} />

export const WithdrawalV1Screen = presenter(WithdrawalPM, function WithdrawalV1Screen({ pm }) {
  const { accountStatus, withdrawalLimits, payoutAccounts, pending } = paymentsStore
  const verify = { label: registrationProgress.verifyText, onPress: () => openIdentityCheck() }
  return (
    <WithdrawalFrame
      flow={pm.flow}
      // Whoever may not withdraw is told why, whatever else has failed.
      loads={pm.blockedText ? [accountStatus] : [accountStatus, withdrawalLimits, payoutAccounts]}
      onRetry={pm.fetch}
    >
      {pm.blockedText ? (
        <ResultView icon="id-card" title={pm.blockedText} button={pm.displayVerifyButton ? verify : undefined} />
      ) : (
        <ThemedKeyboardAwareScrollView nestedScrollEnabled>
          <ThemedView style={styles.form}>
            {pm.hasMethodChoice && <MethodPart pm={pm} />}
            {pm.selectedLimit && !pm.needsEnrollment && <AmountPart pm={pm} />}
            {Features('account.depositWithdrawalText') && (
              <ThemedText style={styles.text}>{translate('account.cage.deposit.withdrawal')}</ThemedText>
            )}
            {/* Last, as these load late and must push nothing away. */}
            {payoutAccounts.hasFailed && (
              <PartNotLoaded title={translate('withdrawal.accounts_not_loaded')} of={payoutAccounts} />
            )}
            {pm.isMethodCash && pending.hasFailed && (
              <PartNotLoaded title={translate('withdrawal.pending_not_loaded')} of={pending} />
            )}
            {Features('account.withdrawal.warningHasPendingWithdrawal') && paymentsStore.hasPendingWithdrawal && (
              <ThemedView style={styles.card}>
                <ThemedText style={styles.text}>{translate('withdrawal.pending_withdrawal')}</ThemedText>
              </ThemedView>
            )}
          </ThemedView>
        </ThemedKeyboardAwareScrollView>
      )}
    </WithdrawalFrame>
  )
})

const MethodPart = observer(function MethodPart({ pm }: Props) {
  if (!pm.displayWithdrawalMethods)
    return <ErrorText>{translate('withdraw.complete_deposit_before_withdrawal')}</ErrorText>
  return (
    <>
      <ThemedView style={styles.group}>
        <Heading>{translate('withdrawal.select_method')}</Heading>
        <WithdrawalMethodTiles selected={pm.selectedLimit} onChange={(method) => void pm.onMethodSelect(method)} />
      </ThemedView>
      {pm.showsSavedAccounts && (
        <ThemedView style={styles.group}>
          <Heading>{translate('withdrawal.select_option', '', { method: pm.code })}</Heading>
          <LoadState of={pm.refresh} loading={spinner} compact>
            {() => <SavedAccounts pm={pm} />}
          </LoadState>
        </ThemedView>
      )}
      {pm.needsEnrollment && <EnrollmentPart pm={pm} />}
    </>
  )
})

const SavedAccounts = observer(function SavedAccounts({ pm }: Props) {
  const { storedPayments, selectedPaymentRegistration: selected, code } = pm
  if (pm.noCardError)
    return <ErrorText style={styles.noCard}>{code === 'CARD' ? translate('withdrawal.no_saved_card') : ''}</ErrorText>
  return (
    <ThemedView accessibilityRole="radiogroup" accessibilityLabel={translate('withdrawal.account')} style={{ gap: 4 }}>
      {storedPayments.map((saved) => (
        <StoredPaymentOption
          key={saved.id}
          label={parseDisplayName(saved)}
          selected={selected !== 'new' && selected?.id === saved.id}
          onPress={() => pm.selectPaymentRegistration(saved)}
        />
      ))}
      {!storedPayments.length && code === PaymentType.Vippreferred && (
        <StoredPaymentOption
          label={translate('withdrawal.new_account', '', { method: code })}
          selected={selected === 'new'}
          onPress={() => pm.selectPaymentRegistration('new')}
        />
      )}
    </ThemedView>
  )
})

const EnrollmentPart = observer(function EnrollmentPart({ pm: { enrollment, code } }: Props) {
  const method = translate(`withdrawal.method.${code.toLowerCase()}`, code)
  const checking = (
    <>
      <Heading>{translate('withdrawal.enrollment.checking', '', { method })}</Heading>
      {spinner}
    </>
  )
  return (
    <ThemedView style={styles.group}>
      <LoadState of={enrollment.status} loading={checking} compact>
        {() => <Heading>{translate('withdrawal.enrollment.needed', '', { method })}</Heading>}
      </LoadState>
      <ErrorText>{enrollment.error}</ErrorText>
      {enrollment.status.value && !enrollment.isBlocked && (
        <Button
          label={translate('withdrawal.method_enroll_button')}
          busy={enrollment.pendingRequest || enrollment.status.isLoading}
          onPress={() => void enrollment.onEnroll(code)}
        />
      )}
    </ThemedView>
  )
})

const AmountPart = observer(function AmountPart({ pm }: Props) {
  const question = translate('select_amount.amount_to_withdraw')
  return (
    <>
      <ThemedView style={styles.group}>
        <Heading>{pm.isMethodCash ? translate('withdrawal.atm_cash.enter_amount', question) : question}</Heading>
        <PaymentAmountInput value={pm.amount} onChange={pm.onChange} />
      </ThemedView>
      {pm.isMethodCash && <AtmCashPart pm={pm} />}
      <ErrorText>{pm.error}</ErrorText>
      <WithdrawButton
        label={translate('withdraw.withdraw')}
        busy={pm.flow.pendingRequest}
        disabled={pm.isDisabled && !pm.flow.pendingRequest}
        onPress={() => void pm.onContinue()}
      />
    </>
  )
})

const AtmCashPart = observer(function AtmCashPart({ pm }: Props) {
  const isCustom = Features('account.withdrawal.showCustomWithdrawalMessage')
  const { atmMapUrl } = buildSettings
  return (
    <>
      <ThemedView style={styles.group}>
        <Heading>{translate('withdrawal.atm_cash.phone_input.title')}</Heading>
        <LoadState of={registrationStore.record} loading={spinner} errorTitle={translate('details.not_loaded')} compact>
          {() => <ThemedText style={[styles.text, styles.bold]}>{pm.userNumber}</ThemedText>}
        </LoadState>
        <ThemedText style={styles.note}>
          {translate('withdrawal.atm_cash.phone_number_information')}{' '}
          {isCustom && (
            <ThemedText style={styles.bold}>{translate('withdrawal.atm_cash.phone_number_update')}</ThemedText>
          )}
        </ThemedText>
      </ThemedView>
      <TextField
        label={translate('withdrawal.atm_cash.pin_input.title')}
        placeholder={translate('withdrawal.atm_cash.pin_input.placeholder')}
        value={pm.pin}
        onChangeText={pm.onChangePin}
        secureTextEntry
        autoComplete="off"
        keyboardType="number-pad"
        returnKeyType="done"
        maxLength={4}
      />
      {Features('account.withdrawal.cashFeeMessage') && (
        <ThemedView style={styles.card}>
          {isCustom && (
            <ThemedText style={[styles.note, styles.bold, styles.centered]}>
              {translate('withdrawal.atm_cash.deadline')}
            </ThemedText>
          )}
          <ThemedText style={[styles.note, styles.centered]}>{translate('withdrawal.atm_cash.label')}</ThemedText>
          {isCustom && <Link to={atmMapUrl}>{atmMapUrl}</Link>}
        </ThemedView>
      )}
    </>
  )
})
