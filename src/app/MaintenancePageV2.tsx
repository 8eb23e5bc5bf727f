/*
 * Draws a full-window maintenance notice with the brand's name, and below it buttons to close the
 * app or write to support. The name and the mail address come from the domain configuration, so
 * that must be there before the page is drawn.
 */
import { BackHandler, Linking, Platform } from 'react-native'
import { domainStore } from '../config/domainStore'
import { Column } from '../ui/Column'
import { createStyle } from '../ui/theme/resolveStyle'
import { ThemedButton, ThemedText, ThemedView } from '../ui/themed'
import { LogoWithMotto, Shade } from './LoadingVariants'

/** The second look, for brands that choose it by feature. */
export function MaintenancePageV2() {
  const { fullname, email_support: support } = domainStore.config
  // The close button is drawn on Android alone, since BackHandler.exitApp does nothing on iOS.
  return (
    <ThemedView style={styles.window}>
      <Column>
        <Shade>
          <LogoWithMotto />
          <ThemedView style={styles.foot}>
            <ThemedText style={styles.text}>
              We're just making some improvements to {fullname}, please check back soon.
            </ThemedText>
            {Platform.OS === 'android' && (
              <TextButton label="Close App and Try Later" onPress={() => BackHandler.exitApp()} />
            )}
            <TextButton label="Open Support" onPress={() => void Linking.openURL(`mailto:${support}`)} />
          </ThemedView>
        </Shade>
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

/**
 * The foot is pinned to its parent's sides instead of having a width: in a parent 360 wide, 24 on
 * either side leaves it 312. Its text wraps within that and grows upwards from the bottom.
 */
const styles = createStyle({
  window: { flex: 1, backgroundColor: '@black' },
  foot: { position: 'absolute', left: 24, right: 24, bottom: 30, alignItems: 'center' },
  text: { fontSize: 16, lineHeight: 22, textAlign: 'center', textTransform: 'uppercase', color: '@extraText' },
  button: { minHeight: 44, paddingHorizontal: 16, justifyContent: 'center', borderRadius: 6 },
  label: { fontSize: 16, fontWeight: '600', color: '@extraText' },
})
