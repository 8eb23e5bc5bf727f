import type { MarketNode } from '@/core'
import { groupsBy } from '@/core/groupsBy'

export interface Player {
  key: string
  playerName: string
  markets: readonly MarketNode[]
}

const football = ['PROP1STTD', 'PROPLSTTD', 'PROPATD'].map((kind) => `AMERICAN_FOOTBALL:FT:${kind}`)
const hockey = ['PROPFG', 'PROPLG', 'PROPG'].map((kind) => `ICE_HOCKEY:FT:${kind}`)

/** Market types of the columns: first, last, anytime. */
export const scorerTypes = (isHockey: boolean): readonly string[] => (isHockey ? hockey : football)

const marketOf = ({ markets }: Player, type: string) => markets.find((market) => market.type === type)

const yesPrice = ({ selections }: MarketNode) => {
  const yes = selections.find(({ type }) => type === 'Yes')
  return yes && (yes.decimalOdds ?? Infinity)
}

/** Sorts present before missing; 0 when both or neither are present. */
const present = (a: unknown, b: unknown) => Number(b !== undefined) - Number(a !== undefined)

/** Negative when P is likelier to score than Q: by the first scorer market, then last, then anytime. */
function compare(p: Player, q: Player): number {
  for (const type of [...football, ...hockey]) {
    const [a, b] = [marketOf(p, type), marketOf(q, type)]
    if (!a || !b) {
      if (a || b) return present(a, b)
      continue
    }
    const [priceA, priceB] = [yesPrice(a), yesPrice(b)]
    const difference = (b.line ?? 0) - (a.line ?? 0) || present(priceA, priceB)
    if (difference) return difference
    if (priceA !== priceB) return Number(priceA) - Number(priceB)
  }
  return p.playerName < q.playerName ? -1 : Number(p.playerName > q.playerName)
}

/** One record per player, likeliest scorer first. */
export function rankScorers(markets: readonly MarketNode[]): Player[] {
  return groupsBy(markets, ({ subtype }) => subtype.split('#')[0] ?? '')
    .map(([key, own]): Player => ({ key, playerName: own[0]?.playerName ?? '', markets: own }))
    .toSorted(compare)
}
