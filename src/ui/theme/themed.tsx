import { Text, View } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import { Checkbox } from '@/ui/controls/Checkbox'
import { Tab, TabBar, Tabs } from '@/ui/controls/Tabs'
import { Touchable } from '@/ui/controls/Touchable'
import { Icon } from '@/ui/icons/Icon'
import { Triangle } from '@/ui/icons/Triangle'
import { Flex, FlexItem } from '@/ui/layout/Flex'
import { Grid } from '@/ui/layout/Grid'
import { KeyboardAwareScrollView } from '@/ui/layout/KeyboardAwareScrollView'
import { PageScrollView } from '@/ui/layout/PageScrollView'
import { Picture } from './Picture'
import { themed } from './themedComponent'

// The themed primitives of all views. Styles may refer to theme tokens ("@bc1"). The set is complete, so some members
// have no view yet: a new one takes them from here in place of React Native's.

export const ThemedView = themed(View)
export const ThemedText = themed(Text)
export const ThemedImage = themed(Picture, ['source'])
export const ThemedButton = themed(Touchable)
export const ThemedFlex = themed(Flex)
export const ThemedFlexItem = themed(FlexItem)
export const ThemedScrollView = themed(PageScrollView)
export const ThemedKeyboardAwareScrollView = themed(KeyboardAwareScrollView)
export const ThemedSafeAreaView = themed(SafeAreaView)
export const ThemedTriangle = themed(Triangle)

// One set of line icons serves the glyph names of all four fonts.
export const ThemedEntypoIcon = themed(Icon)
export const ThemedEvilIcon = ThemedEntypoIcon
export const ThemedAwesomeIcon = ThemedEntypoIcon
export const ThemedAwesome5Icon = ThemedEntypoIcon

export const ThemedCheckbox = themed(Checkbox)
export const ThemedGrid = themed(Grid)

export const ThemedTabBar = themed(TabBar)
export const ThemedTabs = themed(Tabs, [
  'tabBarActiveTextColor',
  'tabBarInactiveTextColor',
  'tabBarBackgroundColor',
  'tabBarUnderlineStyle',
])
export const ThemedNBTabs = themed(Tabs, ['tabContainerStyle', 'tabBarUnderlineStyle'])
/** Its styles are resolved by Tabs, which renders it. */
export const ThemedNBTab = Tab
