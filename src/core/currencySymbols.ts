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
