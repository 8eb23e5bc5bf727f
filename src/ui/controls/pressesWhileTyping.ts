import { Platform, type ScrollViewProps } from 'react-native'

/**
 * For lists: a press on a row counts although a keyboard is open. In browsers it always does, and there the list hands
 * properties that it does not know to the page.
 */
export const pressesWhileTyping: Pick<ScrollViewProps, 'keyboardShouldPersistTaps'> =
  Platform.OS === 'web' ? {} : { keyboardShouldPersistTaps: 'handled' }
