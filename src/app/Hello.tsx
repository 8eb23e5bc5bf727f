/*
 * Draws the fixed text "hi" and takes no props.
 */
import { Text } from 'react-native'
export const Hello = () => <Text>hi</Text>
