import { read } from '@/core/wire/readers'

/** A smaller number is no time in milliseconds. */
const earliest = Date.UTC(2002, 0, 1)
const latest = Date.UTC(9999, 0, 1)

/** In epoch milliseconds; 0 for none that can be read. One that no `Date` can hold counts as the latest that can be shown. */
export function readTimeoutEnd(value: string | number | undefined): number {
  const end = Number(value) || read.time(value) || 0
  return end < earliest ? 0 : Math.min(end, latest)
}
