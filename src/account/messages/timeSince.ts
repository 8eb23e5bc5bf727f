import { serverNow } from '@/core/serverTime'

const minute = 60_000
const hour = 60 * minute
const day = 24 * hour

/** "5 mins ago", "3 hours ago" or "2 days ago". */
export function timeSince(timeStamp: number | string, now = serverNow()): string {
  // The server's clock is known to about a second.
  const elapsed = Math.max(now - Number(timeStamp), 0)
  if (elapsed < hour) return `${Math.round(elapsed / minute)} mins ago`
  if (elapsed < day) return `${Math.round(elapsed / hour)} hours ago`
  return `${Math.round(elapsed / day)} days ago`
}
