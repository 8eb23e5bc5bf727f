import { httpScheme } from '@/platform/url'
import { config } from './config'
import { options } from './options'
import type { EventNode } from './sports/EventNode'
import { takeReply } from './sports/records'

const patience = 20_000

/** Each sends a read anew that waits for its answer. */
const waiting = new Set<() => void>()

/** For a customer who has waited long enough: everything that is still to come is asked for once more. */
export function askAgain(): void {
  for (const again of waiting) again()
}

interface RequestParts {
  query?: Record<string, string | number | undefined>
  body?: unknown
}

interface Sent {
  method: string
  headers?: Record<string, string>
  body?: string
}

/** The reply as it came, but its events are those of the cache. */
export type Reply = Record<string, unknown> & { events: EventNode[] }

/** A refusal has a status; a request that got no answer has none. */
export class RequestError extends Error {
  constructor(
    readonly status?: number,
    readonly body?: unknown,
  ) {
    super(status === undefined ? 'no answer' : `refused with status ${status}`)
  }
}

/**
 * Sends a request and reads its JSON, whatever the status. Rejects when no answer came, or one that is no JSON: then
 * nobody knows what became of the request.
 */
export async function exchange(
  path: string,
  { headers, ...init }: Sent,
  giveUp = new AbortController(),
): Promise<{ status: number; isRefused: boolean; reply: unknown }> {
  const timer = setTimeout(() => giveUp.abort(), patience)
  let status: number | undefined
  try {
    const response = await fetch(`${httpScheme(options.domain)}://${options.domain}${path}`, {
      ...init,
      headers: {
        accept: 'application/json',
        ...headers,
        ...(config.session ? { sessionToken: config.session } : {}),
      },
      signal: giveUp.signal,
    })
    status = response.ok ? undefined : response.status
    return { status: response.status, isRefused: !response.ok, reply: await response.json() }
  } catch {
    throw new RequestError(status)
  } finally {
    clearTimeout(timer)
  }
}

async function read(path: string, sent: Sent): ReturnType<typeof exchange> {
  const giveUp = new AbortController()
  let isAskedAgain = false
  const again = () => {
    isAskedAgain = true
    giveUp.abort()
  }
  waiting.add(again)
  try {
    return await exchange(path, sent, giveUp)
  } catch (error) {
    if (!isAskedAgain) throw error
  } finally {
    waiting.delete(again)
  }
  return read(path, sent)
}

/** Names and values as they stand in an address or in the body of a form. */
export const encodePairs = (values: Record<string, string | number | undefined>): string =>
  Object.entries(values)
    .flatMap(([name, value]) => (value === undefined ? [] : `${encodeURIComponent(name)}=${encodeURIComponent(value)}`))
    .join('&')

/** Sends a request of the core. `path` is a list of segments, encoded here like everything that enters an address. */
export async function request(
  method: 'GET' | 'POST' | 'PUT' | 'DELETE',
  path: readonly (string | number)[],
  { query = {}, body }: RequestParts = {},
): Promise<Reply> {
  const values = encodePairs(query)
  // A list of events is asked for with a body, but changes nothing.
  const send = method === 'GET' || path[0] === 'events' ? read : exchange
  const { status, isRefused, reply } = await send(
    `/core/${path.map(encodeURIComponent).join('/')}${values && '?'}${values}`,
    {
      method,
      ...(body === undefined ? {} : { headers: { 'content-type': 'application/json' }, body: JSON.stringify(body) }),
    },
  )
  if (isRefused || typeof reply !== 'object' || reply === null)
    throw new RequestError(isRefused ? status : undefined, reply)

  // The events first: whatever else the reply names by id is then found in the cache.
  return { ...reply, events: takeReply((reply as { events?: unknown }).events) }
}
