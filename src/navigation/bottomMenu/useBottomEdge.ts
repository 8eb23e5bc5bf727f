import { useSafeAreaInsets } from 'react-native-safe-area-context'

const plainEdge = 10
/** How far the labels may overlap the bottom safe area. */
const overlap = 4

/** The bottom menu's padding for the home indicator, if the device has one. */
export const useBottomEdge = (): number => Math.max(useSafeAreaInsets().bottom - overlap, plainEdge)
