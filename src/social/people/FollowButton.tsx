import { observer } from 'mobx-react-lite'
import { openLogin } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { sessionState } from '@/base/sessionState'
import type { SocialProfile } from '@/core/social/SocialProfile'
import { PillButton } from '@/social/PillButton'

interface FollowButtonProps {
  profile: SocialProfile
  iconOnly?: boolean
  /** Greyed as if followed, and without effect. */
  isOwnAccount?: boolean
}

export const FollowButton = observer(function FollowButton({ profile, iconOnly, isOwnAccount }: FollowButtonProps) {
  const following = isOwnAccount || profile.loggedInAccountFollowing
  const label = Globals.translate(following ? 'social.following' : 'social.follow')
  const onFollowToggle = () => {
    if (sessionState.isLoggedIn) void (following ? profile.unFollow() : profile.follow())
    else openLogin()
  }
  return (
    <PillButton
      label={label}
      accessibilityLabel={`${label} ${profile.alias}`}
      icon={iconOnly || !following ? '@followIcon' : undefined}
      iconOnly={iconOnly}
      greyed={following}
      disabled={isOwnAccount}
      onPress={onFollowToggle}
    />
  )
})
