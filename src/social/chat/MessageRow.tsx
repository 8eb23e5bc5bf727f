/*
 * Draws one chat message: the avatar, and a bubble with the sender, the text and the time. A long
 * text is cut to its start until the customer asks for the rest. Both local states go from false
 * to true and never back, so a row that is mounted anew is cut again and tries the sender's
 * picture again.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { Globals } from '@/base/Globals'
import type { ChatMessage } from '@/core/wire/wireChat'
import { AvatarFrame, roundFrame } from '@/social/avatar/AvatarFrame'
import { DEFAULT_CHAT_PICTURE } from '@/social/avatar/socialAvatarStore'
import { socialStyles } from '@/social/socialStyles'
import { displayTime } from '@/ui/format/displayTime'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import { isFromAdmin, senderLabel, senderPicture } from './messageSender'
import { startOf } from './startOf'

interface Props {
  message: ChatMessage
  isOwn: boolean
  /** A long message is shown whole from now on. */
  onOpen: () => void
}

export const MessageRow = observer(function MessageRow({ message, isOwn, onOpen }: Props) {
  const [isOpen, setOpen] = useState(false)
  // If the default picture fails too, the state is already true and nothing changes, so a failure
  // cannot lead to endless renders.
  const [hasPictureFailed, setPictureFailed] = useState(false)
  // Empty for own messages, and for senders without a presentable name. The ternary below then
  // gives null, because React Native does not accept a bare string, even an empty one, outside a
  // text element.
  const label = isOwn ? '' : senderLabel(message)
  const text = message.message.trimEnd()
  // Comparing start with text decides on both the ellipsis and the button. Once the row is open
  // the two are equal, and both disappear.
  const start = isOpen ? text : startOf(text)
  return (
    <ThemedView style={[styles.row, !isOwn && styles.othersRow]}>
      <AvatarFrame
        picture={hasPictureFailed ? DEFAULT_CHAT_PICTURE : senderPicture(message)}
        style={roundFrame(31)}
        onError={() => setPictureFailed(true)}
      />
      <ThemedView style={[styles.bubble, isOwn && styles.ownBubble]}>
        {label ? (
          <ThemedView style={styles.sender}>
            {isFromAdmin(message) && <ThemedEntypoIcon name="shield-check" size={14} style={socialStyles.link} />}
            <ThemedText style={isFromAdmin(message) ? socialStyles.link : socialStyles.detail}>{label}</ThemedText>
          </ThemedView>
        ) : null}
        <ThemedText selectable style={socialStyles.text}>
          {start === text ? text : `${start}…`}
        </ThemedText>
        {start !== text && (
          <ThemedButton
            onPress={() => {
              // The parent hears of it before the row grows, while the list still has its old
              // height.
              onOpen()
              setOpen(true)
            }}
            style={styles.more}
          >
            <ThemedText style={socialStyles.link}>{Globals.translate('page.load_more')}</ThemedText>
          </ThemedButton>
        )}
        <ThemedText style={styles.time}>
          {displayTime(message.createdAt).format(Globals.Features('sendbird.dateFormat'))}
        </ThemedText>
      </ThemedView>
    </ThemedView>
  )
})

/**
 * The avatar comes first in the row, so the reversed direction puts it on the right for other
 * people's messages and leaves it on the left for own ones.
 */
const styles = createStyle({
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: 8 },
  othersRow: { flexDirection: 'row-reverse' },
  bubble: { maxWidth: '78%', paddingHorizontal: 10, paddingVertical: 6, borderRadius: 6, backgroundColor: '@dark3' },
  ownBubble: { backgroundColor: '@dark5' },
  sender: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  more: { minHeight: 44, justifyContent: 'center' },
  time: { fontSize: 10, lineHeight: 14, color: '@light2' },
})
