/*
 * Lays out the chat room page: scoreboard, heading and facts in a scrolling upper part, with the
 * chat box below it. The page waits for the combination to load before it builds the room. What
 * the parts share is in the model, and they change it through the model's methods.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { socialStyles } from '@/social/socialStyles'
import { presenter } from '@/ui/binding/presenter'
import { LoadState } from '@/ui/feedback/LoadState'
import { StatusBlock } from '@/ui/feedback/StatusBlock'
import { AccountPage } from '@/ui/layout/AccountPage'
import { PageAboveKeyboard } from '@/ui/layout/PageAboveKeyboard'
import { PageScrollView } from '@/ui/layout/PageScrollView'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedImage, ThemedText, ThemedView } from '@/ui/theme/themed'
import { ChatBox } from './ChatBox'
import { RoomScoreboard } from './RoomScoreboard'
import { SocialChatRoomPM } from './SocialChatRoomPM'

/** Where everybody who has one combination talks, under the scoreboard of its events. */
export const SocialChatRoom = presenter(SocialChatRoomPM, function SocialChatRoom({ pm }) {
  // The child is a function, so the room's element is not created until LoadState calls it. Room
  // is an observer of its own, so showing or hiding the chat redraws it without the page around
  // it.
  return (
    <AccountPage kind="bare" title="page.chat_room">
      <LoadState
        of={pm.combo}
        errorTitle={Globals.translate('social.room.not_loaded')}
        empty={<StatusBlock icon="chats" title={Globals.translate('social.room.unknown')} />}
      >
        {() => <Room pm={pm} />}
      </LoadState>
    </AccountPage>
  )
})

/**
 * Taps are "handled" so that a chip or the toggle reacts at once while the keyboard is open,
 * instead of the first tap just closing it. Hiding the chat unmounts ChatBox, but the conversation
 * and the typed text live in the model and outlast that.
 */
const Room = observer(function Room({ pm }: { pm: SocialChatRoomPM }) {
  return (
    <PageAboveKeyboard>
      <PageScrollView keyboardShouldPersistTaps="handled" style={facts}>
        <RoomScoreboard pm={pm} />
        <ThemedView style={[socialStyles.row, styles.heading]}>
          <ThemedImage source="@livechat_title_icon" style={socialStyles.icon} />
          <ThemedText accessibilityRole="header" style={styles.title}>
            {Globals.translate('social.room.title')}
          </ThemedText>
        </ThemedView>
        <RoomHeader pm={pm} />
      </PageScrollView>
      {pm.isChatShown && <ChatBox pm={pm} />}
    </PageAboveKeyboard>
  )
})

/**
 * The date and time titles are empty strings without a start time or a pattern, hence || and not
 * ??, which would keep the empty string. The model ends the date with "@", so the two lines read
 * as one: "4 May @" above "3:05 PM".
 */
const RoomHeader = observer(function RoomHeader({ pm }: { pm: SocialChatRoomPM }) {
  return (
    <ThemedView style={styles.header}>
      <ThemedView style={styles.facts}>
        <ThemedView>
          <ThemedText style={socialStyles.detail}>
            {pm.liveChatHeaderDateTitle || Globals.translate('social.room.date')}
          </ThemedText>
          <ThemedText style={socialStyles.detail}>
            {pm.liveChatHeaderTimeTitle || Globals.translate('social.room.time')}
          </ThemedText>
        </ThemedView>
        <ThemedText style={[socialStyles.bold, socialStyles.grow]}>{pm.liveChatHeadMainTitle}</ThemedText>
      </ThemedView>
      <ThemedButton aria-expanded={pm.isChatShown} hitSlop={14} onPress={pm.onClickMore} style={styles.toggle}>
        <ThemedText style={socialStyles.link}>
          {Globals.translate(pm.isChatShown ? 'social.room.minimise' : 'social.room.open')}
        </ThemedText>
      </ThemedButton>
    </ThemedView>
  )
})

/** Gives way to the chat where the page is too low for both. */
const facts = { flexGrow: 0, flexShrink: 100 }

/**
 * The toggle's right margin of -4 cancels its padding of 4, so its text lines up with the header's
 * inner edge while the pressable area is wider.
 */
const styles = createStyle({
  heading: { paddingHorizontal: 12, paddingVertical: 8 },
  title: { fontSize: 16, lineHeight: 20, fontWeight: '700' },
  header: {
    marginHorizontal: 8,
    paddingHorizontal: 12,
    paddingVertical: 8,
    borderRadius: 6,
    backgroundColor: '@dark1',
  },
  facts: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  toggle: { marginRight: -4, paddingHorizontal: 4, alignSelf: 'flex-end' },
})
