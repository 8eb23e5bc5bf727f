import { request } from '@/core/http'
import type { EventsQuery } from '@/core/wire/wire'
import type { EventNode } from './EventNode'
import { sportCode } from './sportCode'

/**
 * Events that fit the query, in its order. Rejects when the request fails. The second argument is taken for callers
 * that pass one and changes nothing.
 */
export async function getEvents(query: EventsQuery, _flag?: boolean): Promise<EventNode[]> {
  const { options, sort = options?.sort, sports, ...rest } = query
  const codes = sports?.map(sportCode)
  const reply = await request('POST', ['events'], { body: { ...rest, sort, sports: codes } satisfies EventsQuery })
  return reply.events
}
