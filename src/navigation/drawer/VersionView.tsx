/*
 * Prints the version and build number that `device` reports, with a patch label passed in by the
 * parent.
 */
import { device } from '@/platform/device'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'

/** The app version, for support calls. */
export function VersionView({ patch }: { patch?: string }) {
  // The patch appears in brackets, so 'p3' gives '(p3)'; a missing or empty one leaves the
  // brackets out. A line too long for the drawer is cut, not wrapped.
  return (
    <ThemedView style={styles.block}>
      <ThemedText style={styles.title}>Version</ThemedText>
      <ThemedText numberOfLines={1} style={styles.line}>
        App: {device.appVersion} / Build: {device.buildNumber} {patch ? `(${patch})` : ''}
      </ThemedText>
    </ThemedView>
  )
}

const styles = createStyle({
  block: { height: 50, paddingHorizontal: 12, justifyContent: 'center', backgroundColor: '@versionViewBackground' },
  title: { fontSize: 11, lineHeight: 15, fontWeight: '700', color: '@versionViewText' },
  line: { fontSize: 9, lineHeight: 13, color: '@versionViewText' },
})
