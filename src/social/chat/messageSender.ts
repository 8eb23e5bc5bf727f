import { Globals } from '@/base/Globals'
import type { ChatMessage } from '@/core/wire/wireChat'
import { hostOf } from '@/platform/url'
import { DEFAULT_CHAT_PICTURE } from '@/social/avatar/socialAvatarStore'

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
