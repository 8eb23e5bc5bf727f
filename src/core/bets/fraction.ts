/** An exact rational. Money must depend neither on float rounding nor on the order of the legs. */
export interface Fraction {
  top: bigint
  bottom: bigint
}

const decimalPattern = /^(\d*)\.?(\d*)(?:e([+-]?\d+))?$/

const powerOfTen = (exponent: number): bigint => BigInt(`1${'0'.repeat(exponent)}`)

/** "1.91", 1.91, 1e-7 or "1/4". Anything but a positive number becomes 0. */
export function fraction(value: number | string): Fraction {
  const [text = '', divisor] = String(value).trim().split('/')
  if (divisor !== undefined) {
    const [over, under] = [fraction(text), fraction(divisor)]
    return under.top ? { top: over.top * under.bottom, bottom: over.bottom * under.top } : { top: 0n, bottom: 1n }
  }
  const [, whole = '', part = '', power = '0'] = decimalPattern.exec(text) ?? []
  const exponent = Number(power) - part.length
  const digits = BigInt(whole + part || '0')
  return exponent < 0
    ? { top: digits, bottom: powerOfTen(-exponent) }
    : { top: digits * powerOfTen(exponent), bottom: 1n }
}

/** Rounded up to a millionth, like prices on the wire. */
export const toDecimal = ({ top, bottom }: Fraction): number =>
  Number(`${(top * 1_000_000n + bottom - 1n) / bottom}e-6`)

/** Rounds to an integer, with halves going in the given direction. */
export function roundHalf(direction: 'up' | 'down', { top, bottom }: Fraction): bigint {
  const whole = top / bottom
  const rest = (top % bottom) * 2n
  return rest > bottom || (rest === bottom && direction === 'up') ? whole + 1n : whole
}
