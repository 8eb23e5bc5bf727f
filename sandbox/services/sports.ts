/*
 * Answers the sandbox's requests for sports data, none of which needs a session. Searches go
 * through `findEvents`, and lookups by id read the world's events and selections directly. Events
 * found by a search become wire records through `recordOf`, with a predicate that says which
 * markets to include.
 */
import { anything, record, text, texts } from '@sandbox/http/parameters'
import { refuseWith } from '@sandbox/http/Refusal'
import { service, type Service } from '@sandbox/http/service'
import { sameGameTerms } from '@sandbox/world/sports/sameGameTerms'
import { findEvents, requestedMarkets, readEventsQuery } from './eventsQuery'

const shownResults = 50

export const sportsServices: readonly Service[] = [
  service({ name: 'tree', at: 'GET core/tree', session: 'none', answer: ({ world }) => world.sports.tree() }),
  service({
    name: 'events',
    at: 'POST core/events',
    session: 'none',
    reads: {
      filters: anything,
      sort: anything,
      options: record,
      sports: anything,
      slice: record,
      search: record,
      markets: anything,
    },
    answer({ world: { sports }, params }) {
      // The same query drives both steps: it chooses the events here and, through
      // `requestedMarkets`, the markets shown in each.
      const query = readEventsQuery(params)
      const wanted = requestedMarkets(sports, query)
      return { events: findEvents(sports, query).map((event) => sports.recordOf(event, wanted)) }
    },
  }),
  service({
    name: 'sameGameTerms',
    at: 'GET core/sgp/:eventId',
    session: 'none',
    reads: { eventId: text },
    answer({ world, params }) {
      // Text that is not a number turns into NaN, which finds no event and so ends in the refusal.
      const event = world.sports.events.get(Number(params.eventId))
      return event ? sameGameTerms(event) : refuseWith(404, 'NOT_FOUND', 'There is no such event')
    },
  }),
  service({
    name: 'searchEvents',
    at: 'GET api/searchEvents',
    session: 'none',
    reads: { sport: text, searchText: text },
    answer({ world: { sports }, params: { sport, searchText } }) {
      // An empty or missing `sport` leaves the filter out altogether, so the search is not
      // narrowed to a sport.
      const found = findEvents(sports, {
        search: { fields: ['name', 'compName', 'categoryName'], text: searchText },
        slice: { from: 0, to: shownResults },
        ...(sport && { sports: [sport] }),
      })
      return { Events: found.map((event) => sports.recordOf(event, ({ isKey }) => isKey)) }
    },
  }),
  service({
    name: 'getSelectionEvents',
    at: 'GET api/getSelectionEvents',
    session: 'none',
    reads: { selectionIds: texts },
    answer({ world, params }) {
      // An unknown selection gives undefined, which is dropped after the duplicates. Three ids,
      // two on event 7 and one unknown, give a single entry with id 7.
      const events = params.selectionIds.map((id) => world.sports.selections.get(Number(id))?.market.event.record.id)
      return { Events: { event: [...new Set(events)].filter((id) => id !== undefined).map((id) => ({ id })) } }
    },
  }),
]
