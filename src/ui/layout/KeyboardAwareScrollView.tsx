import { ScrollView, type ScrollViewProps } from 'react-native'

/** Keeps the focused field above the keyboard. iOS and browsers do that themselves; Android has its own file. */
export const KeyboardAwareScrollView = (props: ScrollViewProps) => (
  <ScrollView keyboardShouldPersistTaps="handled" automaticallyAdjustKeyboardInsets {...props} />
)
