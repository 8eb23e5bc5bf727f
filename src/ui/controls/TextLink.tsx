import type { ComponentProps } from 'react'
import { ThemedText } from '@/ui/theme/themed'
import { pressKey } from './pressKey'

/** An inline link. */
export function TextLink(props: ComponentProps<typeof ThemedText>) {
  return <ThemedText {...props} {...pressKey({ ...props, accessibilityRole: 'link' })} accessibilityRole="link" />
}
