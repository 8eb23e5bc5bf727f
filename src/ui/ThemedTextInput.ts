import { TextInput } from 'react-native'
import { themed } from './theme/themedComponent'

export const ThemedTextInput = themed(TextInput, [], true)
