/*
 * Draws the looping loaders, a logo with a motto and a whole maintenance page. Both loaders take
 * one value that runs endlessly from 0 to 1 and interpolate it, into an angle or an opacity, so
 * React doesn't render again for each frame. The maintenance page puts the logo block in the
 * middle and its text and buttons at the foot, and takes the brand's name and support address from
 * the domain's config when it renders.
 */
import { useEffect, useState } from 'react'
import { Animated, BackHandler, Easing, Platform, StyleSheet } from 'react-native'
import { domainStore } from '@/config/domainStore'
import { openOutside } from '@/platform/links/openOutside'
import { Column } from '@/ui/layout/Column'
import { gradient } from '@/ui/theme/gradient'
import { createStyle, resolveValue } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedImage, ThemedText, ThemedView } from '@/ui/theme/themed'

// Variants that other brands enable by feature. They load only when enabled, and share one module because code shared
// by two lazy modules goes into everybody's first load.

/** Loops from 0 to 1. */
function useEndlessRun(duration: number): Animated.Value {
  // The initialiser makes one value for the component's whole life. A value made anew in each
  // render would lose its place in the run.
  const [value] = useState(() => new Animated.Value(0))
  useEffect(() => {
    // The native driver can animate opacity and transforms, the two things this value feeds. The
    // web has no native driver, so the loop runs in JavaScript there.
    const useNativeDriver = Platform.OS !== 'web'
    const run = Animated.loop(Animated.timing(value, { toValue: 1, duration, easing: Easing.linear, useNativeDriver }))
    run.start()
    // Stops the loop on unmount, and also before a changed duration starts another run on the same
    // value.
    return () => run.stop()
  }, [value, duration])
  return value
}

/** One rotation per 1500 ms. */
export function TurningLoader({ width, height }: { width: number; height: number }) {
  // A full turn ends where it began, so the jump from 1 back to 0 can't be seen. After 375 ms the
  // value is 0.25 and the angle 90deg.
  const rotate = useEndlessRun(1500).interpolate({ inputRange: [0, 1], outputRange: ['0deg', '360deg'] })
  return (
    <Animated.View style={{ width, height, transform: [{ rotate }] }}>
      <ThemedEntypoIcon name="retry" size={Math.min(width, height)} style={styles.loader} />
    </Animated.View>
  )
}

/** Fades almost out and back in, 1500 ms each way. */
export function LoadingSlogan({ slogan }: { slogan: string }) {
  // One run covers both ways. After 750 ms the value is 0.25, halfway to the first stop, so the
  // opacity is 0.55; it starts and ends at 1, so the loop has no visible seam.
  const opacity = useEndlessRun(3000).interpolate({ inputRange: [0, 0.5, 1], outputRange: [1, 0.1, 1] })
  return (
    <Animated.View style={{ opacity }}>
      <ThemedText style={styles.slogan}>{slogan}</ThemedText>
    </Animated.View>
  )
}

/** A full-window background, top to bottom. */
function Shade() {
  // The theme names are resolved before they are joined, so that the gradient's text holds real
  // colours.
  const colors = `${resolveValue('@scrollShadowStart')}, ${resolveValue('@scrollShadowEnd')}`
  return <ThemedView style={[StyleSheet.absoluteFill, gradient(`linear-gradient(${colors})`)]} />
}

/**
 * The shade comes first and is positioned absolutely, so it lies beneath the logo and motto and
 * takes no room from them.
 */
export function LogoWithMotto() {
  return (
    <>
      <Shade />
      <ThemedImage source="@logo_vertical" style={styles.logo} />
      <ThemedView style={styles.motto}>
        <ThemedView style={styles.dot} />
        <ThemedText style={styles.mottoText}>Bright Odds Ahead</ThemedText>
        <ThemedView style={styles.dot} />
      </ThemedView>
    </>
  )
}

/** The second variant, enabled by feature. */
export function MaintenancePageV2() {
  // The exit button is for Android only, as iOS doesn't let BackHandler close an app.
  const { fullname, email_support: support } = domainStore.config
  return (
    <ThemedView style={styles.window}>
      <Column style={column}>
        <LogoWithMotto />
        <ThemedView style={styles.foot}>
          <ThemedText style={styles.text}>
            We're just making some improvements to {fullname}, please check back soon.
          </ThemedText>
          {Platform.OS === 'android' && (
            <TextButton label="Close App and Try Later" onPress={() => BackHandler.exitApp()} />
          )}
          <TextButton label="Open Support" onPress={() => openOutside(`mailto:${support}`)} />
        </ThemedView>
      </Column>
    </ThemedView>
  )
}

function TextButton({ label, onPress }: { label: string; onPress: () => void }) {
  return (
    <ThemedButton style={styles.button} onPress={onPress}>
      <ThemedText style={styles.label}>{label}</ThemedText>
    </ThemedButton>
  )
}

const { column } = StyleSheet.create({ column: { alignItems: 'center', justifyContent: 'center' } })

/**
 * The foot is positioned absolutely, so its height doesn't push the logo off centre.
 */
const styles = createStyle({
  loader: { color: '@loadingScreenActivityIndicator' },
  slogan: { marginTop: 25, fontSize: 20, color: '@loadingScreenSloganText' },
  logo: {
    width: '@loadingLogoWidth',
    height: '@loadingLogoWidth',
    marginBottom: '@loadingLogoMarginBottom',
    resizeMode: 'contain',
  },
  motto: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 10 },
  mottoText: { fontSize: 14, color: 'white' },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: 'white' },

  window: { flex: 1, backgroundColor: '@black' },
  foot: { position: 'absolute', left: 24, right: 24, bottom: 30, alignItems: 'center' },
  text: { fontSize: 16, lineHeight: 22, textAlign: 'center', textTransform: 'uppercase', color: '@extraText' },
  button: { minHeight: 44, paddingHorizontal: 16, justifyContent: 'center', borderRadius: 6 },
  label: { fontSize: 16, fontWeight: '600', color: '@extraText' },
})
