/*
 * Picks the loading indicator from the build's features. A picture wins over the turning loader
 * when both are enabled, and with neither the platform's own activity indicator shows.
 */
import { ActivityIndicator, Image, type ColorValue } from 'react-native'
import { buildFeature } from '@/config/features'
import { lazyView } from '@/ui/lazy/lazyView'
import { placeholder } from '@/ui/lazy/placeholder'
import { resolveValue } from '@/ui/theme/resolveStyle'
import { Variables } from '@/ui/theme/Variables'

const TurningLoader = lazyView(async () => (await import('./LoadingVariants')).TurningLoader, {
  kind: 'decoration',
  // Gets the props meant for the loader, so the placeholder is given the same height as the icon
  // that replaces it.
  loading: ({ height }) => placeholder(height),
})

export function LoadingSpinner() {
  const picture = buildFeature('loadingGif')
  if (picture) return <Image source={picture} resizeMode="contain" style={{ width: 100, height: 120 }} />
  if (buildFeature('loadingScreenV2')) return <TurningLoader {...Variables.LoadingIndicator.loader} />
  return (
    <ActivityIndicator
      accessibilityLabel="Loading"
      size="large"
      color={resolveValue('@loadingScreenActivityIndicator') as ColorValue}
    />
  )
}
