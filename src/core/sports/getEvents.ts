import { request } from '@/core/http'
import type { EventsQuery } from '@/core/wire/wire'
import type { EventNode } from './EventNode'
import { sportCode } from './sportCode'

/** The events matching the query, in its order. Rejects when the request fails. The second argument is ignored. */
export async function getEvents(query: EventsQuery, _flag?: boolean): Promise<EventNode[]> {
  const { options, sort = options?.sort, sports, ...rest } = query
  const codes = sports?.map(sportCode)
  const reply = await request('POST', ['events'], { body: { ...rest, sort, sports: codes } satisfies EventsQuery })
  return reply.events
}
