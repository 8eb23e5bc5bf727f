import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { session } from '@/core/session'
import type { FeedEntry } from '@/core/social/social'
import type { SocialProfile } from '@/core/social/SocialProfile'
import { roundFrame } from '@/social/avatar/AvatarFrame'
import { SocialAvatar } from '@/social/avatar/SocialAvatar'
import { BoostedAccaCard } from '@/social/bets/BoostedAccaCard'
import { SocialBetCard } from '@/social/bets/SocialBetCard'
import { FollowButton } from '@/social/people/FollowButton'
import { followersText, openBetsText } from '@/social/people/ProfileViews'
import { openProfile } from '@/social/socialRoutes'
import { socialStyles } from '@/social/socialStyles'
import { Card } from '@/ui/layout/Card'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedText, ThemedView } from '@/ui/theme/themed'

export function FeedItem({ feed: { profile, bet, comboBoost } }: { feed: FeedEntry }) {
  return (
    <Card>
      {comboBoost && <BoostedAccaCard comboBoost={comboBoost} profile={profile} />}
      <FeedProfileHeader profile={profile} />
      {bet && (
        <SocialBetCard
          key={bet._openBet.id}
          bet={bet}
          comboBoosts={comboBoost && [comboBoost]}
          accountId={profile.accountId}
          feed
        />
      )}
    </Card>
  )
}

const FeedProfileHeader = observer(function FeedProfileHeader({ profile }: { profile: SocialProfile }) {
  const navigateToPublicProfile = () => session.isLoggedIn && openProfile(profile.accountId)
  return (
    <ThemedView style={[socialStyles.row, styles.header]}>
      <ThemedButton onPress={navigateToPublicProfile} style={[socialStyles.row, socialStyles.grow, styles.target]}>
        <SocialAvatar accountId={profile.accountId} imageStyle={roundFrame(36)} />
        <ThemedView style={socialStyles.grow}>
          <ThemedText numberOfLines={1} style={socialStyles.bold}>
            {profile.alias}
          </ThemedText>
          <ThemedText numberOfLines={1} style={socialStyles.detail}>
            {followersText(profile)}
          </ThemedText>
        </ThemedView>
      </ThemedButton>
      <ThemedButton onPress={navigateToPublicProfile} style={[styles.target, styles.openBets]}>
        {profile.recommended && (
          <ThemedText style={styles.tag}>{Globals.translate('social.recommended_tag')}</ThemedText>
        )}
        <ThemedText style={socialStyles.link}>{openBetsText(profile)}</ThemedText>
      </ThemedButton>
      <FollowButton profile={profile} iconOnly />
    </ThemedView>
  )
})

const styles = createStyle({
  header: { paddingHorizontal: 12, paddingVertical: 4, backgroundColor: '@dark3' },
  target: { minHeight: 44 },
  openBets: { alignItems: 'flex-end', justifyContent: 'center', gap: 2 },
  tag: {
    paddingHorizontal: 3,
    borderRadius: 2,
    fontSize: 9,
    lineHeight: 14,
    fontWeight: '700',
    backgroundColor: '@dark5',
  },
})
