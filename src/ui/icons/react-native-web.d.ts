/** The web's React Native has no types of its own; only what goes beyond React Native is declared. */
declare module 'react-native-web' {
  import type { ReactElement } from 'react'

  /** A DOM element that takes React Native styles. */
  export function unstable_createElement(tag: string, props?: object): ReactElement
}
