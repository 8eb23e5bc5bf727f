/*
 * Renders the one button that takes the slip through its steps: the store's status gives the
 * label, look and detail, and a press calls placebet whatever the step is. The shared
 * placeButtonLock blocks presses for a moment after a press and after certain status changes.
 * Screen readers get label and detail as one name, which is also handed to Spoken while changed
 * odds await acceptance.
 */
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { ActivityIndicator } from 'react-native'
import { costOfBets } from '@/betslip/costOfBets'
import { betslipPackageColors as colors } from '@/betslip/slip/betslipPackageColors'
import { withOpacity } from '@/betslip/slip/shades'
import { customKeypadStore } from '@/betslip/slip/stake/customKeypadStore'
import { core, type PlaceBetStatus } from '@/core'
import { Blank } from '@/ui/controls/Blank'
import { Spoken } from '@/ui/feedback/LiveRegion'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedText } from '@/ui/theme/themed'
import { movedPrices } from './movedPrices'
import { placeButtonLock } from './placeButtonLock'

/**
 * The values are keys of the styles below; a status that isn't listed keeps the button's basic
 * look.
 */
const looks: Partial<Record<PlaceBetStatus, 'accept' | 'remove'>> = {
  ACCEPT_ODDS_CHANGES: 'accept',
  REMOVE_SUSPENDED_SELECTIONS: 'remove',
}

/** What a press accepts or costs, or why there is nothing to press. */
function detailText(): string {
  // Runs while the observer renders, so what it reads is tracked as well. The cost stays in view
  // while the location is updated, so the detail doesn't change between these two steps.
  switch (core.betslip.placebetStatus) {
    case 'ACCEPT_ODDS_CHANGES':
      return movedPrices()
    case 'PLACE_BET':
    case 'UPDATING_GEOLOCATION':
      return costOfBets()
    default:
      return core.betslip.placeBetStatusDesc
  }
}

/** Performs the next step towards placing the bet; the core decides which. */
export const PlaceBetStatusButton = observer(function PlaceBetStatusButton() {
  const { betslip } = core
  const { placebetStatus, placeBetInProgress } = betslip
  const isDisabled = betslip.isDisabled || placeButtonLock.isLocked
  // While bets are being placed the button is disabled but keeps the look of its status behind the
  // spinner; when merely locked or disabled it turns "off".
  const look = isDisabled && !placeBetInProgress ? 'off' : looks[placebetStatus]
  const label = betslip.placeBetStatusText
  const detail = detailText()
  const name = [label, detail].filter(Boolean).join(', ')
  // The disabled colour comes last, so it wins over the light one.
  const ink = [look === 'remove' && styles.light, isDisabled && styles.disabledText]

  // The returned disposer serves as the effect's cleanup, so the reaction ends when the button
  // unmounts.
  useEffect(() => placeButtonLock.followStatus(), [])
  const press = () => {
    // A second press can come before the render that disables the button.
    if (placeButtonLock.isLocked) return
    // Comes before placebet, so that any status change it causes finds the lock already set.
    placeButtonLock.lock()
    // Not awaited, so the keypad closes at once and not when the placing is done.
    void betslip.placebet()
    customKeypadStore.onClose()
  }

  return (
    <>
      <Spoken text={placebetStatus === 'ACCEPT_ODDS_CHANGES' ? name : ''} />
      <ThemedButton
        accessibilityLabel={placeBetInProgress ? 'Loading' : name}
        accessibilityState={{ busy: placeBetInProgress, disabled: isDisabled }}
        aria-busy={placeBetInProgress || placeButtonLock.isLocked}
        disabled={isDisabled}
        onPress={press}
        style={[styles.button, look && styles[look]]}
      >
        {placeBetInProgress ? (
          <ActivityIndicator aria-hidden size="small" color={colors.text.primary} />
        ) : (
          <>
            <ThemedText numberOfLines={1} style={[styles.label, ink]}>
              {label}
            </ThemedText>
            <Blank />
            {detail ? (
              <ThemedText numberOfLines={1} style={[styles.detail, ink]}>
                {detail}
              </ThemedText>
            ) : null}
          </>
        )}
      </ThemedButton>
    </>
  )
})

const { b1 } = colors.brands

const styles = createStyle({
  button: {
    height: 50,
    paddingHorizontal: 8,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 6,
    backgroundColor: b1,
  },
  accept: { backgroundColor: colors.common.blue },
  off: { borderWidth: 1, borderColor: withOpacity(b1, 0.44), backgroundColor: colors.bg3 },
  remove: { backgroundColor: '#5a0000' },
  label: {
    fontSize: 16,
    lineHeight: 20,
    fontWeight: '700',
    textTransform: 'capitalize',
    color: colors.text.primaryInverted,
  },
  detail: {
    marginTop: -1,
    marginBottom: 1,
    fontSize: 12,
    lineHeight: 15,
    fontWeight: '500',
    color: colors.text.primaryInverted,
  },
  light: { color: colors.text.primary },
  disabledText: { color: withOpacity(colors.text.primary, 0.57) },
})
