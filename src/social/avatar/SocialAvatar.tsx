import { presenter } from '@/ui/binding/presenter'
import type { ThemedStyleProp } from '@/ui/theme/themedStyle'
import { AvatarFrame } from './AvatarFrame'
import { SocialAvatarPM } from './SocialAvatarPM'

interface SocialAvatarProps {
  accountId: string | number | undefined
  /** The frame, with its width and height. */
  imageStyle: ThemedStyleProp
}

/** An account's profile picture. It is decoration: a button around it needs a label of its own. */
export const SocialAvatar = presenter<SocialAvatarProps, SocialAvatarPM>(
  SocialAvatarPM,
  function SocialAvatar({ pm, imageStyle }) {
    return <AvatarFrame picture={pm.imagePlace} style={imageStyle} onError={pm.onImageError} />
  },
)
