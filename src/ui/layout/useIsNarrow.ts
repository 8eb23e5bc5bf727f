import { useWindowDimensions } from 'react-native'

/** The smallest phones: badges have no room there, two columns of amounts become one, and gaps shrink. */
export const useIsNarrow = (): boolean => useWindowDimensions().width < 360
