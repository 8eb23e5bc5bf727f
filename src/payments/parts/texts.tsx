import { useAnnouncement } from '@/ui/feedback/LiveRegion'
import { ThemedText } from '@/ui/theme/themed'
import type { ThemedStyleProp } from '@/ui/theme/themedStyle'
import { paymentStyles } from './paymentStyles'

export function Heading({ children }: { children: string }) {
  return (
    <ThemedText accessibilityRole="header" style={paymentStyles.heading}>
      {children}
    </ThemedText>
  )
}

export function ErrorText({ children, style }: { children: string; style?: ThemedStyleProp }) {
  useAnnouncement(children)
  return children ? (
    <ThemedText accessibilityRole="alert" style={[paymentStyles.error, style]}>
      {children}
    </ThemedText>
  ) : null
}
