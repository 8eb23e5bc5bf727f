import type { SelectionNode } from '@/core'

/** A button's states as bit flags; their sum is the key of its styles. */
export const is = {
  selected: 1,
  suspended: 2,
  up: 4,
  down: 8,
  line: 16,
  label: 32,
  teamName: 64,
  highlighted: 128,
  vertical: 256,
  big: 512,
  long: 1024,
  longer: 2048,
  showLine: 4096,
} as const

export const moved = is.up | is.down

/** The flags that a price move, a press or a suspension changes. */
export function liveStates(selection: SelectionNode): number {
  let states = selection.selected ? is.selected : 0
  if (selection.isSuspended) states |= is.suspended
  if (selection.priceChanged) states |= selection.priceChangedUp ? is.up : is.down
  return states
}
