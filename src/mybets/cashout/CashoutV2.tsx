/*
 * Shows one bet's cash-out as a block that changes with the state of its model: first the choice
 * of type, then a slider panel if one is opened, then progress and outcome. The model is handed
 * down to the parts as block, and their presses call its methods. Starting a request closes the
 * open panel, and the pending state in the store brings up the status in its place.
 */
import { observer } from 'mobx-react-lite'
import { ActivityIndicator } from 'react-native'
import { Globals } from '@/base/Globals'
import { formatMoney } from '@/core/money'
import { CashoutType, rejectionMessage, successMessage } from '@/mybets/stores/cashoutResults'
import { presenter } from '@/ui/binding/presenter'
import { LiveRegion } from '@/ui/feedback/LiveRegion'
import { desiredSkinTheme } from '@/ui/theme/desiredSkinTheme'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import { ActionButton } from './ActionButton'
import { AutoCashoutSlider, PartialCashoutSlider } from './CashoutSliders'
import { CashoutV2PM } from './CashoutV2PM'
import { confirmSale } from './confirmCashout'
import { autoCashoutButtonText, type ControlProps } from './sliderModels'

/** Full, partial and automatic cash-out of one open bet. */
export const CashoutV2 = presenter(CashoutV2PM, function CashoutV2({ pm }) {
  // The four flags exclude one another, as they all derive from the one state of the model. None
  // is set for an untouched bet that was never offered, and the block is then empty.
  return (
    <ThemedView style={styles.block}>
      {pm.isShowTypeSelect && <CashoutTypeSelector block={pm} />}
      {pm.isShowStatus && <CashoutStatus block={pm} />}
      {pm.isShowPartialCashout && <PartialCashoutSlider block={pm} />}
      {pm.isShowAutoCashout && <AutoCashoutSlider block={pm} />}
    </ThemedView>
  )
})

/** The buttons keep their places while the bet is suspended, so that the list doesn't jump under a finger. */
const CashoutTypeSelector = observer(function CashoutTypeSelector({ block }: ControlProps) {
  // The two outlined buttons send nothing; they set the type, which makes the model show the
  // matching panel. Selling in full needs no panel and goes straight to the confirmation.
  return (
    <>
      <FullCashoutButton block={block} />
      {Globals.Features('cashout.partialEnabled') && (
        <ActionButton
          outlined
          label={Globals.translate('betslip.partial_cash_out')}
          disabled={!block.isEnabled}
          onPress={() => block.onTypeChange(CashoutType.PARTIAL)}
        />
      )}
      {Globals.Features('cashout.autoEnabled') && (
        <ActionButton
          outlined
          label={autoCashoutButtonText(block.cashoutBet?.bet.autocashout)}
          disabled={!block.isEnabled}
          onPress={() => block.onTypeChange(CashoutType.AUTO)}
        />
      )}
    </>
  )
})

/** Its own observer: nothing else redraws when the value moves. */
const FullCashoutButton = observer(function FullCashoutButton({ block }: ControlProps) {
  const label = block.isEnabled
    ? `${Globals.translate('betslip.cash_out')} ${formatMoney(block.maxCashoutValue)}`
    : Globals.translate('betslip.cashout_unavailable')
  // The confirmation gets a function, not the amount in the label, because the value can move
  // while the dialog is open.
  return (
    <ActionButton
      label={label}
      disabled={!block.isEnabled}
      onPress={() => confirmSale(() => block.maxCashoutValue, block.onCashout)}
    />
  )
})

const CashoutStatus = observer(function CashoutStatus({ block: { result, rejection } }: ControlProps) {
  // Has three cases: true or false when the offer has moved, undefined when there is no rejection
  // or it has nothing to do with the price.
  const hasRisen = rejection?.hasOfferRisen
  // Undefined has to be tested first, or a plain refusal would be coloured like a fallen price.
  const rejectionInk = hasRisen === undefined ? styles.rejection : hasRisen ? styles.priceUp : styles.priceDown
  // The order matches that of the model's state: success before rejection. With neither, the
  // request is still running.
  const [text, ink] = result
    ? [successMessage(result), styles.success]
    : rejection
      ? [rejectionMessage(rejection), rejectionInk]
      : [Globals.translate('betslip.cashout_processing'), styles.processing]
  // The text is passed to the live region as well as drawn, so both must come from the same
  // variable. The spinner is hidden from screen readers, since the text already says that the
  // request is being processed.
  return (
    <LiveRegion says={text} style={styles.status}>
      {!result && !rejection && <ActivityIndicator aria-hidden color={desiredSkinTheme.cashOutStatusProcessingText} />}
      <ThemedText style={[styles.text, ink]}>{text}</ThemedText>
      {hasRisen !== undefined && (
        <ThemedEntypoIcon name={hasRisen ? 'chevron-up' : 'chevron-down'} size={25} style={ink} />
      )}
    </LiveRegion>
  )
})

const styles = createStyle({
  block: { paddingTop: 8, gap: 8 },
  status: { minHeight: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  text: { flexShrink: 1, fontSize: 16, lineHeight: 20, fontWeight: '700', textAlign: 'center' },
  processing: { color: '@cashOutStatusProcessingText' },
  success: { color: '@cashOutStatusSuccessText' },
  rejection: { color: '@cashOutStatusRejectionText' },
  priceUp: { color: '@cashOutStatusPriceUpText' },
  priceDown: { color: '@cashOutStatusPriceDownText' },
})
