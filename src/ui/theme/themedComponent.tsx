import { createElement, type ComponentType } from 'react'
import { Text } from 'react-native'
import { baseTextStyle } from './baseTextStyle'
import { resolveStyle, resolveValue } from './resolveStyle'
import type { ThemedStyleProp, TokenReference } from './themedStyle'

/** The base component's properties; those that carry styles or colours may hold token references. */
export type ThemedProps<Props, Extra extends keyof Props = never> = Omit<Props, 'style' | Extra> & {
  style?: ThemedStyleProp | (Props extends { style?: infer Style } ? Style : never)
} & { [Key in Extra]?: Props[Key] | TokenReference | ThemedStyleProp }

/**
 * A component that puts the theme's values in place of the token references in its style, and in the extra
 * properties named, and draws the base component. No context and no view of its own: the theme never changes. What
 * `writes` has the app's font.
 */
export function themed<Props extends object, Extra extends keyof Props & string = never>(
  Base: ComponentType<Props>,
  extraProps: readonly Extra[] = [],
  writes = (Base as unknown) === Text,
): ComponentType<ThemedProps<Props, Extra>> {
  function Themed(props: ThemedProps<Props, Extra>) {
    const drawn: Record<string, unknown> = { ...props }
    const style = resolveStyle(props.style)
    drawn.style = writes ? [baseTextStyle, style] : style
    // The layouts have fixed heights: texts keep their size whatever the device is set to.
    if (writes) drawn.allowFontScaling = false
    for (const name of extraProps) if (name in drawn) drawn[name] = resolveValue(drawn[name])
    return createElement(Base, drawn as Props)
  }
  Themed.displayName = `Themed(${Base.displayName ?? Base.name})`
  return Themed
}
