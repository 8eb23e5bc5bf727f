import { moneyLine } from '@/core/bets/moneyLine'
import { config, toPriceFormat } from '@/core/config'
import { feature } from '@/core/options'

const denominators = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 15, 20, 25, 40, 50, 100]
const noPrice = '-'
/** The epsilon covers float error at a difference of exactly 0.005. */
const closeEnough = 0.005 + 1e-9

/** Below these odds, prices that differ much differ by less than that. */
const shortOdds = 0.25

/** The first fraction within 2 % of the odds: -3500 is "1/35", -5000 is "1/50". */
function getShortFraction(odds: number): string {
  for (let numerator = 1; ; numerator++) {
    const denominator = Math.round(numerator / odds)
    if (Math.abs(numerator / denominator - odds) <= odds * 0.02) return `${numerator}/${denominator}`
  }
}

/** The first fraction close enough to the price: "1.9" is "9/10". */
function getFractional(text: string | number): string {
  const odds = Number(text) - 1
  if (!(odds > 0) || !Number.isFinite(odds)) return noPrice
  if (odds < shortOdds) return getShortFraction(odds)
  for (const denominator of denominators) {
    const numerator = Math.round(odds * denominator)
    if (Math.abs(numerator / denominator - odds) <= closeEnough) return `${numerator}/${denominator}`
  }
  return '1/100'
}

/** Formats a decimal price, in the customer's format unless another is given. */
function convertDecimalTo(decimal: number | string | undefined, format: string = config.priceFormat): string {
  const price = Number(decimal)
  if (!(price > 1) || !Number.isFinite(price)) return noPrice
  const wanted = toPriceFormat(format)
  if (wanted === 'MONEYLINE') return moneyLine(price, feature('odds.americanRoundDown') === true)
  return wanted === 'FRACTIONAL' ? getFractional(price) : price.toFixed(2)
}

export const oddsConverter = { convertDecimalTo, getFractional }
