import { config } from './config'

/** Currency codes to the symbols shown. */
export const CURRENCY_SYMBOL_DICT: Readonly<Record<string, string | undefined>> = {
  GBP: '£',
  EUR: '€',
  BRL: 'R$',
  SEK: 'kr',
  USD: '$',
  MXN: '$',
  MYR: 'RM',
  IRD: 'Rp',
  JPY: '¥',
  NOK: 'kr',
  IRR: '\uFDFC',
  TRY: '₺',
  INR: '₹',
  MBC: 'mɃ',
  CAD: '$',
}

/** Defaults to the account's currency. A currency without a symbol shows its code. */
export function currencySymbol(currency = config.currency): string {
  const code = currency.toUpperCase()
  return CURRENCY_SYMBOL_DICT[code] ?? code
}

/** Two decimals and no symbol ("12.50"), for input fields and requests. What is not a number gives "0.00". */
export function formatAmount(amount: number | string): string {
  const value = Number(amount)
  // Through whole cents, so that a sum like 0.3 - 0.1 - 0.2 doesn't show as "-0.00".
  return ((Number.isFinite(value) ? Math.round(value * 100) + 0 : 0) / 100).toFixed(2)
}

interface MoneyFormat {
  currency?: string
  /** "$10" instead of "$10.00"; "$10.50" stays. */
  trimCents?: boolean
  /** "$ 10.00" */
  spaced?: boolean
}

/** Money as the customer reads it: "$1,290.00", "-$3.00". */
export function formatMoney(amount: number | string, { currency, trimCents, spaced }: MoneyFormat = {}): string {
  const text = formatAmount(amount)
  const digits = text.replace('-', '').replace(/\B(?=(\d{3})+\.)/g, ',')
  const prefix = `${text.startsWith('-') ? '-' : ''}${currencySymbol(currency)}${spaced ? ' ' : ''}`
  return prefix + (trimCents ? digits.replace('.00', '') : digits)
}
