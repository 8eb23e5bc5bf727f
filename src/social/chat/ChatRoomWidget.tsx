/*
 * Lists the customer's shared bets as entries that lead into their chat rooms. The model supplies
 * the bets from its account and the ids of the entries that show their legs. An entry keeps no
 * state of its own: a press on its toggle goes to the model, and the result comes back as the
 * isExpanded prop. Entering a room is separate from expanding and goes by the combination's id.
 */
import { Globals } from '@/base/Globals'
import type { SocialBet } from '@/core/social/SocialBet'
import { AvatarFrame, roundFrame } from '@/social/avatar/AvatarFrame'
import { GENERIC_PICTURE } from '@/social/avatar/socialAvatarStore'
import { SocialBetCard } from '@/social/bets/SocialBetCard'
import { betNameOf } from '@/social/bets/SocialBetCardPM'
import { openChatRoom } from '@/social/socialRoutes'
import { socialStyles } from '@/social/socialStyles'
import { presenter } from '@/ui/binding/presenter'
import { PartNotLoaded } from '@/ui/feedback/NotLoaded'
import { Card } from '@/ui/layout/Card'
import { SectionTitle } from '@/ui/layout/SectionTitle'
import { useIsNarrow } from '@/ui/layout/useIsNarrow'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedImage, ThemedText, ThemedView } from '@/ui/theme/themed'
import { ChatRoomWidgetPM } from './ChatRoomWidgetPM'
import { chatEntryTitle } from './roomTitles'

/** The chat rooms of the customer's own shared bets. */
export const ChatRoomWidget = presenter(ChatRoomWidgetPM, function ChatRoomWidget({ pm }) {
  // An empty list until the account has a value, so the title then counts 0. The failure notice
  // does not replace the entries: bets the account still holds stay drawn below it.
  const bets = pm.getValidSocialBets
  return (
    <ThemedView>
      <ThemedText style={[socialStyles.notice, styles.intro]}>{Globals.translate('social.chats.intro')}</ThemedText>
      <SectionTitle>{Globals.translate('social.chats.active', '', { count: bets.length })}</SectionTitle>
      {pm.account.hasFailed && <PartNotLoaded title={Globals.translate('social.chats.not_loaded')} of={pm.account} />}
      {bets.map((bet) => (
        <ChatEntry
          key={bet._openBet.id}
          bet={bet}
          isExpanded={pm.openSocialBetsIds.includes(bet._openBet.id)}
          onToggle={() => pm.onClickMore(bet._openBet.id)}
        />
      ))}
    </ThemedView>
  )
})

/**
 * Two ids are at work here. The bet's own id, used by the parent, keys the entry and its
 * expansion, while comboId names the room, which is shared by everybody who has the combination.
 * Passing the bet's id to openChatRoom would look for the wrong room.
 */
function ChatEntry({ bet, isExpanded, onToggle }: { bet: SocialBet; isExpanded: boolean; onToggle: () => void }) {
  const { comboId, comboRebetAccounts } = bet._openBet
  // Places, not players: one avatar on a narrow screen and three otherwise, each with the generic
  // picture. The real number is the count in the text beside them, so 12 accounts still give three
  // avatars.
  const avatars = useIsNarrow() ? [0] : [0, 1, 2]
  // Used twice: as the line under the bet's name, and in the label of the enter button, which
  // holds nothing but icons and would otherwise have no name for a screen reader.
  const title = chatEntryTitle(bet.parts.map(({ event }) => event))
  return (
    <Card>
      <ThemedView style={[socialStyles.row, styles.header]}>
        <ThemedView style={styles.avatars}>
          {avatars.map((place) => (
            <AvatarFrame key={place} picture={GENERIC_PICTURE} style={[roundFrame(24), styles.avatar]} />
          ))}
        </ThemedView>
        <ThemedView style={socialStyles.grow}>
          <ThemedText style={styles.players}>
            {Globals.translate('social.chats.players', '', { count: comboRebetAccounts.length })}
          </ThemedText>
          <ThemedText style={socialStyles.detail}>{Globals.translate('social.chats.invitation')}</ThemedText>
        </ThemedView>
        <ThemedButton
          accessibilityLabel={Globals.translate('social.chats.enter', '', { name: title })}
          onPress={() => openChatRoom(comboId)}
          style={[socialStyles.iconButton, styles.enter]}
        >
          <ThemedImage source="@livechat_title_icon" style={socialStyles.icon} />
          <ThemedEntypoIcon name="chevron-right" size={16} style={styles.chevron} />
        </ThemedButton>
      </ThemedView>
      <ThemedView style={[socialStyles.row, styles.bar]}>
        <ThemedView style={socialStyles.grow}>
          <ThemedText style={socialStyles.bold}>{betNameOf(bet, 'social.chats.acca')}</ThemedText>
          <ThemedText style={socialStyles.detail}>{title}</ThemedText>
        </ThemedView>
        {!isExpanded && (
          <ThemedButton aria-expanded={false} onPress={onToggle} style={styles.expand}>
            <ThemedText style={socialStyles.link}>{Globals.translate('social.room.open')}</ThemedText>
          </ThemedButton>
        )}
      </ThemedView>
      {isExpanded && (
        <>
          <SocialBetCard bet={bet} fromChatRoom />
          <ThemedButton
            accessibilityLabel={Globals.translate('social.chats.hide_legs')}
            onPress={onToggle}
            style={[styles.expand, styles.collapse]}
          >
            <ThemedEntypoIcon name="chevron-up" size={16} style={styles.chevron} />
          </ThemedButton>
        </>
      )}
    </Card>
  )
}

/**
 * The avatars overlap through their negative right margin of 8. The last one's margin is made up
 * for by the row's right padding of 8, so both numbers have to change together.
 */
const styles = createStyle({
  intro: { paddingTop: 24, paddingBottom: 8 },
  header: { paddingLeft: 12, paddingRight: 4, paddingVertical: 8 },
  avatars: { flexDirection: 'row', paddingRight: 8 },
  avatar: { marginRight: -8, borderWidth: 2, borderColor: '@dark1' },
  players: { fontSize: 12, lineHeight: 16, fontWeight: '700' },
  enter: { flexDirection: 'row' },
  chevron: { color: '@light2' },
  bar: { minHeight: 48, paddingHorizontal: 12, backgroundColor: '@dark3' },
  expand: { minHeight: 44, justifyContent: 'center' },
  collapse: { alignItems: 'center' },
})
