/*
 * Draws the form for deposits by card from the state of DepositV2PM and, over it, the dialog for
 * the payment terms. The frame waits on pm.card, because the limits, the saved cards and the
 * choice of a card load through it. A first deposit has no picker; selectedCardValue is then
 * empty, so the switch for saving the card shows and the request goes out for a new card.
 * Accepting the terms calls closeModal, while dismissing the dialog calls onClose.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { PromotionWidgetView } from '@/cms/widgets/promotions/PromotionWidgetView'
import type { PromotionWidget } from '@/core'
import { DepositButton } from '@/payments/parts/paymentButtons'
import { paymentStyles } from '@/payments/parts/paymentStyles'
import { CloseIcon } from '@/payments/parts/ResultView'
import { Heading } from '@/payments/parts/texts'
import { paymentsStore } from '@/payments/paymentsStore'
import { registrationProgress } from '@/session/account/registrationProgress'
import { presenter } from '@/ui/binding/presenter'
import { Button } from '@/ui/controls/Button'
import { ThemedPicker, ThemedPickerItem } from '@/ui/controls/fields/ThemedPicker'
import { Link } from '@/ui/controls/Link'
import { Switch } from '@/ui/controls/Switch'
import { ActivitySpinner } from '@/ui/feedback/ActivitySpinner'
import { PartNotLoaded } from '@/ui/feedback/NotLoaded'
import { StatusBlock } from '@/ui/feedback/StatusBlock'
import { ModalLayer } from '@/ui/overlays/ModalLayer'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import { DepositAmount } from './DepositAmount'
import { BonusMessage } from './DepositBonusCodeBox'
import { DepositFrame } from './DepositFrame'
import { DepositV2PM } from './DepositV2PM'

const { translate } = Globals

/**
 * Text, as the amount field holds text; only the button's handler turns it into a number.
 */
const defaultDepositAmount = ['10', '50', '100']

/**
 * The switch for saving is hidden once a saved card is chosen, but keeps its value. That has no
 * effect on the request: onDeposit sends 'false' for it whenever a card id goes along, and the
 * value counts again when the customer returns to a new card.
 */
