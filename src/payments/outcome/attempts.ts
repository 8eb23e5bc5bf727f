import { parseJson } from '@/core/wire/parseJson'
import { entriesOf, listOf, optional, read, recordOf, type Read } from '@/core/wire/readers'
import { devWarn } from '@/platform/devWarn'
import { storage } from '@/platform/storage'

/** What the server holds of a payment. "none": it has no such payment. "unknown": it may have. */
export type PaymentState = 'completed' | 'pending' | 'none' | 'unknown'

export interface Finding {
  state: PaymentState
  /** The server's amount, where it has the payment. */
  amount: number
  ref?: string
  gateway?: string
}

/** A payment in the server's list. */
export interface Entry {
  state: PaymentState
  ref: string
  /** Of the request that made it, if the server's list names it. */
  requestId?: string | undefined
  method: string
  gateway?: string
  /** Not every list names it. */
  amount?: number | undefined
}

const details = {
  /** 0 when the customer names the amount at the gateway. */
  amount: read.money,
  /** For payments that the server lists by gateway. */
  gateway: optional(read.text),
  /** The methods of other gateways. Its own can't be demanded: a checkout may let the customer switch to another. */
  foreignMethods: optional(listOf(read.text)),
  /** The method, for the marketing events. Without it none are sent. */
  channel: optional.text,
}
const readDetails = recordOf(details)

export type PaymentDetails = Read<typeof readDetails>

/** What is stored of a payment until the customer has been told how it ended. */
const readAttempt = recordOf({
  ...details,
  /** The `requestId` of its request. */
  id: read.code,
  startedAt: read.number,
  /** The references of the account's payments before this one. Absent when they could not be read. */
  known: optional(listOf(read.text)),
  ref: optional.text,
  /** The last state that the customer has seen. */
  told: optional.text,
  /** Since when the server has no longer listed it. */
  missingSince: optional.number,
})

export type Attempt = Read<typeof readAttempt>

/** Without a reference, an attempt knows its payment by the amount, and not every server names that. */
export const couldTake = (attempt: Attempt, other: Attempt) => attempt.id !== other.id && !attempt.ref

/** Updates or removes the attempt, and keeps the others from taking its payment. */
export const withAttempt = (all: Attempt[], attempt: Attempt, isKept: boolean): Attempt[] =>
  all.flatMap((each) => {
    if (each.id === attempt.id) return isKept ? attempt : []
    return attempt.ref && each.known ? { ...each, known: [...new Set([...each.known, attempt.ref])] } : each
  })

/** The attempt's payment among the listed ones. Few servers name the request, and some name no amount. */
export function ownEntry(
  { id, ref, known, amount, foreignMethods }: Attempt,
  entries: readonly Entry[],
): Entry | undefined {
  const fits = (entry: Entry) =>
    known !== undefined &&
    !known.includes(entry.ref) &&
    !entry.requestId &&
    !foreignMethods?.includes(entry.method) &&
    (!amount || !entry.amount || entry.amount === amount)
  if (ref) return entries.find((entry) => entry.ref === ref)
  return entries.find(({ requestId }) => requestId === id) ?? entries.find(fits)
}

export const storedAttempts = async (key: string): Promise<Attempt[]> =>
  entriesOf(parseJson((await storage.getItem(key).catch(() => null)) ?? ''), readAttempt)

export async function storeAttempts(key: string, all: readonly Attempt[]): Promise<void> {
  const written = all.length ? storage.setItem(key, JSON.stringify(all)) : storage.removeItem(key)
  await written.catch((error: unknown) => devWarn('An open payment was not stored', error))
}
