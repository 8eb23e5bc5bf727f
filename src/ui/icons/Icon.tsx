import { memo } from 'react'
import Svg, { Path } from 'react-native-svg'
import { iconDrawing, type IconProps } from './iconStyle'

export const Icon = memo(function Icon(props: IconProps) {
  const { path, box, pen } = iconDrawing(props)
  const label = props.accessibilityLabel
  return (
    <Svg
      {...box}
      style={props.style}
      testID={props.testID}
      accessible={label !== undefined}
      accessibilityRole={label === undefined ? undefined : 'image'}
      accessibilityLabel={label}
    >
      <Path d={path} {...pen} />
    </Svg>
  )
})
