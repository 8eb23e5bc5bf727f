import { config } from './config'
import { CURRENCY_SYMBOL_DICT } from './currencySymbols'

/** An amount in the account's currency ("$12.50"), or the symbol alone. */
export function currency(value: number | string, symbolOnly = false): string {
  const code = config.currency.toUpperCase()
  const symbol = CURRENCY_SYMBOL_DICT[code] ?? code
  if (symbolOnly) return symbol
  const amount = Number(value) || 0
  return `${amount < 0 ? '-' : ''}${symbol}${Math.abs(amount).toFixed(2)}`
}

/** "Book of Dead!" is "book-of-dead". The second argument is ignored. */
export function slugify(text: string, _flag?: boolean): string {
  return text
    .normalize('NFD')
    .replace(/\p{Mark}+/gu, '')
    .toLowerCase()
    .replace(/[^a-z0-9]+/g, '-')
    .replace(/^-|-$/g, '')
}

export const utils = { currency, slugify }
