/*
 * Draws a pressable icon without visible text, and a close button built on it. Size and colour go
 * to the icon, the style and the remaining props to the pressable around it.
 */
import type { ComponentProps } from 'react'
import { Globals } from '@/base/Globals'
import type { IconProps } from '@/ui/icons/iconStyle'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon } from '@/ui/theme/themed'
import type { ThemedStyle, ThemedStyleProp } from '@/ui/theme/themedStyle'

interface IconButtonProps extends Omit<ComponentProps<typeof ThemedButton>, 'children' | 'style'> {
  icon: IconProps['name']
  /** Its accessible name. */
  label: string
  size?: number
  color?: ThemedStyle['color']
  style?: ThemedStyleProp
}

/** A button that shows only an icon, and is large enough for a finger. */
export function IconButton({ icon, label, size = 24, color = '@white', style, ...props }: IconButtonProps) {
  // `style` is merged after the base style instead of travelling in `props`, where it would
  // replace the 44 by 44 area.
  return (
    <ThemedButton accessibilityLabel={label} {...props} style={[styles.button, style]}>
      <ThemedEntypoIcon name={icon} size={size} style={{ color }} />
    </ThemedButton>
  )
}

/**
 * The label is left out because `CloseButton` supplies it, looking the text up at each render. The
 * icon is optional: one that is passed replaces the cross, as the props are spread after it.
 */
type CloseButtonProps = Omit<IconButtonProps, 'icon' | 'label'> & Partial<Pick<IconButtonProps, 'icon'>>

/** Some modals open before the texts have loaded. */
export const CloseButton = (props: CloseButtonProps) => (
  <IconButton icon="close" label={Globals.translate('forms.close', 'Close')} {...props} />
)

/**
 * The area doesn't follow `size`: the default icon of 24 leaves 10 on each side.
 */
const styles = createStyle({ button: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' } })
