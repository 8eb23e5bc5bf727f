/*
 * Draws text that can be pressed, as a link when it has an address and as a button otherwise. The
 * caller's `style` goes to the text, not to the pressable around it.
 */
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedText } from '@/ui/theme/themed'
import type { ThemedStyleProp } from '@/ui/theme/themedStyle'
import type { LinkTarget } from './linkTo'

interface LinkProps extends LinkTarget {
  children: string
  disabled?: boolean
  style?: ThemedStyleProp
}

/** Pressable text. Without an address it does something here, as a button. */
export function Link({ children, style, ...props }: LinkProps) {
  return (
    <ThemedButton {...props} accessibilityRole={props.to ? 'link' : 'button'} hitSlop={12} style={styles.link}>
      <ThemedText style={[styles.text, style, props.disabled && styles.disabled]}>{children}</ThemedText>
    </ThemedButton>
  )
}

/**
 * The negative margin cancels the padding, so the pressable is 4 wider on each side without moving
 * its neighbours. `disabled` is applied after the caller's style, so the text fades whatever its
 * colour.
 */
const styles = createStyle({
  link: { alignSelf: 'center', marginHorizontal: -4, paddingHorizontal: 4 },
  text: { fontSize: 14, lineHeight: 20, fontWeight: '600', color: '@goldText' },
  disabled: { opacity: 0.5 },
})
