/*
 * Draws the place button and guards its press. PlaceBetButtonPM supplies the texts and states, and
 * placeButtonLock can block the button on top of that. A press checks the lock, closes the
 * keyboard and then hands over to the presenter, in that order. While work is in progress a
 * spinner replaces the texts, but the accessible label keeps them.
 */
import { useEffect } from 'react'
import { ActivityIndicator, Keyboard } from 'react-native'
import { Globals } from '@/base/Globals'
import { placeButtonLock } from '@/betslip/slip/footer/placeButtonLock'
import { presenter } from '@/ui/binding/presenter'
import { Blank } from '@/ui/controls/Blank'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import { Variables } from '@/ui/theme/Variables'
import { PlaceBetButtonPM } from './PlaceBetButtonPM'

export const PlaceBetButton = presenter(PlaceBetButtonPM, function PlaceBetButton({ pm }) {
  const { inProgress, buttonSubTex, betButtonText, cost } = pm
  // Runs once per mount, and what followStatus returns goes to React as the cleanup.
  useEffect(() => placeButtonLock.followStatus(), [])
  const press = () => {
    // The disabled prop dates from the last render; this asks the lock at the moment of the press.
    if (placeButtonLock.isLocked) return
    // Leaving the field settles what it shows as the stake.
    Keyboard.dismiss()
    // Must come after the keyboard is dismissed: it records the staked terms immediately, and a
    // stake settled later would count as a change since the press.
    pm.onPlaceBet()
  }
  return (
    <ThemedButton
      accessibilityLabel={[buttonSubTex, betButtonText, cost].filter(Boolean).join(', ')}
      aria-busy={inProgress}
      disabled={pm.disabled || placeButtonLock.isLocked}
      hitSlop={{ top: 2, bottom: 2 }}
      style={[
        styles.button,
        Globals.Features('betslip.v2') ? styles.tall : Variables.BetSlipFooterButtons,
        pm.isDimmed && styles.dimmed,
      ]}
      onPress={press}
    >
      {inProgress ? (
        <ThemedView style={styles.progress}>
          <ActivityIndicator aria-hidden color="black" />
          {pm.showsLocationCheck && <ThemedEntypoIcon name="location" size={20} color="black" />}
        </ThemedView>
      ) : (
        <>
          {buttonSubTex !== '' && <ThemedText style={styles.subText}>{buttonSubTex}</ThemedText>}
          <Blank />
          <ThemedText numberOfLines={1} style={[styles.text, buttonSubTex !== '' && styles.large]}>
            {betButtonText}
          </ThemedText>
          <Blank />
          {cost !== '' && <ThemedText style={styles.subText}>{cost}</ThemedText>}
        </>
      )}
    </ThemedButton>
  )
})

const styles = createStyle({
  button: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 6,
    backgroundColor: '@betslipModalFooterBetButtonContainer',
  },
  tall: { height: 50 },
  dimmed: { opacity: 0.5 },
  progress: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  subText: { fontSize: 11, lineHeight: 14, color: '@betslipModalFooterBetButtonText' },
  text: { fontSize: 16, lineHeight: 20, fontWeight: '700', color: '@betslipModalFooterBetButtonText' },
  large: { fontSize: 18 },
})
