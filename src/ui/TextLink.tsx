import type { ComponentProps } from 'react'
import { pressKey } from './pressKey'
import { ThemedText } from './themed'

/** A link within a text. */
export function TextLink(props: ComponentProps<typeof ThemedText>) {
  return <ThemedText {...props} {...pressKey({ ...props, accessibilityRole: 'link' })} accessibilityRole="link" />
}
