import { Globals } from '@/base/Globals'
import { session } from '@/core/session'

/** Each profile is a page of its own, so that Back leads to the one before. */
export function openProfile(accountId: string): void {
  Globals.navigate('SocialProfile', { accountId }, undefined, `SocialProfile_${accountId}`)
}

export function openChatRoom(comboId: string): void {
  if (session.isLoggedIn && comboId) Globals.navigate('LiveChat', { id: comboId })
}
