import { observer } from 'mobx-react-lite'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Button } from '@/ui/controls/Button'
import { LiveRegion } from '@/ui/feedback/LiveRegion'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedImage, ThemedText } from '@/ui/theme/themed'
import { pushNotificationStore } from './pushNotificationStore'

/** A push message received while the app is open. It stays until followed or closed. */
export const PushMessageBanner = observer(function PushMessageBanner() {
  const { message, isBannerShown, navigateToRoute, closeBanner } = pushNotificationStore
  // An absolute position ignores the padding by which the root keeps clear of the status bar.
  const top = useSafeAreaInsets().top + 8
  if (!isBannerShown) return null
  return (
    <LiveRegion says={message.text} style={[styles.banner, { top }]}>
      <ThemedButton accessibilityLabel={message.text} onPress={() => navigateToRoute()} style={styles.message}>
        <ThemedImage accessible={false} source="@logo_vertical" style={styles.logo} />
        <ThemedText numberOfLines={3} style={styles.text}>
          {message.text}
        </ThemedText>
      </ThemedButton>
      <Button label="Close" kind="quiet" onPress={closeBanner} />
    </LiveRegion>
  )
})

const styles = createStyle({
  banner: {
    position: 'absolute',
    left: 8,
    right: 8,
    minHeight: 50,
    padding: 8,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    borderRadius: 6,
    borderWidth: 1,
    borderColor: '@dark4',
    backgroundColor: '@dark3',
  },
  message: { flex: 1, minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 8 },
  logo: { width: 30, height: 30, resizeMode: 'contain' },
  text: { flex: 1, fontSize: 14, lineHeight: 20, fontWeight: '700', color: '@white' },
})
