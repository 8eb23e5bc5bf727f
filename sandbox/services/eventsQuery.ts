/*
 * Turns an untyped request body into a checked query and answers it from the book in memory.
 * readEventsQuery refuses malformed input, findEvents then builds one predicate for each filter,
 * sport list and search, keeps the events that pass them all, sorts them and cuts out the slice.
 * requestedMarkets reads the same query on its own, to tell which markets go with the events. The
 * order of events comes either from a comparator or from the ids the client listed.
 */
import { refuseWith } from '@sandbox/http/Refusal'
import { pathOf, type Market, type SportEvent } from '@sandbox/world/sports/model'
import type { SportsBook } from '@sandbox/world/sports/SportsBook'
import { is } from '@/core/wire/checks'
import { eventFilterFields, type EventFilter, type EventsQuery, type Id } from '@/core/wire/wire'

/**
 * The end of the slice when the query names none. mostEvents limits a slice that the client does
 * name.
 */
const standardCount = 200
const mostEvents = 500

type Test = (event: SportEvent) => boolean

/**
 * Typed as never, so that `return bad(...)` fits any return type and narrows the value for the
 * lines after it.
 */
const bad = (what: string): never => refuseWith(400, 'BAD_QUERY', what)

/** Validates the body field by field. */
export function readEventsQuery(body: Record<string, unknown>): EventsQuery {
  const query: EventsQuery = {}
  const { filters = [], sort, options, sports, slice, search, markets } = body
  if (!Array.isArray(filters)) return bad('filters')
  query.filters = filters.map((filter: unknown): EventFilter => {
    if (!is.record(filter)) return bad('filters')
    // Taking the name from the list gives it the narrow type without a cast, and refuses names
    // that aren't listed.
    const field = eventFilterFields.find((name) => name === filter.field)
    if (!field) return bad(`field ${String(filter.field)}`)
    if (filter.values !== undefined && !Array.isArray(filter.values)) return bad('values')
    return { field, value: filter.value, ...(filter.values !== undefined && { values: filter.values }) }
  })
  // A sort at the top level wins over the one in options.
  const order = sort ?? (is.record(options) ? options.sort : undefined)
  if (order === 'eventTime' || order === 'compWeighting') query.sort = order
  else if (order !== undefined) return bad('sort')
  if (Array.isArray(sports)) query.sports = sports.map(String)
  else if (sports !== undefined) return bad('sports')
  if (is.record(slice)) {
    const [from, to] = [Number(slice.from), Number(slice.to)]
    // Written as negations because a missing or unreadable bound is NaN, which fails every
    // comparison and so is refused. Equal bounds pass and give an empty slice.
    if (!(from >= 0) || !(to >= from)) return bad('slice')
    query.slice = { from, to }
  }
  if (is.record(search)) {
    const { fields, text } = search
    if (!Array.isArray(fields) || typeof text !== 'string') return bad('search')
    const known = ['name', 'compName', 'categoryName'] as const
    query.search = {
      text,
      fields: fields.map((name: unknown) => known.find((field) => field === name) ?? bad('search')),
    }
  }
  if (markets === 'none' || markets === 'key') query.markets = markets
  else if (markets !== undefined) return bad('markets')
  return query
}

/** The value that each filter field is compared with, as a string. */
const fieldsOf: Record<string, (event: SportEvent) => string> = {
  id: ({ record }) => String(record.id),
  compId: ({ competition }) => String(competition.record.id),
  categoryId: ({ competition }) => String(competition.categoryId),
  sport: ({ competition }) => competition.rules.code,
  isInplay: ({ record }) => String(record.state === 'INPLAY'),
  // Records may lack this member and the next, so each has a default: not outright, but displayed.
  outright: ({ record }) => String(record.outright ?? false),
  displayed: ({ record }) => String(record.displayed ?? true),
}

