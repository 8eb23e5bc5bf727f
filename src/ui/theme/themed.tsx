import { Text, View } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import { Touchable } from '@/ui/controls/Touchable'
import { Icon } from '@/ui/icons/Icon'
import { Triangle } from '@/ui/icons/Triangle'
import { KeyboardAwareScrollView } from '@/ui/layout/KeyboardAwareScrollView'
import { PageScrollView } from '@/ui/layout/PageScrollView'
import { Picture } from './Picture'
import { themed } from './themedComponent'

// The themed primitives of all views; `themedLate` has those that the first page doesn't need. Styles may refer to theme
// tokens ("@bc1"). The set is complete, so some members have no view yet: a new one takes them from here in place of
// React Native's.

export const ThemedView = themed(View)
export const ThemedText = themed(Text)
export const ThemedImage = themed(Picture, ['source'])
export const ThemedButton = themed(Touchable)
export const ThemedScrollView = themed(PageScrollView)
export const ThemedKeyboardAwareScrollView = themed(KeyboardAwareScrollView)
export const ThemedSafeAreaView = themed(SafeAreaView)
export const ThemedTriangle = themed(Triangle)

// One set of line icons serves the glyph names of all four fonts.
export const ThemedEntypoIcon = themed(Icon)
export const ThemedEvilIcon = ThemedEntypoIcon
export const ThemedAwesomeIcon = ThemedEntypoIcon
export const ThemedAwesome5Icon = ThemedEntypoIcon
