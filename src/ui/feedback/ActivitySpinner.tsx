import { memo } from 'react'
import { ActivityIndicator, type StyleProp, type ViewStyle } from 'react-native'
import { desiredSkinTheme } from '@/ui/theme/desiredSkinTheme'

export interface ActivitySpinnerProps {
  style?: StyleProp<ViewStyle>
  size?: 'small' | 'large'
}

export const ActivitySpinner = memo(function ActivitySpinner({ style, size = 'large' }: ActivitySpinnerProps) {
  return (
    <ActivityIndicator
      accessibilityLabel="Loading"
      style={[{ marginTop: 50 }, style]}
      color={desiredSkinTheme.spinnerActivityIndicator}
      size={size}
    />
  )
})
