/*
 * Tests which rows an event list consists of and what each event's row is told. Most tests don't
 * render: `propsOf` switches off headers and footers, keeps the rows whose kind starts with
 * "event" and reads the props off the elements they draw. The last test does render, since reuse
 * of views shows only in the DOM. The core must have started before any event is built.
 */
import { render } from '@testing-library/react'
import { appStore } from '@/base/appStore'
import { overrideFeatures } from '@/config/features'
import { core, type EventNode } from '@/core'
import { startCore } from '@/core/test/fakeBackend'
import { basketball, liveEvent } from '@/sports/test/liveEvent'
import type { EventListRowProps } from './EventListRow'
import { eventsListRows, type EventsListProps } from './eventsListRows'
import { recycledRow, row } from './ListRow'

beforeAll(async () => {
  globalThis.structuredClone ??= (value) => JSON.parse(JSON.stringify(value))
  await startCore()
  appStore.features = overrideFeatures({ fixTimeZone: 'America/New_York' })
})

/**
 * `more` is spread last, so it can override the start time too.
 */
const at = (eventTime: number, more: object = {}) => liveEvent({ eventTime, ...more })

/** The props of each event's row. */
const propsOf = (props: EventsListProps): EventListRowProps[] =>
  eventsListRows('list', { verticalLayout: true, hideHeader: true, hideFooter: true, hideDateHeader: true, ...props })
    .filter(({ kind }) => kind.startsWith('event'))
    .map((each) => (each.draw() as { props: EventListRowProps }).props)

/**
 * Finds events by identity, so a copied event would show up as -1.
 */
const order = (list: EventListRowProps[], events: EventNode[]) => list.map(({ event }) => events.indexOf(event))

test('events are sorted by start time; ties keep their order', () => {
  // The two events at 1000 are at places 1 and 3 and must come out in that order.
  const events = [at(3000), at(1000), at(2000), at(1000)]
  const shown = propsOf({ events })
  expect(order(shown, events)).toEqual([1, 3, 2, 0])
  expect(shown.map(({ isFirst, isLast }) => [isFirst, isLast])).toEqual([
    [true, false],
    [false, false],
    [false, false],
    [false, true],
  ])
})

test('a competition is named above its games, once', () => {
  // The last event returns to the first competition and is named again, because a row compares
  // itself only with the one before.
  const events = [at(1), at(2), at(3, { compId: basketball }), at(4, { compId: basketball }), at(5)]
  expect(propsOf({ events }).map(({ showHeader }) => showHeader)).toEqual([true, false, true, false, true])
})

test('a row a few before the end of the last section triggers the next page, and so does the last', () => {
  const loadMore = () => {}
  // With 8 events, places 8 - 5 = 3 and 7 ask for more. The one row of section "a" comes first,
  // which makes them 4 and 8 overall; "a" itself never asks, as it isn't the last section.
  const data = Array.from({ length: 8 }, (_, time) => at(time))
  const groups = [
    { title: 'a', data: [at(1)] },
    { title: 'b', data },
  ]
  const asking = propsOf({ groups, loadMore }).map(({ onNearEnd }) => onNearEnd === loadMore)
  expect(asking).toEqual([false, false, false, false, true, false, false, false, true])
})

test('without events the placeholder shows below the selector', () => {
  const placeholder = row('placeholder', () => null, {})
  // A group without events counts as no events, so it adds no rows of its own.
  const rows = eventsListRows('list', { groups: [{ title: '', data: [] }], showTabs: true, placeholder })
  expect(rows.map(({ key }) => key)).toEqual(['list sports', 'placeholder'])
})

test('a chosen column replaces the sport’s own', () => {
  const [soccer] = core.sports.tree.Sports
  // Leaves out the first market, so that the list differs from the sport's own.
  const marketTypes = soccer!.keyMarkets.slice(1)
  expect(propsOf({ events: [at(1)], marketTypes })[0]?.keyMarkets).toEqual(marketTypes)
  expect(propsOf({ events: [at(1)] })[0]?.keyMarkets).toBeUndefined()
})

test('a recycled row keeps its views for another event; any other row remounts', () => {
  // Both kinds of row draw this same component, so only the key that `row` adds can force a
  // remount.
  const View = ({ text }: { text: string }) => <i>{text}</i>
  const list = render(recycledRow('a', 'text', View, { text: 'one' }).draw())
  const element = list.container.firstChild
  list.rerender(recycledRow('b', 'text', View, { text: 'two' }).draw())
  expect(list.container.firstChild).toBe(element)
  list.rerender(row('c', View, { text: 'three' }).draw())
  expect(list.container.firstChild).not.toBe(element)
})
