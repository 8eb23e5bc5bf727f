import type { MarketNode, SelectionNode } from '@/core'

/** Prices in named rows and titled columns. A cell is undefined where nothing is offered. */
export interface MarketTable {
  titles: string[]
  rows: { name: string; cells: (SelectionNode | undefined)[] }[]
}

/** One row for each line. A price appears under the title of its type, whatever its place in the market. */
export function overUnderTable(markets: readonly MarketNode[]): MarketTable {
  const titles = [...new Set(markets.flatMap(({ selections }) => selections.map(({ type }) => type)))]
  const rows = markets.map(({ lineValue, selections }) => ({
    name: lineValue,
    cells: titles.map((title) => selections.find(({ type }) => type === title)),
  }))
  return { titles, rows }
}

/** One row for each player on offer, and one column for each market, titled with its first word. */
export function goalScorerTable(markets: readonly MarketNode[]): MarketTable {
  const players = new Set(markets.flatMap(({ allSelections }) => allSelections.map(({ name }) => name)))
  const rows = [...players].map((player) => ({
    name: player,
    cells: markets.map(({ allSelections }) => allSelections.find(({ name }) => name === player)),
  }))
  return {
    titles: markets.map(({ name }) => name.split(' ')[0] ?? ''),
    rows: rows.filter(({ cells }) => cells.some((selection) => selection?.displayed)),
  }
}

/** The scores at which side A wins, the draws, and those of side B. The display order's hundreds tell them apart. */
export function correctScoreColumns({ selections }: MarketNode): SelectionNode[][] {
  const columnOf = ({ displayOrder }: SelectionNode) => (displayOrder < 200 ? 0 : displayOrder < 300 ? 1 : 2)
  return [0, 1, 2].map((column) => selections.filter((selection) => columnOf(selection) === column))
}
