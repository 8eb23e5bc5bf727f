/*
 * Makes React Native's text input take the theme's styles.
 */
import { TextInput } from 'react-native'
import { themed } from '@/ui/theme/themedComponent'

export const ThemedTextInput = themed(TextInput, [], true)
