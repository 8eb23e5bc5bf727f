import { fromAmerican } from './returns'

/**
 * A decimal price as American odds. The quotient of doubles is taken as it comes, so 1.2 is "-501" when rounding down:
 * all price texts of the app go through here and agree with one another.
 */
export function moneyLine(decimal: number, roundDown: boolean): string {
  const value = decimal >= 2 ? 100 * (decimal - 1) : -100 / (decimal - 1)
  const whole = roundDown ? Math.floor(value) : Math.round(value)
  return value > 0 ? `+${whole}` : `${whole}`
}

/** A decimal price that every format shows as the American one: rounding down would make -120 of 1.83 a -121. */
export function shownPrice(american: number): number {
  if (!american) return 0
  const { top, bottom } = fromAmerican(american)
  const thousandths = Number((top * 1000n + bottom - 1n) / bottom)
  const text = `${american > 0 ? '+' : ''}${american}`
  return (
    [thousandths, thousandths + 1].map((price) => price / 1000).find((price) => moneyLine(price, true) === text) ??
    thousandths / 1000
  )
}
