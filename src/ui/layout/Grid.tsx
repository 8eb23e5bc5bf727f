import { Children } from 'react'
import { View, type ViewProps } from 'react-native'

export interface GridProps extends ViewProps {
  columns?: number
}

/** Children side by side in cells of one width. */
export function Grid({ columns = 4, style, children, ...props }: GridProps) {
  return (
    <View {...props} style={[{ flexDirection: 'row', flexWrap: 'wrap' }, style]}>
      {Children.map(children, (child) => (
        <View style={{ width: `${100 / columns}%` }}>{child}</View>
      ))}
    </View>
  )
}
