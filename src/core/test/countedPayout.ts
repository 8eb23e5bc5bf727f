/**
 * A bet's payout in cents by brute force, to check the fast formula: line by line, in integer thousandths. Lines are
 * identified by their number of legs.
 */
export function countedPayout(prices: readonly number[], isLine: (legs: number) => boolean, cents: number): number {
  const payoutFrom = (position: number, legs: number, product: bigint): bigint => {
    const price = prices[position]
    if (price === undefined) return isLine(legs) ? product : 0n
    return payoutFrom(position + 1, legs + 1, product * BigInt(price)) + payoutFrom(position + 1, legs, product * 1000n)
  }
  const total = payoutFrom(0, 0, BigInt(cents))
  const whole = prices.reduce((product) => product * 1000n, 1n)
  return Number(total / whole + ((total % whole) * 2n > whole ? 1n : 0n))
}
