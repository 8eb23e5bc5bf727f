import { httpScheme } from '@/platform/url'
import { NoAnswerError } from './errors'
import { options } from './options'
import { session } from './session'
import type { EventNode } from './sports/EventNode'
import { takeReply } from './sports/records'
import { send, type HttpRequest } from './transport'
import { path, serializePresent, type Value } from './url'

/** Each restarts one read that is still pending. */
const pendingReads = new Set<() => void>()

/** Sends every pending read again, for a customer who presses "Try again" under a slow load. */
export function retryNow(): void {
  for (const restart of pendingReads) restart()
}

interface RequestParts {
  query?: Record<string, Value>
  body?: unknown
}

/** The raw reply, with its events replaced by the cached nodes. */
export type Reply = Record<string, unknown> & { events: EventNode[] }

/** Sends a request to the core's host, with the session. Settles like `send`. */
export function exchange(url: string, { headers, ...rest }: HttpRequest, controller?: AbortController) {
  const own: HttpRequest['headers'] = session.token ? { sessionToken: session.token } : {}
  return send(
    `${httpScheme(options.domain)}://${options.domain}${url}`,
    { ...rest, headers: { accept: 'application/json', ...headers, ...own } },
    controller,
  )
}

async function read(url: string, httpRequest: HttpRequest): Promise<unknown> {
  const controller = new AbortController()
  let isRestarted = false
  const restart = () => {
    isRestarted = true
    controller.abort()
  }
  pendingReads.add(restart)
  try {
    // Sports data is public and large, and the server confirms a copy that is still good.
    return await exchange(url, { ...httpRequest, isStored: true }, controller)
  } catch (error) {
    if (!isRestarted) throw error
  } finally {
    pendingReads.delete(restart)
  }
  return read(url, httpRequest)
}

/** Sends a request to the core's own services. `segments` and `query` are encoded here. */
export async function request(
  method: 'GET' | 'POST' | 'PUT' | 'DELETE',
  segments: readonly (string | number)[],
  { query = {}, body }: RequestParts = {},
): Promise<Reply> {
  const search = serializePresent(query)
  const url = `/core${segments.map((segment) => path`/${segment}`).join('')}${search && '?'}${search}`
  // An event query is sent with a body, but changes nothing.
  const isRead = method === 'GET' || segments[0] === 'events'
  const reply = await session.request(() =>
    (isRead ? read : exchange)(url, {
      method,
      ...(body === undefined ? {} : { headers: { 'content-type': 'application/json' }, body: JSON.stringify(body) }),
    }),
  )
  if (typeof reply !== 'object' || reply === null) throw new NoAnswerError('The reply is not a record')

  // Events first, so that whatever else the reply refers to by id is found in the cache.
  return { ...reply, events: takeReply((reply as { events?: unknown }).events) }
}
