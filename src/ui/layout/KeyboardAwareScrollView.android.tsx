import type { ScrollViewProps } from 'react-native'
import { PageAboveKeyboard } from './PageAboveKeyboard'
import { PageScrollView } from './PageList'

/** Once it shrinks, Android scrolls the focused field into view. */
export const KeyboardAwareScrollView = (props: ScrollViewProps) => (
  <PageAboveKeyboard>
    <PageScrollView keyboardShouldPersistTaps="handled" {...props} />
  </PageAboveKeyboard>
)
