/*
 * Shows one of three things under a stake: a notice with a button to accept moved odds, nothing
 * while the keyboard is up, or the preset amounts with an optional reward picker. A preset only
 * reports its amount through stakeChange, and the caller decides which bets get it. The reward
 * picker works on the bet itself. Moved odds and the free bet lock are read from the shared
 * classicBets, so the panel follows changes made elsewhere in the slip.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { Keyboard } from 'react-native'
import { Globals } from '@/base/Globals'
import type { ClassicBet } from '@/betslip/bets/ClassicBet'
import { classicBets } from '@/betslip/bets/classicBets'
import { classicStyles } from '@/betslip/classic/classicStyles'
import { movedText } from '@/betslip/classic/movedText'
import { Notice } from '@/betslip/classic/Notice'
import { core } from '@/core'
import { formatMoney } from '@/core/money'
import { Button } from '@/ui/controls/Button'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedScrollView, ThemedText, ThemedView } from '@/ui/theme/themed'
import { FreeBetSelector } from './FreeBetSelector'

/**
 * The same number is shown, passed to stakeChange and used as the React key, so the amounts must
 * differ from each other. They share one row in equal widths, and a longer list makes each button
 * narrower.
 */
const amounts = [5, 10, 20, 50, 100]

interface PresetStakePanelProps {
  /** A preset replaces the stake. */
  stakeChange: (amount: number) => void
  /** The bet whose rewards the panel offers, if it does. */
  bet?: ClassicBet | undefined
  /**
   * Handed on to the reward picker, which adds it to its accessibility label.
   */
  name: string
}

/** Preset stakes and the reward picker. It makes room for the keyboard, and gives way to a notice until moved odds are accepted. */
export const PresetStakePanel = observer(function PresetStakePanel({ stakeChange, bet, name }: PresetStakePanelProps) {
  // Hooks must run in the same order on each render, so this call stays above the early returns.
  const isKeyboardActive = useIsKeyboardActive()
  // Checked before the keyboard, so the notice shows even while someone is typing. Until the odds
  // are accepted, neither presets nor rewards can be reached here.
  if (classicBets.oddsChanged)
    return (
      <>
        <Notice kind="error" icon="swap">
          {movedText()}
        </Notice>
        <ThemedScrollView style={[styles.scroll, styles.accept]}>
          <Button
            kind="second"
            label={Globals.translate('betslip.accept_odds_changes')}
            labelStyle={styles.acceptText}
            onPress={core.betslip.acceptChanges}
            style={styles.acceptButton}
          />
        </ThemedScrollView>
      </>
    )
  if (isKeyboardActive) return null
  // Read from the slip and not from the bet prop, so the presets can be locked even where no bet
  // was passed.
  const disabled = classicBets.containsFreebet
  return (
    <ThemedScrollView style={styles.scroll}>
      <ThemedView style={styles.panel}>
        <ThemedView style={styles.stakes}>
          <ThemedText style={classicStyles.detail}>Select Stake:</ThemedText>
          <ThemedView style={styles.amounts}>
            {amounts.map((amount) => (
              <ThemedButton
                key={amount}
                disabled={disabled}
                style={[styles.amount, disabled && styles.disabled]}
                onPress={() => stakeChange(amount)}
              >
                <ThemedText style={styles.amountText}>{formatMoney(amount, { trimCents: true })}</ThemedText>
              </ThemedButton>
            ))}
          </ThemedView>
        </ThemedView>
        {bet?.isFreeBet && (
          <ThemedView style={styles.reward}>
            <ThemedText style={classicStyles.detail}>Select Reward:</ThemedText>
            <FreeBetSelector item={bet} name={name} />
          </ThemedView>
        )}
      </ThemedView>
    </ThemedScrollView>
  )
})

/**
 * Follows the keyboard through its "did" events, so the value changes once the keyboard has
 * finished moving.
 */
function useIsKeyboardActive(): boolean {
  const [isActive, setIsActive] = useState(false)
  useEffect(() => {
    const listeners = [
      Keyboard.addListener('keyboardDidShow', () => setIsActive(true)),
      Keyboard.addListener('keyboardDidHide', () => setIsActive(false)),
    ]
    // The listeners outlive the component unless removed, and would go on setting its state. The
    // empty dependency list subscribes once per mount.
    return () => listeners.forEach((listener) => listener.remove())
  }, [])
  return isActive
}

/**
 * The two parts fit side by side from a panel width of 492: bases of 250 and 210, a gap of 8 and
 * padding of 12 on both sides. The large flexShrink makes the scroll view give up its height
 * before its neighbours do.
 */
const styles = createStyle({
  scroll: { flexGrow: 0, flexShrink: 1000 },
  accept: { backgroundColor: '@dark3' },
  acceptButton: { marginVertical: 8, marginHorizontal: 12 },
  acceptText: { textTransform: 'capitalize' },
  // On a phone the picker wraps under the presets: beside them neither would be wide enough.
  panel: {
    paddingVertical: 8,
    paddingHorizontal: 12,
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: 8,
    backgroundColor: '@dark3',
  },
  stakes: { flexGrow: 1, flexBasis: 250, gap: 4 },
  reward: { flexGrow: 1, flexBasis: 210, gap: 4 },
  amounts: { flexDirection: 'row', gap: 6 },
  amount: {
    flex: 1,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 6,
    backgroundColor: '@dark5',
  },
  disabled: { opacity: 0.4 },
  amountText: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: '@white' },
})
