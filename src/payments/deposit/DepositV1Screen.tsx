/*
 * Draws the deposit form with a choice of methods, from the state of DepositPM. Choosing a method
 * calls setPaymentOption, which may bring in saved cards; choosing one of those changes
 * chargesAtOnce, and with it whether the note below the button shows. The amount, the bonus code
 * and the button all work on the same model, so the form holds no state of its own.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { formatMoney } from '@/core/money'
import { parseDisplayName } from '@/payments/methodFilters'
import { DepositButton } from '@/payments/parts/paymentButtons'
import { paymentStyles } from '@/payments/parts/paymentStyles'
import { StoredPaymentOption } from '@/payments/parts/StoredPaymentOption'
import { ErrorText, Heading } from '@/payments/parts/texts'
import { paymentsStore } from '@/payments/paymentsStore'
import { presenter } from '@/ui/binding/presenter'
import { Button } from '@/ui/controls/Button'
import { StatusBlock } from '@/ui/feedback/StatusBlock'
import { amountOf } from '@/ui/format/amountText'
import { ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import { DepositAmount } from './DepositAmount'
import { DepositBonusCodeBox } from './DepositBonusCodeBox'
import { DepositFrame } from './DepositFrame'
import { DepositPM } from './DepositPM'
import { PaymentGatewaySelector } from './PaymentGatewaySelector'

const { translate } = Globals

/**
 * Text and not numbers, like the amount in the model, which amountOf has to parse.
 */
const presets = ['25', '50', '100']

export const DepositV1Screen = presenter(DepositPM, function DepositV1Screen({ pm }) {
  // Without a text, blocked is falsy and no status block is made.
  const { unableToDepositText } = pm
  // Parsed here only for the label: 25 puts the formatted money after the word on the button,
  // while an empty or zero amount leaves the word alone.
  const amount = amountOf(pm.amount)
  return (
    <DepositFrame pm={pm} blocked={unableToDepositText && <StatusBlock icon="id-card" title={unableToDepositText} />}>
      <ThemedView style={paymentStyles.form}>
        {pm.isShowGateways && (
          <ThemedView style={paymentStyles.group}>
            <Heading>{translate('deposit.choose_method')}</Heading>
            {!paymentsStore.depositMethods.length && <ErrorText>{translate('deposit.account_restricted')}</ErrorText>}
            <PaymentGatewaySelector
              activeGateway={pm.paymentOption}
              showInput={pm.code.isOpen}
              onPaymentChange={(key) => void pm.setPaymentOption(key)}
            />
          </ThemedView>
        )}
        <SavedMethods pm={pm} />
        <DepositAmount pm={pm} presets={presets} />
        <DepositBonusCodeBox pm={pm} />
        <DepositButton
          label={`${translate('generic.deposit')}${amount ? ` ${formatMoney(amount)}` : ''}`}
          busy={pm.depositInProgress}
          disabled={pm.isDepositButtonDisabled}
          onPress={() => void pm.onDepositPress()}
        />
        {!pm.chargesAtOnce && (
          <ThemedView style={[paymentStyles.row, { justifyContent: 'center' }]}>
            <ThemedEntypoIcon name="lock" size={14} style={{ color: '@light2' }} />
            <ThemedText style={[paymentStyles.note, { flexShrink: 1 }]}>{translate('deposit.secure_note')}</ThemedText>
          </ThemedView>
        )}
        {pm.tapppEnabled && (
          <ThemedView style={paymentStyles.card}>
            <ThemedText style={paymentStyles.text}>{translate('deposit.tappp_redeem')}</ThemedText>
            <Button
              kind="second"
              icon="card"
              label={translate('header.tapp_card')}
              disabled={pm.depositInProgress}
              onPress={() => void pm.onTapppCard()}
            />
            <ThemedText style={paymentStyles.note}>{translate('deposit.tappp_disclaimer')}</ThemedText>
          </ThemedView>
        )}
      </ThemedView>
    </DepositFrame>
  )
})

/**
 * The undefined at the end of the list is the row for a new card: registrations 7 and 9 give the
 * rows 7, 9 and new. With nothing chosen both ids compared are undefined, so the new card is the
 * one selected, which is also the state after each change of method.
 */
const SavedMethods = observer(function SavedMethods({ pm }: { pm: DepositPM }) {
  // The list is empty until the registrations have come, and for methods that load none. A lone
  // row for a new card would offer no choice, so the whole group stays out.
  if (!pm.activePaymentRegistrations.length) return null
  return (
    <ThemedView accessibilityRole="radiogroup" accessibilityLabel={translate('deposit.choose_card')} style={{ gap: 4 }}>
      {[...pm.activePaymentRegistrations, undefined].map((saved) => (
        <StoredPaymentOption
          key={saved?.id ?? 'new'}
          label={saved ? parseDisplayName(saved) : translate('deposit.new_card')}
          selected={saved?.id === pm.selectedSavedMethod?.id}
          onPress={() => pm.selectSavedMethod(saved)}
        />
      ))}
    </ThemedView>
  )
})
