import { httpScheme } from '../platform/address'
import { config } from './config'
import { options } from './options'
import type { EventNode } from './sports/EventNode'
import { takeReply } from './sports/records'

const patience = 20_000

interface RequestParts {
  query?: Record<string, string | number | undefined>
  body?: unknown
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
  { headers, ...init }: { method: string; headers?: Record<string, string>; body?: string },
): Promise<{ status: number; isRefused: boolean; reply: unknown }> {
  const giveUp = new AbortController()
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
  const { status, isRefused, reply } = await exchange(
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
