import { Platform } from 'react-native'

/**
 * Goes between the texts of a control that has a label. Without it they run together in a page's text ("Single3"), and
 * tools that look for the visible words in the label don't find them. It takes no room, and phones don't need it.
 */
export const Blank = () => (Platform.OS === 'web' ? ' ' : null)
