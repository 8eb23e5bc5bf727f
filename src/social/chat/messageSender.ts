import { Globals } from '@/base/Globals'
import type { ChatMessage } from '@/core/wire/wireChat'
import { DEFAULT_CHAT_PICTURE, socialAvatarStore } from '@/social/avatar/socialAvatarStore'

export const isFromAdmin = ({ messageType }: ChatMessage): boolean => messageType?.toLowerCase() === 'admin'

/** Empty for a sender without a usable nickname: some clients send a missing one as the word "null". */
export function senderLabel(message: ChatMessage): string {
  const nickname = message._sender?.nickname ?? ''
  const adminName = Globals.translate('social.room.admin')
  if (isFromAdmin(message)) return nickname || adminName
  return ['null', 'undefined', adminName.toLowerCase()].includes(nickname.trim().toLowerCase()) ? '' : nickname
}

/** Only from the operator's store: any other host would learn the address of everybody in the room. */
export function senderPicture({ _sender }: ChatMessage): string {
  const url = _sender?.profileUrl ?? ''
  const folder = socialAvatarStore.uploadedImageUrlFolder
  return folder && url.startsWith(folder) && !url.includes('defaultAvatars') ? url : DEFAULT_CHAT_PICTURE
}
