import { Children } from 'react'
import { View, type ViewProps } from 'react-native'

interface GridProps extends ViewProps {
  columns?: number
}

/** Lays its children out in equal-width cells. */
export function Grid({ columns = 4, style, children, ...props }: GridProps) {
  return (
    <View {...props} style={[{ flexDirection: 'row', flexWrap: 'wrap' }, style]}>
      {Children.map(children, (child) => (
        <View style={{ width: `${100 / columns}%` }}>{child}</View>
      ))}
    </View>
  )
}
