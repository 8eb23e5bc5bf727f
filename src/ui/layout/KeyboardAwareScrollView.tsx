import { type ScrollViewProps } from 'react-native'
import { PageScrollView } from './PageScrollView'

/** Keeps the focused field above the keyboard. iOS and browsers do that themselves; Android has its own file. */
export const KeyboardAwareScrollView = (props: ScrollViewProps) => (
  <PageScrollView keyboardShouldPersistTaps="handled" automaticallyAdjustKeyboardInsets {...props} />
)
