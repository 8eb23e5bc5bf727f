/*
 * Shows the platform's loading indicator in the theme's color, with a name for screen readers. The
 * caller's style comes after the top margin of 50 and can replace it.
 */
import { memo } from 'react'
import { ActivityIndicator, type StyleProp, type ViewStyle } from 'react-native'
import { desiredSkinTheme } from '@/ui/theme/desiredSkinTheme'

interface ActivitySpinnerProps {
  style?: StyleProp<ViewStyle>
  size?: 'small' | 'large'
  color?: string
}

export const ActivitySpinner = memo(function ActivitySpinner({ style, size = 'large', color }: ActivitySpinnerProps) {
  return (
    <ActivityIndicator
      accessibilityLabel="Loading"
      style={[{ marginTop: 50 }, style]}
      color={color ?? desiredSkinTheme.spinnerActivityIndicator}
      size={size}
    />
  )
})
