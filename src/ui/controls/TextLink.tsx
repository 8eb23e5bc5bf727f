import type { ComponentProps } from 'react'
import { ThemedText } from '@/ui/theme/themed'
import { linkTo, type LinkTarget } from './linkTo'
import { pressKey } from './pressKey'

/** An inline link. */
export function TextLink({ to, onPress, ...props }: ComponentProps<typeof ThemedText> & LinkTarget) {
  const link = linkTo({ to, onPress })
  const keys = 'href' in link ? undefined : pressKey({ ...link, accessibilityRole: 'link' })
  return <ThemedText {...props} {...link} {...keys} accessibilityRole="link" />
}
