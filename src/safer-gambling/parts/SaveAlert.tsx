import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { Animated } from 'react-native'
import { selfLimitsStore, type SaveOutcome } from '@/safer-gambling/selfLimitsStore'
import { useAnnouncement } from '@/ui/feedback/LiveRegion'
import { useReducedMotion } from '@/ui/feedback/useReducedMotion'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import { useShownOutcome } from './useShownOutcome'

const slideTime = 1000
const shownTime = 3500

/** The outcome of the last save, over the top of the screen. */
export const SaveAlert = observer(function SaveAlert() {
  const outcome = useShownOutcome()
  return outcome ? <Banner outcome={outcome} /> : null
})

function Banner({ outcome }: { outcome: SaveOutcome }) {
  const [progress] = useState(() => new Animated.Value(0))
  const duration = useReducedMotion() ? 0 : slideTime
  useAnnouncement(outcome.text)
  useEffect(() => {
    const slide = Animated.timing(progress, { toValue: 1, duration, easing: easeOut, useNativeDriver: false })
    slide.start()
    return () => slide.stop()
  }, [progress, duration])
  useEffect(() => {
    // Only a success goes by itself: after a long wait, who misses the failure would count on a limit that isn't there.
    const timer = outcome.kind === 'saved' ? setTimeout(selfLimitsStore.clearOutcome, shownTime) : undefined
    return () => clearTimeout(timer)
  }, [outcome])

  const success = outcome.kind === 'saved'
  const translateY = progress.interpolate({ inputRange: [0, 1], outputRange: [-100, 0] })
  return (
    <Animated.View role="alert" style={[overlay, { opacity: progress, transform: [{ translateY }] }]}>
      <ThemedButton style={[styles.banner, !success && styles.errorEdge]} onPress={selfLimitsStore.clearOutcome}>
        <ThemedView style={[styles.badge, !success && styles.errorEdge]}>
          <ThemedEntypoIcon name={icons[outcome.kind]} size={20} style={success ? styles.ink : styles.errorInk} />
        </ThemedView>
        <ThemedText style={[styles.text, success ? styles.ink : styles.errorInk]}>{outcome.text}</ThemedText>
      </ThemedButton>
    </Animated.View>
  )
}

const icons = { saved: 'check', failed: 'cross', unconfirmed: 'help' } as const
const easeOut = (time: number) => 1 - (1 - time) ** 4
const overlay = { position: 'absolute', top: 0, left: 0, right: 0 } as const

const styles = createStyle({
  banner: {
    margin: 8,
    padding: 12,
    gap: 8,
    alignItems: 'center',
    borderRadius: 6,
    borderWidth: 1,
    borderColor: '@alertAnimatedModalIconBorder',
    backgroundColor: '@dark3',
  },
  badge: { padding: 6, borderRadius: 18, borderWidth: 2, borderColor: '@alertAnimatedModalIconBorder' },
  errorEdge: { borderColor: '@alertAnimatedModalIconErrorBorder' },
  text: { fontSize: 14, lineHeight: 20, fontWeight: '700', textAlign: 'center' },
  ink: { color: '@alertAnimatedModalText' },
  errorInk: { color: '@alertAnimatedModalErrorText' },
})
