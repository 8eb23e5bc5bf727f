/** react-native-web ships no types; only its additions to React Native are declared. */
declare module 'react-native-web' {
  import type { ReactElement } from 'react'

  /** A DOM element that takes React Native styles. */
  export function unstable_createElement(tag: string, props?: object): ReactElement
}
