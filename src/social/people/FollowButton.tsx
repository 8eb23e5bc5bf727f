import { observer } from 'mobx-react-lite'
import { openLogin } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { session } from '@/core/session'
import type { SocialProfile } from '@/core/social/SocialProfile'
import { PillButton } from '@/social/PillButton'
import { showAlert } from '@/ui/overlays/showAlert'

interface FollowButtonProps {
  profile: SocialProfile
  iconOnly?: boolean
}

/** Customers can't follow themselves: their own button is left out, or greyed as if followed if it is an icon. */
export const FollowButton = observer(function FollowButton({ profile, iconOnly }: FollowButtonProps) {
  const isOwnAccount = profile.accountId === session.accountId
  if (isOwnAccount && !iconOnly) return null
  const following = isOwnAccount || profile.loggedInAccountFollowing
  const label = Globals.translate(following ? 'social.following' : 'social.follow')
  const onFollowToggle = async () => {
    if (!session.isLoggedIn) return openLogin()
    const isCurrent = session.mark()
    const isSaved = await (following ? profile.unFollow() : profile.follow())
    if (isSaved || !isCurrent()) return
    showAlert('', Globals.translate('account.alert.unconfirmed'))
  }
  return (
    <PillButton
      label={label}
      accessibilityLabel={`${label} ${profile.alias}`}
      icon={iconOnly || !following ? '@followIcon' : undefined}
      iconOnly={iconOnly}
      greyed={following}
      disabled={isOwnAccount}
      onPress={() => void onFollowToggle()}
    />
  )
})
