import { memo, useState } from 'react'
import { Globals } from '@/base/Globals'
import type { ChatMessage } from '@/core/wire/wireChat'
import { hostOf } from '@/platform/url'
import { AvatarFrame, DEFAULT_CHAT_PICTURE, roundFrame } from '@/social/avatar/AvatarFrame'
import { socialStyles } from '@/social/socialStyles'
import { displayTime } from '@/ui/format/utils'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'

/** Empty for a sender without a usable nickname: some clients send a missing one as the word "null". */
export function senderLabel({ messageType, _sender }: ChatMessage): string {
  const nickname = _sender?.nickname ?? ''
  if (messageType?.toLowerCase() === 'admin') return nickname || Globals.translate('social.room.admin')
  return /^(null|undefined)$/i.test(nickname) ? '' : nickname
}

export function senderPicture({ _sender }: ChatMessage): string {
  const url = _sender?.profileUrl ?? ''
  return hostOf(url) && !url.includes('defaultAvatars') ? url : DEFAULT_CHAT_PICTURE
}

export const MessageRow = memo(function MessageRow({ message, isOwn }: { message: ChatMessage; isOwn: boolean }) {
  const [hasPictureFailed, setPictureFailed] = useState(false)
  const label = isOwn ? '' : senderLabel(message)
  return (
    <ThemedView style={[styles.row, !isOwn && styles.othersRow]}>
      <AvatarFrame
        place={hasPictureFailed ? DEFAULT_CHAT_PICTURE : senderPicture(message)}
        style={roundFrame(31)}
        onError={() => setPictureFailed(true)}
      />
      <ThemedView style={[styles.bubble, isOwn && styles.ownBubble]}>
        {label ? <ThemedText style={socialStyles.link}>{label}</ThemedText> : null}
        <ThemedText selectable style={socialStyles.text}>
          {message.message}
        </ThemedText>
        <ThemedText style={styles.time}>
          {displayTime(message.createdAt).format(Globals.Features('sendbird.dateFormat'))}
        </ThemedText>
      </ThemedView>
    </ThemedView>
  )
})

const styles = createStyle({
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: 8 },
  othersRow: { flexDirection: 'row-reverse' },
  bubble: { maxWidth: '78%', paddingHorizontal: 10, paddingVertical: 6, borderRadius: 6, backgroundColor: '@dark3' },
  ownBubble: { backgroundColor: '@dark5' },
  time: { fontSize: 10, lineHeight: 14, color: '@light2' },
})
