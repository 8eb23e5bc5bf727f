/*
 * Makes text a link within a sentence: `linkTo` turns the address and the handler into props, and
 * `pressKey` adds the keyboard handling for the link role.
 */
import type { ComponentProps } from 'react'
import { ThemedText } from '@/ui/theme/themed'
import { linkTo, type LinkTarget } from './linkTo'
import { pressKey } from './pressKey'

/** An inline link. */
export function TextLink({ to, onPress, ...props }: ComponentProps<typeof ThemedText> & LinkTarget) {
  const link = linkTo({ to, onPress })
  return (
    <ThemedText {...props} {...link} {...pressKey({ ...link, accessibilityRole: 'link' })} accessibilityRole="link" />
  )
}
