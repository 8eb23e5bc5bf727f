import type { ImageStyle, TextStyle, ViewStyle } from 'react-native'
import type { TokenName } from './tokenNames'

export type TokenReference = `@${TokenName}`

type AnyStyle = ViewStyle & TextStyle & ImageStyle

/** A style whose values may be references to theme tokens ("@bc1"). */
export type ThemedStyle = { readonly [Key in keyof AnyStyle]?: AnyStyle[Key] | TokenReference }

export type ThemedStyleProp = ThemedStyle | false | null | undefined | '' | readonly ThemedStyleProp[]
