import { View, type StyleProp, type ViewStyle } from 'react-native'

/** Keeps the place of a view that is still loading. */
export const placeholder = (height: number) => <View style={{ height }} />

/** The same for a field, whose style holds its margins. */
export const fieldPlaceholder = ({ style }: { style?: StyleProp<ViewStyle> }) => (
  <View style={style}>{placeholder(48)}</View>
)
