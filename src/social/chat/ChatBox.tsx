import { observer } from 'mobx-react-lite'
import { useCallback, useRef } from 'react'
import { ScrollView, useWindowDimensions, type ScrollViewInstance } from 'react-native'
import { Constants } from '@/base/Constants'
import { Globals } from '@/base/Globals'
import { MAX_MESSAGE_LENGTH } from '@/core/wire/wireChat'
import { socialStyles } from '@/social/socialStyles'
import { Button } from '@/ui/controls/Button'
import { submitOnEnter } from '@/ui/controls/fields/submitOnEnter'
import { TextField } from '@/ui/controls/fields/TextField'
import { LiveRegion } from '@/ui/feedback/LiveRegion'
import { PartNotLoaded } from '@/ui/feedback/NotLoaded'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import type { Conversation } from './Conversation'
import { MessageRow } from './MessageRow'
import type { SocialChatRoomPM } from './SocialChatRoomPM'

export const ChatBox = observer(function ChatBox({ pm }: { pm: SocialChatRoomPM }) {
  return (
    <>
      <Messages conversation={pm.conversation} />
      {pm.conversation && <ConnectionNotice conversation={pm.conversation} />}
      <InputRow pm={pm} />
    </>
  )
})

/** A quarter of the window high, more where the page has room left, and less only when nothing else can shrink. */
const Messages = observer(function Messages({ conversation }: { conversation: Conversation | undefined }) {
  const list = useRef<ScrollViewInstance>(null)
  const { height } = useWindowDimensions()
  const showLatest = () => list.current?.scrollToEnd({ animated: false })
  /** The list grows, but stays at the message that the customer has opened. */
  const isOpening = useRef(false)
  const stay = useCallback(() => void (isOpening.current = true), [])
  return (
    <ThemedView style={[styles.messages, { flexBasis: height / 4 }]}>
      <ScrollView
        ref={list}
        role="log"
        tabIndex={0}
        accessibilityLabel={Globals.translate('social.room.messages')}
        onLayout={showLatest}
        onContentSizeChange={() => {
          if (!isOpening.current) showLatest()
          isOpening.current = false
        }}
        style={listStyle}
        contentContainerStyle={listContent}
      >
        {conversation?.messageList.map((message) => (
          <MessageRow key={message.messageId} message={message} isOwn={conversation.isOwn(message)} onOpen={stay} />
        ))}
      </ScrollView>
    </ThemedView>
  )
})

const ConnectionNotice = observer(function ConnectionNotice({ conversation }: { conversation: Conversation }) {
  const { value, hasFailed } = conversation.channel
  if (hasFailed)
    return <PartNotLoaded title={Globals.translate('social.room.not_connected')} of={conversation.channel} />
  if (value) return null
  const text = Globals.translate('social.room.connecting')
  return (
    <LiveRegion says={text}>
      <ThemedText style={[socialStyles.detail, styles.notice]}>{text}</ThemedText>
    </LiveRegion>
  )
})

const InputRow = observer(function InputRow({ pm }: { pm: SocialChatRoomPM }) {
  const send = () => void pm.sendMessage()
  return (
    <ThemedView style={styles.inputRow}>
      <TextField
        value={pm.messageText}
        onChangeText={pm.handleMessageChange}
        placeholder={Globals.translate('livechat.placeholder_social')}
        error={pm.hasSendFailed ? Globals.translate('social.room.not_sent') : undefined}
        disabled={!pm.loggedIn}
        multiline
        maxLength={MAX_MESSAGE_LENGTH}
        returnKeyType={Constants.generic.textInput.returnKeyTypeDone}
        {...submitOnEnter(send)}
        style={socialStyles.grow}
        frameStyle={() => styles.field}
        inputStyle={styles.input}
      />
      <Button label={Globals.translate('social.room.send')} icon="send" onPress={send} style={styles.send} />
    </ThemedView>
  )
})

/**
 * Out of the flow, so that the messages can't stretch the page. Browsers keep what is below an opened message in place,
 * unless told otherwise, and its text would grow out of sight.
 */
const listStyle = { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0, overflowAnchor: 'none' } as const
const listContent = { gap: 8, padding: 12 }

const styles = createStyle({
  messages: { flexGrow: 1, flexShrink: 1, borderTopWidth: 1, borderColor: '@dark4' },
  notice: { padding: 4, textAlign: 'center' },
  inputRow: { padding: 8, flexDirection: 'row', alignItems: 'flex-start', gap: 8, backgroundColor: '@dark0' },
  field: { height: 'auto', minHeight: 48 },
  // Four lines at most.
  input: { height: 'auto', maxHeight: 110, paddingVertical: 11, lineHeight: 22 },
  send: { paddingHorizontal: 12 },
})
