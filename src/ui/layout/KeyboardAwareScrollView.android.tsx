import type { ScrollViewProps } from 'react-native'
import { PageAboveKeyboard } from './PageAboveKeyboard'
import { PageScrollView } from './PageScrollView'

/** Once it shrinks, Android scrolls the focused field into view. */
export const KeyboardAwareScrollView = (props: ScrollViewProps) => (
  <PageAboveKeyboard>
    <PageScrollView keyboardShouldPersistTaps="handled" {...props} />
  </PageAboveKeyboard>
)