export const DepositV2Screen = presenter(DepositV2PM, function DepositV2Screen({ pm }) {
  // False for a verified account, which leaves the frame nothing to block with. An empty review
  // text falls back to the request to verify the details.
  const blocked = !registrationProgress.accountVerified && (
    <StatusBlock
      icon="id-card"
      title={translate('deposit.account_restricted')}
      text={registrationProgress.reviewText || translate('header.verify_your_details')}
    />
  )
  // The resource itself and not its value, as the notice at the end needs to know whether it
  // failed. Missing registrations alone don't stop the form, since a new card can still be used;
  // at a first deposit the notice is left out, there being no picker to miss them in.
  const { registrations } = paymentsStore
  // The label comes from the preset and the position of the switch from the accepted code. That
  // way the row can still name a code that is switched off.
  const { text: code } = pm.code.preset
  // With the code SPRING this is the translated label, a colon and SPRING. Without a code it is
  // falsy, which keeps the whole row out.
  const bonusCode = code && `${translate('deposit.bonus_code')}: ${code}`
  // The dialog stands beside the frame, and its visibility hangs on displayModal alone. As that
  // needs a verified account, the dialog and the blocked notice never show together.
  return (
    <>
      <DepositFrame pm={pm} loads={[pm.card]} blocked={blocked}>
        <ThemedView style={paymentStyles.form}>
          <ThemedView style={paymentStyles.row}>
            <ThemedView style={paymentStyles.fill}>
              <Heading>{translate('deposit.amount_title')}</Heading>
            </ThemedView>
            <ThemedEntypoIcon name="lock" size={14} style={styles.lock} />
            <ThemedText style={paymentStyles.note}>{translate('deposit.secure')}</ThemedText>
          </ThemedView>
          <DepositAmount pm={pm} presets={defaultDepositAmount} />
          {!registrationProgress.firstDeposit && (
            <ThemedView style={paymentStyles.group}>
              <Heading>{translate('deposit.choose_card')}</Heading>
              <ThemedPicker
                accessibilityLabel={translate('deposit.choose_card')}
                selectedValue={pm.selectedCardValue}
                onValueChange={pm.changeCard}
              >
                {pm.cardValue.map((card) => (
                  <ThemedPickerItem key={card.value} {...card} />
                ))}
              </ThemedPicker>
            </ThemedView>
          )}
          {pm.isDepositLimitAvailable && (
            <Link
              to="/SAFER_GAMBLING"
              style={styles.limitLink}
              onPress={() => Globals.navigate('SAFER_GAMBLING', { page: 'Deposit Limit' })}
            >
              {translate('deposit.set_limit')}
            </Link>
          )}
          {!pm.selectedCardValue && (
            <ThemedView style={paymentStyles.row}>
              <ThemedView style={paymentStyles.fill}>
                <ThemedText style={paymentStyles.heading}>{translate('deposit.save_card')}</ThemedText>
                <ThemedText style={paymentStyles.note}>{translate('deposit.save_card_hint')}</ThemedText>
              </ThemedView>
              <Switch
                accessibilityLabel={translate('deposit.save_card')}
                value={pm.saveCard}
                onValueChange={pm.changeSaveCard}
              />
            </ThemedView>
          )}
          {/* A code that gives nothing can't be switched on: the message below says why. */}
          {bonusCode && (pm.code.accepted || pm.code.entry) && (
            <ThemedView style={paymentStyles.row}>
              <ThemedView style={paymentStyles.fill}>
                <Heading>{bonusCode}</Heading>
              </ThemedView>
              <Switch
                accessibilityLabel={bonusCode}
                value={pm.code.accepted !== ''}
                onValueChange={pm.code.togglePreset}
              />
            </ThemedView>
          )}
          <BonusMessage pm={pm} />
          <DepositButton
            label={translate(pm.depositInProgress ? 'deposit.please_wait' : 'generic.deposit')}
            disabled={pm.depositInProgress || pm.isDepositButtonDisabled}
            onPress={() => void pm.onDeposit()}
          />
        </ThemedView>
        {/* Last, as these load late and must push nothing away. */}
        {!registrationProgress.firstDeposit && registrations.hasFailed && (
          <PartNotLoaded title={translate('deposit.cards_not_loaded')} of={registrations} />
        )}
        {pm.promoWidget && <Offer widget={pm.promoWidget} />}
      </DepositFrame>
      <ModalLayer
        visible={pm.displayModal}
        backdrop="none"
        accessibilityLabel={translate('generic.deposit')}
        onRequestClose={pm.onClose}
      >
        <ThemedView style={styles.dim}>
          <ThemedView style={[paymentStyles.form, styles.dialog]}>
            <Heading>{translate('generic.deposit')}</Heading>
            <ThemedText style={paymentStyles.text}>{translate('deposit.required.license')}</ThemedText>
            <Button label={translate('deposit.accept_terms')} onPress={pm.closeModal} />
            <CloseIcon onPress={pm.onClose} />
          </ThemedView>
        </ThemedView>
      </ModalLayer>
    </>
  )
})

/**
 * The model computes the widget from the promotion's id, so another bonus brings another widget.
 * Being an observer of its own, this part follows the widget's loading without a redraw of the
 * form.
 */
const Offer = observer(function Offer({ widget }: { widget: PromotionWidget }) {
  if (widget.loaded) return <PromotionWidgetView widget={widget} noTexts />
  // Initialized but not loaded means that there is no offer to show, so the spinner has to go and
  // nothing takes its place.
  return widget.initialized ? null : <ActivitySpinner />
})

/**
 * The layer is given no backdrop, so dim fills it and darkens the form behind the dialog.
 */
const styles = createStyle({
  lock: { color: '@light2' },
  limitLink: { color: '@depositLimitViewText' },
  dim: { width: '100%', height: '100%', padding: 24, justifyContent: 'center', backgroundColor: 'rgba(0, 0, 0, 0.6)' },
  dialog: { paddingBottom: 16, borderRadius: 6, backgroundColor: '@dark3' },
})
