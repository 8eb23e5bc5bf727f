import type { SelectionNode } from '@/core'

/** "Gulls -3.5", "Over 44.5": on price buttons the line stands beside the name, here it belongs to it. */
export function legName({ name, type, lineValue, market }: SelectionNode): string {
  const line = type === 'Over' || type === 'Under' ? (market?.lineValue ?? '') : lineValue
  return line && !name.includes(line) ? `${name} ${line}` : name
}
