import type { TokenValue } from '@/config/brandTypes'
import { ownTokens } from './ownTokens'
import { palette } from './palette'
import { ruledColor } from './ruledColors'
import { ruledTokens } from './tokenNames'

type Colors = Readonly<Record<string, string>>
type Tokens = Record<string, TokenValue>

/**
 * A record for hundreds of names. One without a prototype is a plain hash from the start; any other would be rearranged
 * with every name that is added, which took twenty times as long.
 */
export const bigRecord = <Value>(): Record<string, Value> => Object.create(null) as Record<string, Value>

/** Puts the palette's colours in place of their names. Any other value stays. */
export function withColors(tokens: Readonly<Tokens>, colors: Colors): Tokens {
  const filled = bigRecord<TokenValue>()
  for (const name in tokens) {
    const value = tokens[name]
    filled[name] = typeof value === 'string' && value.startsWith('@') ? colors[value.slice(1)] : value
  }
  return filled
}

/** What a brand's theme stands on. */
export const baseTheme = {
  color: palette as Colors,

  /** A value for every component token, in the colours of this palette. */
  components(colors: Colors): Tokens {
    const tokens = bigRecord<TokenValue>()
    for (const name of ruledTokens) tokens[name] = ruledColor(name)
    return withColors(Object.assign(tokens, ownTokens), colors)
  },
}
