/*
 * Picks a renderer by the source's URI: an empty box without a source, an icon, an inline SVG, or
 * an image that gives way to the logo once loading fails.
 */
import { useState } from 'react'
import { Image, StyleSheet, View, type ImageProps, type ImageURISource } from 'react-native'
import { Icon } from '@/ui/icons/Icon'
import { iconOfSource } from '@/ui/icons/iconNames'
import { desiredSkinTheme } from './desiredSkinTheme'
import { Drawing } from './Drawing'

type PictureProps = Omit<ImageProps, 'source'> & { source?: ImageProps['source'] }

/** An image whose source may also be an icon or an inline SVG. Falls back to the logo when loading fails. */
export function Picture({ source, onError, ...props }: PictureProps) {
  const uri = uriOf(source)
  // The URI that failed, not a flag, so that a new source is tried without a reset.
  const [failed, setFailed] = useState<string>()

  if (!source) return <View style={props.style} testID={props.testID} />
  const icon = iconOfSource(uri)
  if (icon) {
    const { width, height, tintColor } = StyleSheet.flatten(props.style) ?? {}
    // Only numbers count: 20 by 24 gives an icon of 20, and "100%" is skipped.
    const edges = [width, height].filter((edge) => typeof edge === 'number')
    return (
      <Icon
        name={icon}
        size={edges.length ? Math.min(...edges) : undefined}
        color={props.tintColor ?? tintColor ?? desiredSkinTheme.white}
        style={props.style}
        accessibilityLabel={props.accessibilityLabel}
        testID={props.testID}
      />
    )
  }
  if (uri.startsWith('data:image/svg+xml')) return <Drawing {...props} source={{ uri }} />
  if (uri && failed === uri) return <Drawing {...props} source={desiredSkinTheme.logo as { uri: string }} />
  return (
    <Image
      {...props}
      source={source}
      onError={(event) => {
        setFailed(uri)
        onError?.(event)
      }}
    />
  )
}

/**
 * Empty for a list or a bundled image's number; the logo never replaces these, as an empty URI
 * fails the check above.
 */
const uriOf = (source: PictureProps['source']) =>
  (typeof source === 'object' && !Array.isArray(source) && (source as ImageURISource).uri) || ''
