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

/** Sends a request of the core. `path` is a list of segments, encoded here like everything that enters an address. */
export async function request(
  method: 'GET' | 'POST' | 'PUT' | 'DELETE',
  path: readonly (string | number)[],
  { query = {}, body }: RequestParts = {},
): Promise<Reply> {
  const values = Object.entries(query).flatMap(([name, value]) =>
    value === undefined ? [] : `${encodeURIComponent(name)}=${encodeURIComponent(value)}`,
  )
  const segments = path.map(encodeURIComponent).join('/')
  const address = `${httpScheme(options.domain)}://${options.domain}/core/${segments}${values.length ? '?' : ''}${values.join('&')}`

  const giveUp = new AbortController()
  const timer = setTimeout(() => giveUp.abort(), patience)
  let status: number | undefined
  let reply: unknown
  try {
    const response = await fetch(address, {
      method,
      headers: {
        accept: 'application/json',
        ...(body === undefined ? {} : { 'content-type': 'application/json' }),
        ...(config.session ? { sessionToken: config.session } : {}),
      },
      ...(body === undefined ? {} : { body: JSON.stringify(body) }),
      signal: giveUp.signal,
    })
    status = response.ok ? undefined : response.status
    reply = await response.json()
  } catch {
    throw new RequestError(status)
  } finally {
    clearTimeout(timer)
  }
  if (status !== undefined || typeof reply !== 'object' || reply === null) throw new RequestError(status, reply)

  // The events first: whatever else the reply names by id is then found in the cache.
  return { ...reply, events: takeReply((reply as { events?: unknown }).events) }
}
