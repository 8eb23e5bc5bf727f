import { packPrice } from '@/core/wire/wire'
import type { SystemBet } from './betTypes'
import { fraction, roundHalf, toDecimal, type Fraction } from './fraction'
import { shownPrice } from './moneyLine'

export interface PricedLeg {
  /** Decimal. */
  price: number
  /** Share of the odds that a place pays: "1/4". */
  deduction?: string | number
  /** Set for a settled leg. An unsettled one counts as won, which gives the potential payout. */
  result?: 'WIN' | 'PLACE' | 'LOSE' | 'VOID'
}

/** The lines of a bet. Absent: one line of all its legs. */
export type Lines = Pick<SystemBet, 'partsPerBet' | 'fullCover' | 'includesSingles'>

export interface StakedBet {
  legs: readonly PricedLeg[]
  lines?: Lines
  /** Set when the price is not the product of the legs: same-game parlays, and teasers via `fromAmerican`. */
  price?: number | Fraction
  /** Per line, and per half of an each-way bet. */
  stake?: number | string
  /** A free bet's stake. It wins like cash but is not returned. */
  bonusStake?: number | string
  boostPercent?: number
  eachWay?: boolean
}

const one: Fraction = { top: 1n, bottom: 1n }
const none: Fraction = { top: 0n, bottom: 1n }

/** Whole cents; an invalid amount is 0. */
export const toCents = (amount: number | string = 0): number => Math.round(Number(amount) * 100) || 0

/**
 * The fraction that a decimal price stands for: 1.909091 is -110, so 21/11. The millionth by which it was rounded up
 * would add whole cents to a long parlay. A price of up to three decimals means just what it says.
 */
function exactPrice(price: number): Fraction {
  const american = Math.round(-100 / (price - 1))
  const isRoundedUp = price > 1 && price < 2 && packPrice(price) % 1000 !== 0 && shownPrice(american) === price
  return isRoundedUp ? fromAmerican(american) : fraction(price)
}

function winFactor({ price, result = 'WIN' }: PricedLeg): Fraction {
  if (result === 'VOID') return one
  return result === 'WIN' ? exactPrice(price) : none
}

function placeFactor({ price, deduction = 0, result = 'WIN' }: PricedLeg): Fraction {
  if (result === 'VOID') return one
  if (result === 'LOSE') return none
  const [odds, share] = [exactPrice(price), fraction(deduction)]
  const bottom = odds.bottom * share.bottom
  return { top: (odds.top - odds.bottom) * share.top + bottom, bottom }
}

/**
 * Sums the products of all lines without enumerating them: they are the coefficients of the product of all (bottom +
 * top × t), where the power of t is the number of legs.
 */
function sumOfLines(factors: readonly Fraction[], lines?: Lines): Fraction {
  const longest = lines?.partsPerBet ?? factors.length
  const shortest = lines?.fullCover ? (lines.includesSingles ? 1 : 2) : longest
  const sums = [1n, ...Array.from({ length: longest }, () => 0n)]
  factors.forEach(({ top, bottom }, position) => {
    for (let legs = Math.min(position + 1, longest); legs > 0; legs -= 1)
      sums[legs] = (sums[legs] ?? 0n) * bottom + (sums[legs - 1] ?? 0n) * top
    sums[0] = (sums[0] ?? 0n) * bottom
  })
  return { top: sums.slice(shortest).reduce((sum, line) => sum + line, 0n), bottom: sums[0] ?? 1n }
}

/** The price of a parlay of these legs, or the prices of several lines added up. */
export const exactParlayPrice = (legs: readonly Pick<PricedLeg, 'price'>[], lines?: Lines): Fraction =>
  sumOfLines(
    legs.map(({ price }) => exactPrice(price)),
    lines,
  )

/** The same as a decimal price, for display. Payouts use the exact one. */
export const parlayPrice = (legs: readonly Pick<PricedLeg, 'price'>[], lines?: Lines): number =>
  toDecimal(exactParlayPrice(legs, lines))

function boosted(odds: Fraction, percent: number): Fraction {
  const boost = fraction(percent)
  const bottom = odds.bottom * boost.bottom * 100n
  const gain = (odds.top - odds.bottom) * (100n * boost.bottom + boost.top)
  return { top: roundHalf('up', { top: (gain + bottom) * 100n, bottom }), bottom: 100n }
}

/** The decimal price with an odds boost, two decimals. */
export const boostedPrice = (price: number, percent: number): number => toDecimal(boosted(exactPrice(price), percent))

/** An American price as an exact decimal one: -110 is 21/11. 0 means no price. */
export function fromAmerican(american: number): Fraction {
  const { top, bottom } = fraction(Math.abs(american))
  if (!top) return none
  return american > 0 ? { top: top + 100n * bottom, bottom: 100n * bottom } : { top: top + 100n * bottom, bottom: top }
}

/** The total payout including the stake, rounded half down to cents. The place part of each way is never boosted. */
export function returns(bet: StakedBet): number {
  const { legs, lines, price, boostPercent = 0, eachWay = false } = bet
  const bonus = BigInt(toCents(bet.bonusStake))
  const stake = BigInt(toCents(bet.stake)) + bonus
  const exact = typeof price === 'number' ? exactPrice(price) : (price ?? sumOfLines(legs.map(winFactor), lines))
  const win = boostPercent && exact.top ? boosted(exact, boostPercent) : exact
  const place = eachWay ? sumOfLines(legs.map(placeFactor), lines) : none

  const won = stake * win.top - bonus * win.bottom
  const bottom = win.bottom * place.bottom
  const top = (won > 0n ? won : 0n) * place.bottom + stake * place.top * win.bottom
  return Number(roundHalf('down', { top, bottom })) / 100
}

/** The total cost, including a free bet's stake. */
export const totalStake = ({
  stake,
  bonusStake,
  eachWay,
  numberOfBets = 1,
}: Pick<StakedBet, 'stake' | 'bonusStake' | 'eachWay'> & { numberOfBets?: number }): number =>
  ((toCents(stake) + toCents(bonusStake)) * numberOfBets * (eachWay ? 2 : 1)) / 100
