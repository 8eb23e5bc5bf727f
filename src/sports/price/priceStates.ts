import type { SelectionNode } from '@/core'

/** The states of every price button as bit flags; a button's sum is the key of its styles. */
export const flag = {
  selected: 1 << 0,
  suspended: 1 << 1,
  up: 1 << 2,
  down: 1 << 3,
  line: 1 << 4,
  label: 1 << 5,
  teamName: 1 << 6,
  highlighted: 1 << 7,
  vertical: 1 << 8,
  big: 1 << 9,
  long: 1 << 10,
  longer: 1 << 11,
  showLine: 1 << 12,
  noPrice: 1 << 13,
  newRow: 1 << 14,
  acca: 1 << 15,
  separator: 1 << 16,
  manyColumns: 1 << 17,
  lineBeside: 1 << 18,
  longLabel: 1 << 19,
} as const

export const moved = flag.up | flag.down

/** The flags that a price move, a press or a suspension changes. */
export function liveStates(selection: SelectionNode): number {
  let states = selection.selected ? flag.selected : 0
  if (selection.isSuspended) states |= flag.suspended
  if (selection.priceChanged) states |= selection.priceChangedUp ? flag.up : flag.down
  return states
}
