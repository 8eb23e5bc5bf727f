import { Globals } from '@/base/Globals'
import { domainStore } from '@/config/domainStore'
import { path } from '@/core/url'
import { entriesOf, read } from '@/core/wire/readers'
import { bucketUrl, segmentStore } from '@/net/segmentStore'
import { isLoopback } from '@/platform/url'

export const GENERIC_PICTURE = '@user_picture'
export const DEFAULT_CHAT_PICTURE = '@default_social_chat_profile_icon'

/** Where profile pictures come from: the theme, or the object store. */
class SocialAvatarStore {
  /** Each entry of the feature is a record whose one key names an image of the theme. */
  get defaultImagesName(): string[] {
    const defaultImages = entriesOf(Globals.Features('defaultAvatarImageName'), read.record)
    return defaultImages.flatMap((image) => Object.keys(image).slice(0, 1))
  }

  /** Empty while the segment names no bucket. */
  get uploadedImageUrlFolder(): string {
    const { s3SocialBucket: bucket, s3Region: region } = segmentStore
    if (!bucket || !region) return ''
    if (isLoopback(domainStore.domain)) return `${bucketUrl(region, bucket)}/avatars/`
    return path`https://${bucket}.s3.${region}.amazonaws.com/avatars/`
  }

  /** The configured name that matches, in any letter case. */
  imageFromDefaultAvatar(name: string): string | undefined {
    return this.defaultImagesName.find((each) => each.toLowerCase() === name.toLowerCase())
  }

  /** A theme token or a URL. */
  imagePlace(name: string | undefined, fallback: boolean): string {
    if (fallback || !name) return GENERIC_PICTURE
    const themed = this.imageFromDefaultAvatar(name)
    if (themed) return `@${themed}`
    const folder = this.uploadedImageUrlFolder
    return folder && !/^\.+$/.test(name) ? folder + path`${name}` : GENERIC_PICTURE
  }
}

export const socialAvatarStore = new SocialAvatarStore()
