import { ActivityIndicator, Image, type ColorValue, type ImageSourcePropType } from 'react-native'
import { mergedFeatures, readPath } from '@/config/features'
import { skinRegistry } from '@/config/skinRegistry'
import { lazyView } from '@/ui/lazy/lazyView'
import { resolveValue } from '@/ui/theme/resolveStyle'

const TurningLoader = lazyView(async () => (await import('./LoadingVariants')).TurningLoader, { kind: 'decoration' })

const loaderSide = 111

/** The app is on its way. */
export function LoadingSpinner() {
  const feature = (path: string) => readPath(mergedFeatures(), path)
  const picture = feature('loadingGif') as ImageSourcePropType | undefined
  if (picture) return <Image source={picture} resizeMode="contain" style={{ width: 100, height: 120 }} />
  if (feature('loadingScreenV2')) {
    const size = readPath(skinRegistry.skinVariables, 'LoadingIndicator.loader') as
      | { width?: number; height?: number }
      | undefined
    return <TurningLoader width={size?.width ?? loaderSide} height={size?.height ?? loaderSide} />
  }
  return (
    <ActivityIndicator
      accessibilityLabel="Loading"
      size="large"
      color={resolveValue('@loadingScreenActivityIndicator') as ColorValue}
    />
  )
}
