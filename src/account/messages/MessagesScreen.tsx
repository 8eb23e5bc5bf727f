/*
 * Shows the inbox as a list of cards that unfold when pressed. The presenter model supplies the
 * messages and the open state, and `LoadState` chooses between skeleton, error, empty notice and
 * list. A press on a card's header goes to `toggleMessage`, which changes the observable state,
 * and the cards that read it draw themselves again.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import type { AccountMessage } from '@/net/replies/session'
import { presenter } from '@/ui/binding/presenter'
import { Blank } from '@/ui/controls/Blank'
import { ActivitySpinner } from '@/ui/feedback/ActivitySpinner'
import { LoadState } from '@/ui/feedback/LoadState'
import { StatusBlock } from '@/ui/feedback/StatusBlock'
import { AccountPage } from '@/ui/layout/AccountPage'
import { PageList } from '@/ui/layout/PageList'
import { desiredSkinTheme } from '@/ui/theme/desiredSkinTheme'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import { MessagesPM } from './MessagesPM'
import { MessagesSkeleton } from './MessagesSkeleton'

/**
 * Height of a closed card with a subject of one line. The skeleton, the list's estimate and the
 * header's minimum height all derive from it, so the layout hardly moves when the messages arrive.
 */
const cardHeight = 52

/**
 * The list's estimated item size is 52 + 8 = 60, the card and its bottom margin. Change the margin
 * in the styles together with this sum and the skeleton's gap.
 */
export const MessagesScreen = presenter(MessagesPM, function MessagesScreen({ pm }) {
  return (
    <AccountPage kind="bare" title="page.messages">
      <ThemedText accessibilityRole="header" aria-level={1} style={styles.heading}>
        {Globals.translate('header.overview.inbox')}
      </ThemedText>
      <LoadState
        of={pm.inbox}
        loading={<MessagesSkeleton rowHeight={cardHeight} gap={8} />}
        errorTitle={Globals.translate('messages.not_loaded')}
        isEmpty={() => pm.messages.length === 0}
        empty={
          <StatusBlock
            icon="mail"
            title={Globals.translate('messages.empty')}
            text={Globals.translate('messages.empty_hint')}
          />
        }
      >
        {() => (
          <PageList
            data={pm.messages}
            keyExtractor={({ id }) => String(id)}
            renderItem={({ item }) => <MessageCard message={item} pm={pm} />}
            estimatedItemSize={cardHeight + 8}
          />
        )}
      </LoadState>
    </AccountPage>
  )
})

/** Its own observer: the list re-renders a row only when its item changes. */
const MessageCard = observer(function MessageCard({ message, pm }: { message: AccountMessage; pm: MessagesPM }) {
  // A message may lack a subject; the empty default keeps "undefined" out of the accessibility
  // label.
  const { id, subject = '', read, timeStamp } = message
  // Read inside the card's own observer, so opening a message updates the cards without new list
  // data.
  const isOpen = pm.openMessages.includes(id)
  const date = pm.formatDate(timeStamp)
  return (
    <ThemedView style={styles.card}>
      <ThemedButton
        accessibilityLabel={`${subject}, ${date}, ${Globals.translate(read ? 'messages.read' : 'messages.unread')}`}
        aria-expanded={isOpen}
        style={styles.header}
        onPress={() => void pm.toggleMessage(message)}
      >
        {pm.markedMessageId === id ? (
          <ActivitySpinner
            size="small"
            color={desiredSkinTheme.betslipModalOpenBetsViewActivityIndicator}
            style={spinner}
          />
        ) : (
          <ThemedView style={[styles.dot, read && styles.readDot]} />
        )}
        <ThemedText style={[styles.subject, !read && styles.unreadSubject]}>{subject}</ThemedText>
        <Blank />
        <ThemedText style={styles.date}>{date}</ThemedText>
        <ThemedEntypoIcon name="triangle-down" size={14} style={[styles.arrow, isOpen && styles.openArrow]} />
      </ThemedButton>
      {isOpen && <ThemedText style={styles.text}>{message.message}</ThemedText>}
    </ThemedView>
  )
})

/**
 * As wide and high as the dot it replaces, so the subject does not shift while a message is being
 * marked.
 */
const spinner = { width: 12, height: 12, marginTop: 0, transform: [{ scale: 0.7 }] }

/**
 * The header's minimum of 50 and the borders of 1 above and below make up the card's 52. The
 * text's left padding of 32 is the header's padding of 12, the dot's 12 and the gap of 8, which
 * lines it up with the subject.
 */
const styles = createStyle({
  heading: { paddingVertical: 12, fontSize: 16, lineHeight: 22, fontWeight: '700', textAlign: 'center' },
  card: {
    marginHorizontal: 8,
    marginBottom: 8,
    borderWidth: 1,
    borderRadius: 6,
    borderColor: '@inboxMessageContainerBorderColor',
    backgroundColor: '@inboxMessageContainerBg',
  },
  header: { minHeight: cardHeight - 2, padding: 12, flexDirection: 'row', alignItems: 'center', gap: 8 },
  dot: { width: 12, height: 12, borderRadius: 6, backgroundColor: '@bc1' },
  readDot: { backgroundColor: '@inboxMessageContainerBorderColor' },
  subject: { flex: 1, fontSize: 14, lineHeight: 20, color: '@inboxMessageTextColor' },
  unreadSubject: { fontWeight: '700' },
  date: { fontSize: 12, lineHeight: 16, color: '@inboxMessageDateColor' },
  arrow: { color: '@light2' },
  openArrow: { transform: [{ rotate: '180deg' }] },
  text: { padding: 12, paddingTop: 0, paddingLeft: 32, fontSize: 14, lineHeight: 20, color: '@inboxMessageTextColor' },
})
