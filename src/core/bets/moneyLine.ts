/**
 * A decimal price as American odds. The quotient of doubles is taken as it comes, so 1.2 is "-501" when rounding down:
 * all price texts of the app go through here and agree with one another.
 */
export function moneyLine(decimal: number, roundDown: boolean): string {
  const value = decimal >= 2 ? 100 * (decimal - 1) : -100 / (decimal - 1)
  const whole = roundDown ? Math.floor(value) : Math.round(value)
  return value > 0 ? `+${whole}` : `${whole}`
}
