import type { SelectionNode } from '@/core/sports/SelectionNode'

/** "-3.5", "44.5": the line that a selection's name omits. */
export const lineBesideName = ({ market, lineValue, type }: SelectionNode): string =>
  type === 'Over' || type === 'Under' ? (market?.lineValue ?? '') : lineValue

/** "Gulls -3.5", "Over 44.5": price buttons show the line separately, here it is part of the name. */
export function legName(selection: SelectionNode): string {
  const { name } = selection
  const line = lineBesideName(selection)
  return line && !name.includes(line) ? `${name} ${line}` : name
}
