import { LegendList } from '@legendapp/list/react-native'
import { Globals } from '@/base/Globals'
import type { AccountMessage } from '@/net/replies/session'
import { presenter } from '@/ui/binding/presenter'
import { LoadState } from '@/ui/feedback/LoadState'
import { StatusBlock } from '@/ui/feedback/StatusBlock'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedText, ThemedView } from '@/ui/theme/themed'
import { MessagesSkeleton } from './MessagesSkeleton'
import { NotificationsPM } from './NotificationsPM'
import { timeSince } from './timeSince'

const rowHeight = 64

export const NotificationsScreen = presenter(NotificationsPM, function NotificationsScreen({ pm }) {
  return (
    <ThemedView style={styles.screen}>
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
        {(messages) => (
          <LegendList
            data={messages}
            keyExtractor={({ id }) => String(id)}
            renderItem={({ item }) => (
              <NotificationItem message={item} onPress={() => void pm.markMessageAsRead(item.id)} />
            )}
            estimatedItemSize={rowHeight}
            recycleItems
          />
        )}
      </LoadState>
    </ThemedView>
  )
})

function NotificationItem({ message, onPress }: { message: AccountMessage; onPress: () => void }) {
  const { message: text, read, timeStamp } = message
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
      <ThemedText style={styles.age}>{age}</ThemedText>
    </ThemedButton>
  )
}

const styles = createStyle({
  screen: { flex: 1, paddingTop: 14 },
  row: {
    minHeight: rowHeight,
    marginHorizontal: 8,
    marginBottom: 1,
    paddingVertical: 12,
    paddingLeft: 31,
    paddingRight: 12,
    gap: 4,
    backgroundColor: '@dark1',
  },
  dot: { position: 'absolute', top: 18, left: 12, width: 8, height: 8, borderRadius: 4, backgroundColor: '@down' },
  text: { fontSize: 14, lineHeight: 20, fontWeight: '600' },
  readText: { fontWeight: '400', color: '@light2' },
  age: { fontSize: 12, lineHeight: 16, color: '@light3' },
})
