import { currencySymbol, formatMoney } from './money'

/** For the core's public interface. App code imports from `core/money`. */
const currency = (value: number | string, symbolOnly = false): string =>
  symbolOnly ? currencySymbol() : formatMoney(value)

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
