import type { ImageStyle, TextStyle, ViewStyle } from 'react-native'
import type { TokenName } from './tokenNames'

export type TokenReference = `@${TokenName}`

type AnyStyle = ViewStyle & TextStyle & ImageStyle

/** A style whose values may be references to theme tokens ("@bc1"). */
export type ThemedStyle = { readonly [Key in keyof AnyStyle]?: AnyStyle[Key] | TokenReference }

export type ThemedStyleProp = ThemedStyle | false | null | undefined | '' | readonly ThemedStyleProp[]

/** The unknown tokens and properties in a style or in a written-out list of styles. */
type Mistakes<Style> = Style extends readonly unknown[]
  ? number extends Style['length']
    ? never
    : Mistakes<Style[number]>
  : Style extends object
    ? ThemedStyle extends Style
      ? never
      : | (string extends keyof Style ? never : Exclude<keyof Style, keyof AnyStyle>)
        | { [Key in keyof Style]: Exclude<Extract<Style[Key], `@${string}`>, TokenReference> }[keyof Style]
    : never

/** Any string is a colour to the compiler, so references are looked up here: a misspelt token does not compile. */
export type CheckedStyle<Style> = [NonNullable<Mistakes<Style>>] extends [never]
  ? unknown
  : { 'Unknown token or style property': Mistakes<Style> }

/** Keeps the compiler from widening "@bc1" to `string` in `[isOn && { color: '@bc1' }]` before it is checked. */
export type LiteralTokens = readonly Partial<Record<keyof AnyStyle, `@${string}`>>[]
