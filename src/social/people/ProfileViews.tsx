import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import type { SocialProfile } from '@/core/social/SocialProfile'
import { roundFrame } from '@/social/avatar/AvatarFrame'
import { SocialAvatar } from '@/social/avatar/SocialAvatar'
import { openProfile } from '@/social/socialRoutes'
import { socialStyles } from '@/social/socialStyles'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedImage, ThemedText, ThemedView } from '@/ui/theme/themed'
import { FollowButton } from './FollowButton'

export const RECOMMENDED_COLUMNS = 3

export const followersText = ({ followersCount: count }: SocialProfile) =>
  Globals.translate('social.followers', '', { count })

export const openBetsText = ({ openBetsCount: count }: SocialProfile) =>
  Globals.translate('social.open_bets', '', { count })

export const LeaderboardRow = observer(function LeaderboardRow({ user }: { user: SocialProfile }) {
  return (
    <ThemedView style={[socialStyles.row, styles.surface, styles.line]}>
      <ThemedText style={[socialStyles.bold, styles.position]}>{user.position}.</ThemedText>
      <AvatarButton user={user} size={36} />
      <ThemedView style={[socialStyles.grow, styles.name]}>
        <ThemedText numberOfLines={1} style={socialStyles.bold}>
          {user.alias}
        </ThemedText>
        <OpenBetsChip user={user} />
      </ThemedView>
      <FollowButton profile={user} />
    </ThemedView>
  )
})

/** One line of the grid. */
export function RecommendedUsers({ users }: { users: readonly SocialProfile[] }) {
  return (
    <ThemedView style={[styles.surface, styles.gridLine]}>
      {users.map((user) => (
        <RecommendedUserRow key={user.accountId} user={user} />
      ))}
    </ThemedView>
  )
}

const RecommendedUserRow = observer(function RecommendedUserRow({ user }: { user: SocialProfile }) {
  return (
    <ThemedView style={styles.cell}>
      <AvatarButton user={user} size={56} />
      <ThemedText numberOfLines={1} style={[socialStyles.bold, styles.cellAlias]}>
        {user.alias}
      </ThemedText>
      <ThemedText numberOfLines={1} style={socialStyles.detail}>
        {followersText(user)}
      </ThemedText>
      <ThemedView style={styles.chipPlace}>
        <OpenBetsChip user={user} />
      </ThemedView>
      <FollowButton profile={user} />
    </ThemedView>
  )
})

const AvatarButton = observer(function AvatarButton({ user, size }: { user: SocialProfile; size: number }) {
  return (
    <ThemedButton
      accessibilityLabel={Globals.translate('social.view_profile', '', { alias: user.alias })}
      onPress={() => openProfile(user.accountId)}
      style={styles.avatar}
    >
      <SocialAvatar accountId={user.accountId} imageStyle={roundFrame(size)} />
    </ThemedButton>
  )
})

const OpenBetsChip = observer(function OpenBetsChip({ user }: { user: SocialProfile }) {
  if (user.openBetsCount <= 0) return null
  return (
    <ThemedView style={styles.chip}>
      <ThemedImage source="@myBets2" style={styles.chipIcon} />
      <ThemedText style={styles.chipText}>{openBetsText(user)}</ThemedText>
    </ThemedView>
  )
})

const styles = createStyle({
  surface: { marginHorizontal: 8, borderBottomWidth: 1, borderBottomColor: '@dark4', backgroundColor: '@dark1' },
  line: { minHeight: 58, paddingHorizontal: 12 },
  position: { minWidth: 18, color: '@goldText' },
  name: { alignItems: 'flex-start', gap: 2 },
  avatar: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  gridLine: { flexDirection: 'row', paddingTop: 12, paddingBottom: 4 },
  cell: { width: `${100 / RECOMMENDED_COLUMNS}%`, paddingHorizontal: 2, alignItems: 'center' },
  cellAlias: { marginTop: 4, fontSize: 13 },
  chipPlace: { height: 18, marginTop: 4 },
  chip: {
    height: 18,
    paddingHorizontal: 4,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 3,
    borderRadius: 2,
    backgroundColor: '@dark5',
  },
  chipIcon: { width: 12, height: 12, tintColor: '@goldText' },
  chipText: { fontSize: 11, lineHeight: 14 },
})
