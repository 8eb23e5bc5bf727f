import { formatMoney } from '@/core/money'

// The old platform's records are unchecked, so whatever is missing or malformed shows as an empty text.

export const plainText = (value: unknown): string =>
  typeof value === 'string' || typeof value === 'number' ? String(value) : ''

const isAmount = (value: unknown) => plainText(value) !== '' && Number.isFinite(Number(value))

export const moneyText = (value: unknown): string => (isAmount(value) ? formatMoney(Number(value)) : '')

/** "+ $5.00", "- $5.00", and "$0.00" without a sign. */
export function signedMoneyText(value: unknown): string {
  if (!isAmount(value) || Number(value) === 0) return moneyText(value)
  return `${Number(value) > 0 ? '+' : '-'} ${formatMoney(Math.abs(Number(value)))}`
}
