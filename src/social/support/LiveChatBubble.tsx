/*
 * Floats a round button over the lower right corner of a page; a press sets `isOpen` in
 * `liveChatStore`, from which the modal registered as `liveChat` knows that it is to open.
 */
import { observer } from 'mobx-react-lite'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Globals } from '@/base/Globals'
import { startLateFeatures } from '@/base/hook'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon } from '@/ui/theme/themed'
import { liveChatStore } from './liveChatStore'

function open(): void {
  // Not awaited, so the chat opens without waiting for the late features.
  void startLateFeatures()
  liveChatStore.toggle(true)
}

export const LiveChatBubble = observer(function LiveChatBubble() {
  const { bottom } = useSafeAreaInsets()
  // The page ends above the closed betslip and the bottom menu, which keeps it clear of the home indicator.
  const edge = Globals.Features('bottomMenu') ? 0 : bottom
  const backgroundColor = Globals.Features('livechat.livechatinc.color')
  return (
    <ThemedButton
      accessibilityLabel={Globals.translate('forms.start_chat')}
      onPress={open}
      style={[styles.bubble, { bottom: edge + 12 }, backgroundColor ? { backgroundColor } : undefined]}
    >
      <ThemedEntypoIcon name="chat" size={26} style={styles.icon} />
    </ThemedButton>
  )
})

const styles = createStyle({
  bubble: {
    position: 'absolute',
    right: 12,
    width: 52,
    height: 52,
    borderRadius: 26,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '@bc1',
  },
  icon: { color: '@black' },
})
