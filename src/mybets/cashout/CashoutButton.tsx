/*
 * Draws the cash-out button of a bet and, separately, the outcome of an attempt. The button takes
 * its text, state and click handler from its model, while the two status views look up their bet's
 * entry in `cashoutStore` by id and draw nothing without one. They share no props with the button,
 * so each can be placed on its own.
 */
import { observer } from 'mobx-react-lite'
import { ActivityIndicator } from 'react-native'
import { Globals } from '@/base/Globals'
import { formatMoney } from '@/core/money'
import { rejectionMessage } from '@/mybets/stores/cashoutResults'
import { cashoutStore } from '@/mybets/stores/cashoutStore'
import { presenter } from '@/ui/binding/presenter'
import { LiveRegion } from '@/ui/feedback/LiveRegion'
import { capitalised } from '@/ui/format/texts'
import { desiredSkinTheme } from '@/ui/theme/desiredSkinTheme'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import { CashoutButtonPM } from './CashoutButtonPM'

// The one-button cash-out of brands without `cashout.V2`.

export const CashoutButton = presenter(CashoutButtonPM, function CashoutButton({ pm }) {
  // A bet already cashed out loses its button. Missing cash-out data does not: the button then
  // stays, in the unavailable colour.
  if (pm.cashOut?.cashedOut) return null
  // The label is also given as accessibility text, so the button keeps its name while the spinner
  // replaces the visible words. `isDisabled` blocks presses; `isOffered` affects only the colour.
  return (
    <ThemedButton
      accessibilityLabel={pm.textValue}
      aria-busy={pm.cashOutInProcess}
      disabled={pm.isDisabled}
      style={[styles.button, !pm.cashOut?.isOffered && styles.unavailable]}
      onPress={pm.onClick}
    >
      {pm.cashOutInProcess ? (
        <ActivityIndicator aria-hidden color={desiredSkinTheme.spinnerActivityIndicatorInverse} />
      ) : (
        <ThemedText style={styles.label}>{pm.textValue}</ThemedText>
      )}
    </ThemedButton>
  )
})

export const CashoutSuccessStatus = observer(function CashoutSuccessStatus({ betId }: { betId: number }) {
  const success = cashoutStore.cashedOutResult.get(betId)
  if (!success) return null
  // Formatted once, so that the announced and the visible amount can't differ.
  const amount = formatMoney(success.cashedOutAmount, { spaced: true })
  return (
    <LiveRegion says={`${success.status} ${amount}`} style={styles.status}>
      <ThemedView style={styles.line}>
        <ThemedEntypoIcon name="check" size={16} style={styles.check} />
        <ThemedText style={[styles.text, styles.success]}>{success.status}</ThemedText>
      </ThemedView>
      <ThemedText style={[styles.text, styles.success]}>
        {Globals.translate('betslip.cashed_out')} <ThemedText style={styles.amount}>{amount}</ThemedText>
      </ThemedText>
    </LiveRegion>
  )
})

/**
 * Wrapped in `observer` because it reads the store directly, without a model. The status is
 * lower-cased before it is capitalised, so a status in capitals does not stay so. The code is
 * shown but left out of the announcement, which carries only the message.
 */
export const CashoutRejectionStatus = observer(function CashoutRejectionStatus({ betId }: { betId: number }) {
  const rejection = cashoutStore.cashedOutRejection.get(betId)
  if (!rejection) return null
  return (
    <LiveRegion says={rejectionMessage(rejection)} style={styles.status}>
      <ThemedView style={styles.line}>
        <ThemedEntypoIcon name="close-circle" size={16} style={styles.cross} />
        <ThemedText style={[styles.text, styles.rejected]}>{capitalised(rejection.status.toLowerCase())}</ThemedText>
        <ThemedText style={[styles.text, styles.code]}>{rejection.rejectionCode}</ThemedText>
      </ThemedView>
      <ThemedText style={styles.text}>{rejectionMessage(rejection)}</ThemedText>
    </LiveRegion>
  )
})

/**
 * `unavailable` replaces just the background of `button`, so the size stays the same when an offer
 * comes or goes.
 */
const styles = createStyle({
  button: {
    minWidth: 120,
    height: 44,
    paddingHorizontal: 10,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 6,
    backgroundColor: '@cashOutButtonContainerBackground',
  },
  unavailable: { backgroundColor: '@formDisabledButtonBackground' },
  label: { fontSize: 12, fontWeight: '700', color: '@cashOutButtonText' },
  status: { padding: 8, gap: 2, alignItems: 'center', borderRadius: 6, backgroundColor: '@cashOutStatusBackground' },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'center', gap: 6 },
  text: { fontSize: 12, lineHeight: 16, textAlign: 'center' },
  check: { color: '@cashOutButtonBrightIcon' },
  success: { color: '@cashOutButtonSuccessText' },
  amount: { fontWeight: '700', color: '@cashOutButtonSuccessAmount' },
  cross: { color: '@cashOutButtonDangerIcon' },
  rejected: { fontWeight: '700', color: '@cashOutButtonRejectionText' },
  code: { color: '@cashOutButtonRejectionCode' },
})
