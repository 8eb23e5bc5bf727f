import { useWindowDimensions } from 'react-native'

/** The smallest phones: two columns of amounts become one, and gaps shrink. */
export const useIsNarrow = (): boolean => useWindowDimensions().width < 360
