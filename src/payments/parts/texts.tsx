import { ThemedText } from '@/ui/theme/themed'
import { paymentStyles } from './paymentStyles'

export function Heading({ children }: { children: string }) {
  return (
    <ThemedText accessibilityRole="header" style={paymentStyles.heading}>
      {children}
    </ThemedText>
  )
}

export function ErrorText({ children }: { children: string }) {
  return children ? (
    <ThemedText accessibilityRole="alert" style={paymentStyles.error}>
      {children}
    </ThemedText>
  ) : null
}
