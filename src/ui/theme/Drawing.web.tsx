/*
 * Leaves the drawing to the browser, fitted whole unless the caller passes another `resizeMode`.
 */
import { Image, type ImageProps } from 'react-native'

export function Drawing(props: ImageProps) {
  return <Image resizeMode="contain" {...props} />
}
