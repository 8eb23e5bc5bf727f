import type { MarketNode, SelectionNode } from '@/core'

type Key = string | number

const compare = (a: Key, b: Key) => (a < b ? -1 : Number(a > b))

/** The order is a number or a string that starts with one. A market without it sorts last. */
const orderOf = ({ displayOrder }: MarketNode) => {
  const order = Number.parseInt(String(displayOrder), 10)
  return Number.isNaN(order) ? Infinity : order
}

function byLine(a: MarketNode, b: MarketNode): number {
  const [one, other] = [a.line || a.subtype, b.line || b.subtype]
  return typeof one === typeof other ? compare(one, other) : 0
}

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
