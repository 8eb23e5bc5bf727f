import type { MarketNode, SelectionNode } from '@/core'

type Key = string | number

const compare = (a: Key, b: Key) => (a < b ? -1 : Number(a > b))

/** Operators write the order as a number or as a text that begins with one. Without any a market comes last. */
const orderOf = ({ displayOrder }: MarketNode) => {
  const order = Number.parseInt(String(displayOrder), 10)
  return Number.isNaN(order) ? Infinity : order
}

function byLine(a: MarketNode, b: MarketNode): number {
  const [one, other] = [a.line || a.subtype, b.line || b.subtype]
  return typeof one === typeof other ? compare(one, other) : 0
}

/** The markets of an outright that have something to bet on, in their order. */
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

/**
 * The contenders, favourites first. Only whole numbers of the price count, so that rows seldom change places while
 * prices move.
 */
export function contenders(selections: readonly SelectionNode[]): SelectionNode[] {
  const price = ({ decimalOdds }: SelectionNode) => (decimalOdds === undefined ? Infinity : Math.floor(decimalOdds))
  return selections.filter(({ displayed }) => displayed).toSorted((a, b) => compare(price(a), price(b)))
}
