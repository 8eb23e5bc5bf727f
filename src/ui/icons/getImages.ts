import type { ImageSourcePropType } from 'react-native'
import { iconSource } from './iconNames'

/** The icon of a sport, menu entry or tab, as a themed image source. The legacy icon set flags are ignored. */
export function getImages(
  code: string,
  _different?: boolean,
  _teaser?: boolean,
  _sameCode?: string,
): ImageSourcePropType {
  // As a sport code this means soccer; American football has its own.
  return iconSource(code.toUpperCase() === 'FOOTBALL' ? 'soccer' : code)
}
