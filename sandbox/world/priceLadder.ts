/*
 * Builds one sorted list of the prices on offer, once at module load, and converts between decimal
 * prices, positions in that list and packed prices. `build` expands the American steps into rungs;
 * `priceAt` and `rungNear` rely on the order that it gives them.
 */
import { shownPrice } from '@/core/bets/moneyLine'
import { packPrice } from '@/core/wire/wire'

interface Rung {
  american: number
  /** Decimal price in millionths. */
  price: number
  fractional: string
}

/** From, to and step of the American prices that books usually offer. The same steps serve both signs. */
const steps = [
  [100, 120, 2],
  [105, 115, 10],
  [125, 200, 5],
  [210, 400, 10],
  [425, 700, 25],
  [750, 1000, 50],
  [1100, 2500, 100],
  [3000, 5000, 500],
  [6000, 10000, 1000],
  [15000, 50000, 5000],
] as const
const longestFavourite = 5000

const greatestDivisor = (a: number, b: number): number => (b === 0 ? a : greatestDivisor(b, a % b))

const fraction = (numerator: number, denominator: number) => {
  const divisor = greatestDivisor(numerator, denominator)
  return `${numerator / divisor}/${denominator / divisor}`
}

function rung(american: number): Rung {
  const size = Math.abs(american)
  // +150 gives 150/100, so 3/2; -110 gives 100/110, so 10/11.
  const fractional = american > 0 ? fraction(size, 100) : fraction(100, size)
  return { american, price: packPrice(shownPrice(american)), fractional }
}

function build(): readonly Rung[] {
  const sizes = new Set<number>()
  for (const [from, to, step] of steps) for (let size = from; size <= to; size += step) sizes.add(size)
  // +100 and -100 are the same price, so 100 enters once. Sizes above the longest favourite are
  // positive only.
  const americans = [...sizes].flatMap((size) => (size > 100 && size <= longestFavourite ? [size, -size] : [size]))
  return americans.map(rung).sort((a, b) => a.price - b.price)
}

/** Every price on offer, lowest first. */
export const priceLadder = build()

export const lastRung = priceLadder.length - 1

export const priceAt = (step: number) => (priceLadder[Math.max(0, Math.min(lastRung, step))] as Rung).price

/** Index of the rung nearest to a decimal price. */
export function rungNear(decimal: number) {
  const wanted = packPrice(decimal)
  let low = 0
  let high = lastRung
  // Finds the first rung that is not below the wanted price, or the last rung if all are below.
  while (low < high) {
    const middle = (low + high) >> 1
    if ((priceLadder[middle] as Rung).price < wanted) low = middle + 1
    else high = middle
  }
  const above = (priceLadder[low] as Rung).price - wanted
  // The lower rung wins only if strictly nearer, so a tie goes up. For 2.31 the gaps are 0.01 to
  // 2.30 and 0.04 to 2.35.
  return low > 0 && wanted - (priceLadder[low - 1] as Rung).price < above ? low - 1 : low
}
