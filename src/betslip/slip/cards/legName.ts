import type { SelectionNode } from '@/core'

/** "Gulls -3.5", "Over 44.5": price buttons show the line separately, here it is part of the name. */
export function legName({ name, type, lineValue, market }: SelectionNode): string {
  const line = type === 'Over' || type === 'Under' ? (market?.lineValue ?? '') : lineValue
  return line && !name.includes(line) ? `${name} ${line}` : name
}
