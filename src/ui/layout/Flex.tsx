import { View, type ViewProps, type ViewStyle } from 'react-native'

interface FlexProps extends ViewProps {
  direction?: ViewStyle['flexDirection']
  wrap?: ViewStyle['flexWrap']
  justify?: ViewStyle['justifyContent']
  align?: ViewStyle['alignItems']
}

/** A row with vertically centred items. */
export function Flex({ direction = 'row', wrap, justify, align = 'center', style, ...props }: FlexProps) {
  const layout = { flexDirection: direction, flexWrap: wrap, justifyContent: justify, alignItems: align }
  return <View {...props} style={[layout, style]} />
}

interface FlexItemProps extends ViewProps {
  flex?: number
}

export function FlexItem({ flex = 1, style, ...props }: FlexItemProps) {
  return <View {...props} style={[{ flex }, style]} />
}
