import { packPrice, priceScale } from '@/core/wire/wire'

/** A decimal price as American odds. Counts in whole millionths, because in floating point 1.2 rounds down to -501. */
export function moneyLine(decimal: number, roundDown: boolean): string {
  const profit = packPrice(decimal) - priceScale
  const value = profit >= priceScale ? profit / (priceScale / 100) : (-100 * priceScale) / profit
  const whole = roundDown ? Math.floor(value) : Math.round(value)
  return value > 0 ? `+${whole}` : `${whole}`
}

/** The decimal price that displays as this American one. 0 means no price. */
export function shownPrice(american: number): number {
  if (!american) return 0
  return packPrice(1 + (american > 0 ? american / 100 : -100 / american)) / priceScale
}
