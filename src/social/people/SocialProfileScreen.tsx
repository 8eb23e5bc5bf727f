import { observer } from 'mobx-react-lite'
import type { ComponentProps } from 'react'
import { Globals } from '@/base/Globals'
import type { SocialAccount } from '@/core/social/SocialAccount'
import { roundFrame } from '@/social/avatar/AvatarFrame'
import { SocialAvatar } from '@/social/avatar/SocialAvatar'
import { SocialBetCard } from '@/social/bets/SocialBetCard'
import { socialStyles } from '@/social/socialStyles'
import { recycledRow, row } from '@/sports/lists/ListRow'
import { RowList } from '@/sports/lists/RowList'
import { presenter } from '@/ui/binding/presenter'
import { LoadState } from '@/ui/feedback/LoadState'
import { StatusBlock } from '@/ui/feedback/StatusBlock'
import { Card } from '@/ui/layout/Card'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import { FollowButton } from './FollowButton'
import { followersText } from './ProfileViews'
import { SocialProfilePM } from './SocialProfilePM'

/** A customer and their shared bets. */
export const SocialProfileScreen = presenter(SocialProfilePM, function SocialProfileScreen({ pm }) {
  return (
    <LoadState
      of={pm.account}
      errorTitle={Globals.translate('social.profile.not_loaded')}
      empty={
        <StatusBlock
          icon="lock"
          title={Globals.translate('social.profile.unavailable')}
          text={Globals.translate('social.profile.unavailable_hint')}
        />
      }
    >
      {(account) => account && <Profile pm={pm} account={account} />}
    </LoadState>
  )
})

const Profile = observer(function Profile({ pm, account }: { pm: SocialProfilePM; account: SocialAccount }) {
  const { accountId, alias, profile, comboBoosts } = account
  const bets = pm.socialBets.map((bet) => recycledRow(bet._openBet.id, 'bet', Bet, { bet, accountId, comboBoosts }))
  const header = (
    <ThemedView style={styles.header}>
      <SocialAvatar accountId={accountId} imageStyle={roundFrame(64)} />
      <ThemedView style={socialStyles.grow}>
        <ThemedText accessibilityRole="header" numberOfLines={2} style={styles.alias}>
          {alias}
        </ThemedText>
        {profile && <ThemedText style={socialStyles.detail}>{followersText(profile)}</ThemedText>}
      </ThemedView>
      {profile && <FollowButton profile={profile} />}
    </ThemedView>
  )
  return <RowList header={header} rows={bets.length ? bets : [row('empty', NoBets, {})]} />
})

const Bet = (props: ComponentProps<typeof SocialBetCard>) => (
  <Card>
    <SocialBetCard key={props.bet._openBet.id} {...props} showChatBar />
  </Card>
)

const NoBets = () => (
  <StatusBlock
    icon="receipt"
    title={Globals.translate('social.profile.no_bets')}
    text={Globals.translate('social.profile.no_bets_hint')}
  />
)

const styles = createStyle({
  header: { padding: 12, flexDirection: 'row', alignItems: 'center', gap: 12 },
  alias: { fontSize: 16, lineHeight: 22, fontWeight: '700' },
})
