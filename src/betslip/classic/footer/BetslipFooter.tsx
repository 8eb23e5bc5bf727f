/*
 * Stacks the bottom of the slip: booking code, totals, consent to moved odds, notices and the
 * place button. BetslipFooterPM decides which messages appear, while the amounts are read from
 * classicBets and the core during render. Layout v2 has no totals, so the consent box sits either
 * inside BetslipTotals or directly in the footer, never in both. Clearing and consenting act on
 * the shared stores at once; placing is left to PlaceBetButton.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { classicBets } from '@/betslip/bets/classicBets'
import { betslipController } from '@/betslip/betslipController'
import { betslipStore } from '@/betslip/betslipStore'
import { classicStyles } from '@/betslip/classic/classicStyles'
import { movedText } from '@/betslip/classic/movedText'
import { Notice } from '@/betslip/classic/Notice'
import { slipLock } from '@/betslip/slipLock'
import { core } from '@/core'
import { formatMoney } from '@/core/money'
import { presenter } from '@/ui/binding/presenter'
import { Button } from '@/ui/controls/Button'
import { CheckboxWithLabel } from '@/ui/controls/CheckboxWithLabel'
import { useModalInsets } from '@/ui/overlays/useModalInsets'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import { BetslipFooterPM } from './BetslipFooterPM'
import { PlaceBetButton } from './PlaceBetButton'

/** What the bets cost, what is wrong with them, and the button that places them. */
export const BetslipFooter = presenter(BetslipFooterPM, function BetslipFooter({ pm }) {
  // Both messages are empty strings when there is nothing to say. They are independent: a
  // rejection can stand above the warning about suspended selections.
  const { isV2, bannerMessage, warningMessage } = pm
  // Added as a margin below the button, on top of its own padding of 12, so an inset of 34 leaves
  // 46 under it.
  const { bottom } = useModalInsets()
  return (
    <ThemedView style={[styles.footer, !isV2 && styles.ruled]}>
      {Globals.Features('bookingCode') && (
        <Button
          kind="second"
          label="Booking Code"
          disabled={!betslipStore.singleBetCount}
          style={styles.bookingCode}
          onPress={pm.onSaveBookingCode}
        />
      )}
      {!isV2 && <BetslipTotals />}
      {pm.showsAcceptAllOdds && <AcceptAllOdds />}
      {bannerMessage !== '' && (
        <Notice kind={pm.isRejected ? 'error' : 'warning'} icon="warning">
          {bannerMessage}
        </Notice>
      )}
      {warningMessage !== '' && <Notice>{warningMessage}</Notice>}
      {!isV2 && classicBets.oddsChanged && <Notice kind="error">{movedText()}</Notice>}
      <ThemedView style={[styles.button, { marginBottom: bottom }]}>
        <PlaceBetButton />
      </ThemedView>
    </ThemedView>
  )
})

/**
 * An observer of its own, so the amounts are tracked here and not by the whole footer. When the
 * payout can't be known, "N/A" takes the place of an estimate.
 */
const BetslipTotals = observer(function BetslipTotals() {
  // The header, which has the control otherwise, is hidden.
  const showClearBetslip = Boolean(Globals.Features('betslip.hideHeader'))
  // Read once per render and used for both the disabled state and the look of the clear button, so
  // the two agree.
  const lock = slipLock()
  return (
    <ThemedView style={styles.totals}>
      <Total label={Globals.translate('betslip.total_stake')} amount={formatMoney(classicBets.totalStake)} />
      <Total
        label={`${Globals.translate('betslip.total_potential_returns')}:`}
        amount={core.betslip.isPayoutKnown ? formatMoney(classicBets.estimatedReturns) : 'N/A'}
      />
      <ThemedView style={styles.controls}>
        {showClearBetslip && (
          <ThemedButton disabled={lock.disabled} style={[styles.clear, lock.look]} onPress={() => core.betslip.clear()}>
            <ThemedEntypoIcon name="trash" size={18} color="white" />
            <ThemedText style={classicStyles.market}>{Globals.translate('betslip.clear_betslip')}</ThemedText>
          </ThemedButton>
        )}
        {Globals.Features('betslip.acceptAllOdds') && (
          <ThemedView style={classicStyles.fill}>
            <AcceptAllOdds showClearBetslip={showClearBetslip} />
          </ThemedView>
        )}
      </ThemedView>
    </ThemedView>
  )
})

/**
 * The box holds no state: it shows the consent kept in betslipController and a press stores the
 * opposite. The place button reads the same value through hasUnacceptedOdds, so a tick here can
 * enable it wherever the box is drawn. The prop tells the box that it shares its line with the
 * clear button.
 */
const AcceptAllOdds = observer(function AcceptAllOdds({ showClearBetslip = false }: { showClearBetslip?: boolean }) {
  const { acceptPriceChange } = betslipController
  return (
    <CheckboxWithLabel
      check={acceptPriceChange}
      label={Globals.translate('betslip.accept_all_odds')}
      showClearBetslip={showClearBetslip}
      onPress={() => betslipController.setAcceptPriceChange(!acceptPriceChange)}
    />
  )
})

/**
 * Takes the amount as finished text, which is why "N/A" fits as well. Only the label may shrink,
 * so a long translation wraps and the amount keeps its width.
 */
function Total({ label, amount }: { label: string; amount: string }) {
  return (
    <ThemedView style={styles.total}>
      <ThemedText style={styles.label}>{label}</ThemedText>
      <ThemedText style={classicStyles.odds}>{amount}</ThemedText>
    </ThemedView>
  )
}

/**
 * The controls' padding of 2 and the clear button's 10 add up to 12, which lines its icon up with
 * the totals above.
 */
const styles = createStyle({
  footer: { backgroundColor: '@dark1' },
  ruled: { borderTopWidth: 1, borderTopColor: '@bc1' },
  bookingCode: { minHeight: 44, marginTop: 8, marginBottom: 4, marginHorizontal: 12 },
  totals: { paddingTop: 10, gap: 2 },
  total: { paddingHorizontal: 12, flexDirection: 'row', justifyContent: 'space-between', gap: 8 },
  label: { flexShrink: 1, fontSize: 14, lineHeight: 20, color: '@betslipModalFooterStakeLabelText' },
  controls: { paddingHorizontal: 2, flexDirection: 'row', alignItems: 'center' },
  clear: { height: 44, paddingHorizontal: 10, flexDirection: 'row', alignItems: 'center', gap: 6 },
  button: { paddingTop: 6, paddingBottom: 12, paddingHorizontal: 12 },
})
