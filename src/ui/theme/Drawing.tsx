/*
 * Cuts the markup out of the data URL at its first comma, percent-decodes it and hands it to
 * `SvgXml`.
 */
import { StyleSheet, type ImageProps } from 'react-native'
import { SvgXml } from 'react-native-svg'

/** Renders an SVG data URL, which a phone's Image cannot show. */
export function Drawing({ source, style, accessibilityLabel, testID }: ImageProps & { source: { uri: string } }) {
  // A side that the style leaves out fills the parent, as the SVG gets its size through props too.
  const { width = '100%', height = '100%' } = StyleSheet.flatten(style) ?? {}
  return (
    <SvgXml
      xml={decodeURIComponent(source.uri.slice(source.uri.indexOf(',') + 1))}
      width={width as number}
      height={height as number}
      style={style}
      testID={testID}
      accessible={accessibilityLabel !== undefined}
      accessibilityRole={accessibilityLabel === undefined ? undefined : 'image'}
      accessibilityLabel={accessibilityLabel}
    />
  )
}
