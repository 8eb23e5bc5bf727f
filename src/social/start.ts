/*
 * Connects the social features to the rest of the app. `start` fills the slots through which other
 * code reads and saves privacy or opens the support chat, adds what must be cleared or closed at
 * logout, and registers the widgets and the two chat modals. The views are imported inside
 * functions, so their code is loaded only when one is asked for.
 */
import { Globals } from '@/base/Globals'
import { onLogout } from '@/base/lifecycle'
import { openSupportChat } from '@/base/modalSlots'
import { registerListWidget, registerWidget } from '@/cms/widgets/widgetRegistry'
import { session } from '@/core/session'
import { social } from '@/core/social/social'
import { displayPreferencesStore } from '@/session/preferences/displayPreferencesStore'
import { readPrivacy, savePrivacy } from '@/session/sessionHooks'
import { registerModal } from '@/ui/overlays/modalRegistry'
import { guardComboBoosts } from './bets/boostCheck'
import { liveChatStore } from './support/liveChatStore'
import { supportChatStore } from './support/supportChatStore'

export function start(): void {
  readPrivacy.fill(social.getPublicProfile)
  savePrivacy.fill((privateProfile) => social.updateSocialProfile({ privateProfile }))
  // The preferences of a session that is already there were read before the slot was filled.
  if (session.isLoggedIn) void displayPreferencesStore.heldPrivacy.load()
  // Profiles carry the customer's own follows, which the next customer must not see.
  onLogout.add(social.clear)
  guardComboBoosts()

  registerListWidget('leaderboard', async () => (await import('./people/profileRows')).leaderboardRows)
  registerListWidget('recommended', async () => (await import('./people/profileRows')).recommendedRows)
  registerListWidget('feeds', async () => (await import('./feeds/feedRows')).feedRows)
  registerWidget('chatRoom', async () => (await import('./chat/ChatRoomWidget')).ChatRoomWidget)

  // The check runs at each opening, so it goes by the features of that moment and not by those at
  // the start.
  openSupportChat.fill(() => {
    if (supportChatStore.isAvailable) supportChatStore.startChat()
    // Its page says that there is no chat.
    else Globals.navigate('ADA_CHAT')
  })
  // A conversation may hold personal details, so it ends with the session.
  onLogout.add(supportChatStore.onClose)
  // `toggle` sets the state it is given, so a chat that is already closed stays closed.
  onLogout.add(() => liveChatStore.toggle(false))
  registerModal(
    'supportChat',
    () => supportChatStore.open,
    async () => (await import('./support/SupportChatModal')).SupportChatModal,
    supportChatStore.onClose,
  )
  registerModal(
    'liveChat',
    () => liveChatStore.isOpen,
    async () => (await import('./support/SupportChatModal')).LiveChatModal,
    () => liveChatStore.toggle(false),
  )
}