function testFor(book: SportsBook, { field, value, values }: EventFilter): Test {
  // An empty values list isn't replaced by value, and so matches no event.
  const wanted = (values ?? [value]).map(String)
  if (field === 'eventTime') {
    // The start is included and the end isn't: 1000 and 2000 accept an event at 1000 but not one
    // at 2000. A missing bound is NaN and matches nothing.
    const [from = NaN, to = NaN] = wanted.map(Number)
    return ({ record }) => record.eventTime >= from && record.eventTime < to
  }
  if (field === 'path')
    return (event) => {
      // The closing colon on both sides makes only whole segments match: 1:2 begins 1:2:3 but not
      // 1:23.
      const path = `${pathOf(event)}:`
      return wanted.some((beginning) => path.startsWith(`${beginning}:`))
    }
  if (field === 'selectionId') {
    // Events are compared by identity. An unknown selection adds undefined, which equals no event.
    const events = new Set(wanted.map((id) => book.selections.get(Number(id))?.market.event))
    return (event) => events.has(event)
  }
  const all = new Set(field === 'sport' ? wanted.map(sportCode) : wanted)
  return (event) => all.has(fieldsOf[field]?.(event) ?? '')
}

/**
 * Maps both spellings to one code, so "football" and "Soccer" each become SOCCER, the form that
 * rules.code is compared with.
 */
const sportCode = (code: string) => (code.toUpperCase() === 'FOOTBALL' ? 'SOCCER' : code.toUpperCase())

/**
 * NFD splits an accented letter into letter and mark, and the marks are then dropped: "Málaga"
 * becomes "malaga".
 */
const plain = (text: string) => text.normalize('NFD').replace(/\p{M}/gu, '').toLowerCase()

function searchTest({ fields, text }: NonNullable<EventsQuery['search']>): Test {
  // Blank text leaves no words, and then every event passes.
  const words = plain(text).split(/\s+/).filter(Boolean)
  return ({ record, competition }) => {
    const texts = { name: record.name, compName: competition.record.name, categoryName: competition.categoryName }
    const searched = fields.map((field) => plain(texts[field]))
    // Each word must occur somewhere, but different words may be found in different fields.
    return words.every((word) => searched.some((each) => each.includes(word)))
  }
}

export function findEvents(book: SportsBook, query: EventsQuery): SportEvent[] {
  const filters = query.filters ?? []
  const names = new Set(filters.map(({ field }) => field))
  const tests = filters.map((filter) => testFor(book, filter))
  // Naming an event, a selection or the displayed flag lifts the usual limit to open events.
  // isOpen is called here without the book as its `this`.
  if (!names.has('id') && !names.has('selectionId') && !names.has('displayed')) tests.push(book.isOpen)
  if (query.sports) {
    const codes = new Set(query.sports.map(sportCode))
    tests.push(({ competition }) => codes.has(competition.rules.code))
  }
  if (query.search) tests.push(searchTest(query.search))

  const ids = filters.find(({ field }) => field === 'id')
  // Without a sort, the client's own order of ids is kept: 7, 3, 7 gives event 7 and then 3.
  // Unknown ids drop out, and the other tests still apply.
  const listed = ids && !query.sort ? (ids.values ?? [ids.value]).map(Number) : undefined
  const pool = listed ? [...new Set(listed)].flatMap((id) => book.events.get(id) ?? []) : [...book.events.values()]
  const found = pool.filter((event) => tests.every((test) => test(event)))
  if (!listed) found.sort(query.sort === 'compWeighting' ? byWeighting : byTime)
  const { from, to } = query.slice ?? { from: 0, to: standardCount }
  // A slice from 100 to 900 ends at 600, since 100 + 500 is less than 900.
  return found.slice(from, Math.min(to, from + mostEvents))
}

/**
 * The id settles equal times, so that neighbouring slices neither repeat nor skip an event.
 */
const byTime = (a: SportEvent, b: SportEvent) => a.record.eventTime - b.record.eventTime || a.record.id - b.record.id

/**
 * A missing weighting sorts last. If both are missing, Infinity - Infinity is NaN, which is falsy,
 * so the time decides.
 */
const byWeighting = (a: SportEvent, b: SportEvent) =>
  (a.competition.record.weighting ?? Infinity) - (b.competition.record.weighting ?? Infinity) || byTime(a, b)

/** The markets to include: those of the requested selections, else those shown in event rows. */
export function requestedMarkets(book: SportsBook, query: EventsQuery): (market: Market) => boolean {
  if (query.markets === 'none') return () => false
  const bySelection = query.filters?.find(({ field }) => field === 'selectionId')
  // 'key' takes precedence over a selection filter.
  if (!bySelection || query.markets === 'key') return ({ isKey }) => isKey
  const ids = new Set<Id | undefined>(
    (bySelection.values ?? [bySelection.value]).map((id) => book.selections.get(Number(id))?.market.record.id),
  )
  return ({ record }) => ids.has(record.id)
}
