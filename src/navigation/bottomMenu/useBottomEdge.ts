import { useSafeAreaInsets } from 'react-native-safe-area-context'

const plainEdge = 10
/** The system's own bar may come this close to the labels. */
const overlap = 4

/** What the bottom menu leaves free below itself: the place of the home indicator, where the device has one. */
export const useBottomEdge = (): number => Math.max(useSafeAreaInsets().bottom - overlap, plainEdge)
