import type { SelectionNode } from '@/core'

/** A teaser moves every line in the customer's favour: totals show unsigned, spreads with their sign. */
export function teasedLine({ type, lineValue, market }: SelectionNode, points: number): { from: string; to: string } {
  const base = Number(lineValue) || (market?.line ?? 0)
  const moved = type.toLowerCase() === 'over' ? base - points : base + points
  const show = (line: number) => (market?.isOu ? `${Math.abs(line)}` : line > 0 ? `+${line}` : `${line}`)
  return { from: show(base), to: show(moved) }
}
