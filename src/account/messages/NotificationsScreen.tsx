/*
 * Shows the account's notifications as pressable rows, either on a page of their own or embedded
 * in a page that already scrolls. The presenter hands the list a NotificationsPM, and LoadState
 * turns its messages into a skeleton, an error, an empty notice or the rows. A press goes back to
 * the PM with the message's id, and the look of a row follows the message's read flag.
 */
import { Globals } from '@/base/Globals'
import type { AccountMessage } from '@/net/replies/session'
import { presenter } from '@/ui/binding/presenter'
import { Blank } from '@/ui/controls/Blank'
import { LoadState } from '@/ui/feedback/LoadState'
import { StatusBlock } from '@/ui/feedback/StatusBlock'
import { AccountPage } from '@/ui/layout/AccountPage'
import { PageList } from '@/ui/layout/PageList'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedText, ThemedView } from '@/ui/theme/themed'
import { MessagesSkeleton } from './MessagesSkeleton'
import { NotificationsPM } from './NotificationsPM'
import { timeSince } from './timeSince'

/**
 * Shared by the skeleton, the size estimate of the virtualised list and the minHeight of a row, so
 * that the three stay in step when it changes. A row may still grow taller.
 */
const rowHeight = 64

interface NotificationsProps {
  /** Inside a page that scrolls, where a virtualised list has no height of its own. */
  isEmbedded?: boolean
}

export const NotificationList = presenter<NotificationsProps, NotificationsPM>(
  NotificationsPM,
  function NotificationList({ pm, isEmbedded }) {
    // Both branches build their rows here. The embedded one maps the array itself, so React needs
    // a key on each element; PageList takes its keys from keyExtractor instead.
    const row = (message: AccountMessage) => (
      <NotificationItem
        key={isEmbedded ? message.id : undefined}
        message={message}
        onPress={() => void pm.markMessageAsRead(message.id)}
      />
    )
    return (
      <ThemedView style={[styles.list, !isEmbedded && styles.fill]}>
        <LoadState
          of={pm.messages}
          loading={<MessagesSkeleton rowHeight={rowHeight} gap={1} />}
          errorTitle={Globals.translate('notifications.not_loaded')}
          empty={
            <StatusBlock
              icon="bell"
              title={Globals.translate('notifications.empty')}
              text={Globals.translate('notifications.empty_hint')}
            />
          }
        >
          {(messages) =>
            isEmbedded ? (
              messages.map(row)
            ) : (
              <PageList
                data={messages}
                keyExtractor={({ id }) => String(id)}
                renderItem={({ item }) => row(item)}
                estimatedItemSize={rowHeight}
              />
            )
          }
        </LoadState>
      </ThemedView>
    )
  },
)

export const NotificationsScreen = () => (
  <AccountPage kind="bare" title="page.notifications">
    <NotificationList />
  </AccountPage>
)

/**
 * The visible text is cut after two lines, but the accessibility label carries all of it, and puts
 * into words the read state that is otherwise shown by the dot and the font weight.
 */
function NotificationItem({ message, onPress }: { message: AccountMessage; onPress: () => void }) {
  const { message: text, read, timeStamp } = message
  // Worked out during render; the row has no timer of its own to move it on.
  const age = timeSince(timeStamp)
  return (
    <ThemedButton
      accessibilityLabel={`${text} ${age}, ${Globals.translate(read ? 'messages.read' : 'messages.unread')}`}
      style={styles.row}
      onPress={onPress}
    >
      {!read && <ThemedView style={styles.dot} />}
      <ThemedText numberOfLines={2} style={[styles.text, read && styles.readText]}>
        {text}
      </ThemedText>
      <Blank />
      <ThemedText style={styles.age}>{age}</ThemedText>
    </ThemedButton>
  )
}

/**
 * The dot is positioned absolutely within the left padding. It spans 12 to 20 and the text starts
 * at 31, so the text does not shift when the dot goes.
 */
const styles = createStyle({
  list: { paddingTop: 14 },
  fill: { flex: 1 },
  row: {
    minHeight: rowHeight,
    marginHorizontal: 8,
    marginBottom: 4,
    paddingVertical: 12,
    paddingLeft: 31,
    paddingRight: 12,
    gap: 4,
    borderRadius: 6,
    backgroundColor: '@dark1',
  },
  dot: { position: 'absolute', top: 18, left: 12, width: 8, height: 8, borderRadius: 4, backgroundColor: '@down' },
  text: { fontSize: 14, lineHeight: 20, fontWeight: '600' },
  readText: { fontWeight: '400', color: '@light2' },
  age: { fontSize: 12, lineHeight: 16, color: '@light3' },
})
