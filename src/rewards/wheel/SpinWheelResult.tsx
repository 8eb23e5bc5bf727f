/*
 * Shows where the spin of one bet stands, from two maps of spinWheelStore that are keyed by bet
 * id. As an observer it renders again when the entry of its bet changes. A reward gently pulses,
 * and for some kinds the whole row is a button that asks the store for the popup with the details.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState, type ReactNode } from 'react'
import { Animated } from 'react-native'
import { LiveRegion } from '@/ui/feedback/LiveRegion'
import { useReducedMotion } from '@/ui/feedback/useReducedMotion'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedImage, ThemedText, ThemedView } from '@/ui/theme/themed'
import { useNativeDriver } from './SpinWheelAnimationModel'
import { spinWheelStore } from './spinWheelStore'
import { kindOf, wheelErrorMessage, wheelResultMessage } from './wheelRewards'

/** The reward that the bet won, why its spin failed, or the invitation to spin. */
export const SpinWheelResult = observer(function SpinWheelResult({ betId }: { betId: number }) {
  const reward = spinWheelStore.wheelSpinResultMap.get(betId)
  const error = spinWheelStore.wheelSpinErrorMap.get(betId)
  // A reward wins over an error, so a failure still noted for the bet can't hide what it has won.
  if (reward) {
    // A reward of a kind without an icon still shows its message.
    const icon = kindOf(reward)?.icon
    const content = (
      <Pulse>
        {icon && <ThemedImage source={icon} style={styles.icon} />}
        <ThemedText style={styles.text}>{wheelResultMessage(reward)}</ThemedText>
      </Pulse>
    )
    // The other rewards belong to the bet, and have no card of their own.
    const showRewardPopup = reward.rewardType === 'FREE_BET' || reward.rewardType === 'FREE_SPIN'
    return showRewardPopup ? (
      <ThemedButton style={styles.row} onPress={() => spinWheelStore.showPopup(betId)}>
        {content}
      </ThemedButton>
    ) : (
      <ThemedView style={styles.row}>{content}</ThemedView>
    )
  }
  // The same message is both announced and drawn, so the two can't differ.
  if (error)
    return (
      <LiveRegion urgent says={wheelErrorMessage(error)} style={styles.row}>
        <ThemedEntypoIcon name="exclamation-triangle" size={30} style={styles.error} />
        <ThemedText style={[styles.text, styles.error]}>{wheelErrorMessage(error)}</ThemedText>
      </LiveRegion>
    )
  return (
    <ThemedText style={styles.prompt}>
      {'Add boosts, insurance, free bets \nor spins to your bet by spinning the wheel'}
    </ThemedText>
  )
})

function Pulse({ children }: { children: ReactNode }) {
  // The initializer runs once per mount, so the value survives renders and the running loop keeps
  // its target.
  const [scale] = useState(() => new Animated.Value(1))
  const isStill = useReducedMotion()
  useEffect(() => {
    if (isStill) return undefined
    const step = (toValue: number) => Animated.timing(scale, { toValue, duration: 1000, useNativeDriver })
    // One cycle takes two seconds, from 1 to 0.9 and back. It ends at the scale where it began, so
    // the loop repeats without a jump.
    const pulse = Animated.loop(Animated.sequence([step(0.9), step(1)]))
    pulse.start()
    // The loop has no end of its own, so it is stopped on unmount and when the motion setting
    // changes.
    return pulse.stop
  }, [isStill, scale])
  return <Animated.View style={[line, { flexShrink: 1, transform: [{ scale }] }]}>{children}</Animated.View>
}

/**
 * This has to stand above styles, which spreads it while the module loads. Pulse may come earlier,
 * as it reads the value only when it renders.
 */
const line = { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 10 } as const

const styles = createStyle({
  row: {
    ...line,
    minHeight: 56,
    paddingVertical: 8,
    paddingHorizontal: 12,
    borderRadius: 6,
    backgroundColor: '@dark3',
  },
  icon: { width: 35, height: 35 },
  text: { flexShrink: 1, fontSize: 14, lineHeight: 20, fontWeight: '700', color: '@white' },
  error: { color: '@down' },
  prompt: { fontSize: 13, lineHeight: 18, textAlign: 'center', color: '@light2' },
})
