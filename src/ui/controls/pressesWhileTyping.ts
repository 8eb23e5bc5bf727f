import { Platform, type ScrollViewProps } from 'react-native'

/**
 * For lists: a row takes presses while the keyboard is open. Omitted on the web, where that is the default and the list
 * would pass the unknown prop to the DOM.
 */
export const pressesWhileTyping: Pick<ScrollViewProps, 'keyboardShouldPersistTaps'> =
  Platform.OS === 'web' ? {} : { keyboardShouldPersistTaps: 'handled' }
