import type { ImageSourcePropType } from 'react-native'
import type { TokenReference } from './themedStyle'

/** For an image in the settings, which may be a theme token, a URL or an image of the app. */
export const imageSourceOf = (image: ImageSourcePropType | string) =>
  typeof image !== 'string' ? image : image.startsWith('@') ? (image as TokenReference) : { uri: image }
