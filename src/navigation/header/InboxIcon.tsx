/*
 * Draws the envelope button that leads to the messages view, with a dot while the inbox store
 * counts unread messages.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { inboxStore } from '@/session/account/inboxStore'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedView } from '@/ui/theme/themed'

/** Opens the inbox. A dot marks unread messages. */
export const InboxIcon = observer(function InboxIcon() {
  // The count goes through Boolean because a bare 0 would be rendered as text, which React Native
  // does not allow outside a text element.
  return (
    <ThemedButton
      accessibilityLabel={Globals.translate('header.overview.inbox')}
      hitSlop={{ top: 14, bottom: 14, left: 4 }}
      style={styles.button}
      onPress={() => Globals.navigate('MESSAGES_VIEW')}
    >
      <ThemedEntypoIcon name="envelope" size={30} style={styles.icon} />
      {Boolean(inboxStore.unreadInboxMessagesCount) && <ThemedView style={styles.dot} />}
    </ThemedButton>
  )
})

/**
 * The dot is placed absolutely, so it moves nothing when it comes or goes.
 */
const styles = createStyle({
  button: { paddingLeft: 4 },
  icon: { color: '@headerViewDepositIcon' },
  dot: { position: 'absolute', top: 2, right: 0, width: 8, height: 8, borderRadius: 4, backgroundColor: '@bc1' },
})
