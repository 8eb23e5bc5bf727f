import type { TokenValue } from '@/config/brandTypes'
import { componentTokens } from './componentTokens'
import { palette } from './palette'

type Colors = Readonly<Record<string, string>>
type Tokens = Record<string, TokenValue>

/**
 * For hundreds of keys. A prototype-less object starts in dictionary mode; any other changes shape with every added
 * key, which was twenty times slower.
 */
export const bigRecord = <Value>(): Record<string, Value> => Object.create(null) as Record<string, Value>

/** Replaces palette references with their colours. Other values are unchanged. */
export function withColors(tokens: Readonly<Tokens>, colors: Colors): Tokens {
  const filled = bigRecord<TokenValue>()
  for (const name in tokens) {
    const value = tokens[name]
    filled[name] = typeof value === 'string' && value.startsWith('@') ? colors[value.slice(1)] : value
  }
  return filled
}

/** The theme that brands override. */
export const baseTheme = {
  color: palette as Colors,

  /** A value for every component token, in the colours of this palette. */
  components: (colors: Colors): Tokens => withColors(componentTokens, colors),
}
