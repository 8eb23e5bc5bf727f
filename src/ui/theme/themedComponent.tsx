import { createContext, createElement, isValidElement, use, type ComponentType, type ReactNode } from 'react'
import { StyleSheet, Text } from 'react-native'
import { baseTextStyle } from './baseTextStyle'
import { resolveStyle, resolveValue } from './resolveStyle'
import type { CheckedStyle, LiteralTokens, ThemedStyleProp, TokenReference } from './themedStyle'

/** The platform's default is black, like the page behind it. */
const { defaultColor } = StyleSheet.create({ defaultColor: { color: 'white' } })
/** A nested text inherits the colour of the text around it. */
const InsideText = createContext(false)
const hasElements = (children: unknown): boolean =>
  Array.isArray(children) ? children.some(hasElements) : isValidElement(children)

/** The base component's props; style and colour props may hold token references. */
type ThemedProps<Props, Extra extends keyof Props = never> = Omit<Props, 'style' | Extra> & {
  style?: ThemedStyleProp | (Props extends { style?: infer Style } ? Style : never)
} & { [Key in Extra]?: Props[Key] | TokenReference | ThemedStyleProp }

/** Generic in its style, so that the compiler sees an inline style's literals and can check its tokens. */
interface ThemedComponent<Props extends { style?: unknown }> {
  <const Style extends Props['style'] | LiteralTokens = undefined>(
    props: Omit<Props, 'style'> & { style?: Style } & CheckedStyle<Style>,
  ): ReactNode
}

/**
 * Wraps a component to resolve token references in its style and in the named extra props. It adds no extra view.
 * `writes` applies the app's font and a readable colour.
 */
export function themed<Props extends object, Extra extends keyof Props & string = never>(
  Base: ComponentType<Props>,
  extraProps: readonly Extra[] = [],
  writes = (Base as unknown) === Text,
): ThemedComponent<ThemedProps<Props, Extra>> {
  function Themed(props: ThemedProps<Props, Extra>) {
    const drawn: Record<string, unknown> = { ...props }
    const style = resolveStyle(props.style)
    drawn.style = writes ? [baseTextStyle, !use(InsideText) && defaultColor, style] : style
    // Layouts have fixed heights, so text ignores the system font scale.
    if (writes) drawn.allowFontScaling = false
    // Titles of pages and modals set level 1.
    if (writes && drawn.accessibilityRole === 'header') drawn['aria-level'] ??= 2
    for (const name of extraProps) if (name in drawn) drawn[name] = resolveValue(drawn[name])
    // Only a text with elements in it pays for the provider.
    if (writes && hasElements(drawn.children))
      drawn.children = <InsideText value>{drawn.children as ReactNode}</InsideText>
    return createElement(Base, drawn as Props)
  }
  Themed.displayName = `Themed(${Base.displayName ?? Base.name})`
  return Themed as unknown as ThemedComponent<ThemedProps<Props, Extra>>
}
