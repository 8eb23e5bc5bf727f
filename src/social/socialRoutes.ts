import { Globals } from '@/base/Globals'
import { sessionState } from '@/base/sessionState'

/** Each profile is a page of its own, so that Back leads to the one before. */
export function openProfile(accountId: string): void {
  Globals.navigate('SocialProfile', { accountId }, undefined, `SocialProfile_${accountId}`)
}

export function openChatRoom(comboId: string): void {
  if (sessionState.isLoggedIn && comboId) Globals.navigate('LiveChat', { id: comboId })
}
