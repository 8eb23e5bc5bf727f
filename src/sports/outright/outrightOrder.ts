import type { MarketNode, SelectionNode } from '@/core'

type Key = string | number

const compare = (a: Key, b: Key) => (a < b ? -1 : Number(a > b))

/** The order is a number or a string that starts with one. A market without it sorts last. */
const orderOf = ({ displayOrder }: MarketNode) => {
  const order = Number.parseInt(String(displayOrder), 10)
  return Number.isNaN(order) ? Infinity : order
}

/** Without a line, or at 0, a market stands where 0 does, by its subtype. One that has neither comes last. */
const lineOf = ({ line, subtype }: MarketNode) => line || (subtype ? 0 : Infinity)

const byLine = (a: MarketNode, b: MarketNode) =>
  compare(lineOf(a), lineOf(b)) || (a.line ? 0 : compare(a.subtype, b.subtype))

/** An outright's markets that have something to bet on, sorted. */
export function shownMarkets(markets: readonly MarketNode[]): MarketNode[] {
  return markets
    .filter((market) => market.isDisplayed && market.selections.some(({ displayed }) => displayed))
    .toSorted(
      (a, b) =>
        compare(orderOf(a), orderOf(b)) ||
        compare(a.type, b.type) ||
        Number(b.isMostBalanced) - Number(a.isMostBalanced) ||
        byLine(a, b),
    )
}

/** The contenders, favourites first. Only the price's integer part counts, so that rows seldom reorder. */
export function contenders(selections: readonly SelectionNode[]): SelectionNode[] {
  const price = ({ decimalOdds }: SelectionNode) => (decimalOdds === undefined ? Infinity : Math.floor(decimalOdds))
  return selections.filter(({ displayed }) => displayed).toSorted((a, b) => compare(price(a), price(b)))
}
