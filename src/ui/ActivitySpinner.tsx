import { memo } from 'react'
import { ActivityIndicator, type ColorValue, type StyleProp, type ViewStyle } from 'react-native'
import { resolveValue } from './theme/resolveStyle'

export interface ActivitySpinnerProps {
  style?: StyleProp<ViewStyle>
  size?: 'small' | 'large'
}

export const ActivitySpinner = memo(function ActivitySpinner({ style, size = 'large' }: ActivitySpinnerProps) {
  return (
    <ActivityIndicator
      accessibilityLabel="Loading"
      style={[{ marginTop: 50 }, style]}
      color={resolveValue('@spinnerActivityIndicator') as ColorValue}
      size={size}
    />
  )
})
