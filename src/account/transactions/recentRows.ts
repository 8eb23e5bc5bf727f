import type { TransactionRow } from '@/net/replies/account'

/** Below this, loading everything again costs less than a frame. */
const longHistory = 500
/** Covers rows that the server books late, under an earlier time. */
const overlap = 24 * 60 * 60_000

const timeOf = (row: TransactionRow): number => row.transactionTime ?? row.date ?? Number.NaN

/**
 * The time from which a long history can still change: a booked row stays as it is, except a pending one.
 * Nothing when the whole period should be loaded.
 */
export function changesSince(rows: readonly TransactionRow[]): number | undefined {
  if (rows.length < longHistory) return undefined
  const newest = rows.reduce((time, row) => Math.max(time, timeOf(row)), 0)
  const pending = rows.filter(({ type, processed }) => type.endsWith('_PENDING') && !processed)
  return pending.reduce((time, row) => Math.min(time, timeOf(row)), newest - overlap) || undefined
}

/** Replaces the rows from `since` on, and keeps the server's order, whichever it is. */
export function withRecent(rows: readonly TransactionRow[], recent: readonly TransactionRow[], since: number) {
  const ids = new Set(recent.flatMap(({ id }) => id ?? []))
  const older = rows.filter((row) => timeOf(row) < since && !ids.has(row.id ?? ''))
  return timeOf(rows[0]!) < timeOf(rows.at(-1)!) ? [...older, ...recent] : [...recent, ...older]
}
