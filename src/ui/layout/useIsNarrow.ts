import { useWindowDimensions } from 'react-native'

/** The smallest phones: badges are hidden, two amount columns become one, and gaps shrink. */
export const useIsNarrow = (): boolean => useWindowDimensions().width <= 360
