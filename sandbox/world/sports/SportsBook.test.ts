/*
 * Runs whole sports books on a clock that the tests advance themselves, so that hours of play pass
 * without waiting. `world` connects a book to an outlet that records the messages sent, and its
 * `pass` alternates between advancing the clock and ticking the book. The tests then check the
 * book's own state, these records or both. Fixed seeds make a run repeatable.
 */
import { Clock } from '@sandbox/world/Clock'
import { priceLadder } from '@sandbox/world/priceLadder'
import type { EventRecord } from '@/core/wire/wire'
import { isDecided } from './markets'
import { SportsBook } from './SportsBook'

/**
 * Local time, so that the tests begin at midday in any time zone.
 */
const noon = new Date(2026, 4, 4, 12).getTime()
const minute = 60_000

function world(seed = 1, events = 0) {
  const clock = new Clock({ fixed: noon })
  const told: { changes: EventRecord[]; gone: number[]; prices: number; outdated: number } = {
    changes: [],
    gone: [],
    prices: 0,
    outdated: 0,
  }
  const book = new SportsBook({
    seed,
    events,
    clock,
    site: () => 'http://localhost',
    outlet: {
      price({ market }) {
        told.prices += 1
        // Counts the snapshots still held when a price goes out. Any of them would give a new
        // subscriber the old price.
        told.outdated += market.event.snapshots.size
      },
      // Cloned, as a patch can hold live records, such as those of added markets, that change
      // afterwards.
      change: (_, patch) => void told.changes.push(structuredClone(patch)),
      gone: (_, ids) => void told.gone.push(...ids),
      tree: () => {},
    },
  })
  const pass = (minutes: number, step = 5_000) => {
    // The default step makes 12 ticks a minute. A longer one saves time but lets the book see
    // fewer moments.
    for (let passed = 0; passed < minutes * minute; passed += step) {
      clock.advance(step)
      book.tick()
    }
  }
  return { clock, book, told, pass }
}

const everything = ({ book }: ReturnType<typeof world>) =>
  JSON.stringify([...book.events.values()].map((event) => book.recordOf(event, () => true, true)))

test('the same seed gives the same world, even after an hour', () => {
  const [one, same, other] = [world(7), world(7), world(8)]
  // Comparing first and expecting `true` keeps two huge strings out of the failure message.
  expect(everything(one) === everything(same)).toBe(true)
  expect(everything(one) === everything(other)).toBe(false)
  one.pass(60, 10_000)
  same.pass(60, 10_000)
  expect(everything(one) === everything(same)).toBe(true)
})

test('there are always games in play, today and on the next days, even a day later', () => {
  const { book, pass, clock } = world()
  const look = () => {
    const open = [...book.events.values()].filter(book.isOpen)
    const live = open.filter(({ record }) => record.state === 'INPLAY')
    const sports = new Set(live.map(({ competition }) => competition.rules.code))
    // Starting at noon, more than twelve hours ahead means the next day or later. Outrights are
    // left out, as they are no games.
    const tomorrow = (code: string) =>
      open.some(
        ({ record, competition }) =>
          competition.rules.code === code && record.eventTime > clock.now() + 12 * 60 * minute && !record.outright,
      )
    expect(sports.size).toBeGreaterThanOrEqual(5)
    expect(['AMERICAN_FOOTBALL', 'BASKETBALL', 'HORSE_RACING'].every(tomorrow)).toBe(true)
    expect(open.some(({ record }) => record.outright)).toBe(true)
    expect(live.some(({ record }) => record.outright)).toBe(false)
    return open.length
  }
  const before = look()
  pass(24 * 60, minute)
  expect(Math.abs(look() - before)).toBeLessThan(before / 3)
  // An event that is removed without its selections would leave this index larger than the events'
  // own count.
  expect(book.selections.size).toBe(
    [...book.events.values()].flatMap((e) => e.markets.flatMap((m) => m.selections)).length,
  )
})

test('a short match ends within minutes and the next one follows', () => {
  const { book, told, pass } = world()
  const matches = () =>
    [...book.events.values()].filter(
      ({ competition, record }) => competition.rules.code === 'TABLE_TENNIS' && record.state === 'INPLAY',
    )
  const first = matches().map(({ record }) => record.id)
  pass(4)
  const ended = told.changes.filter(({ id, state }) => first.includes(id) && state === 'COMPLETED')
  // Equal lists also show that no match reported its end twice.
  expect(ended.map(({ id }) => id).sort()).toEqual(first.sort())
  expect(ended[0]).toMatchObject({ suspended: true, simpleMatchState: { matchPeriod: 'MATCH_COMPLETED' } })
  expect(matches().length).toBeGreaterThan(0)
  pass(2)
  expect(told.gone).toEqual(expect.arrayContaining(first))
})

test('prices stay on the ladder, and every market has an overround', () => {
  const { book, pass } = world()
  pass(30)
  const onLadder = new Set(priceLadder.map(({ price }) => price))
  for (const market of book.markets.values()) {
    const prices = market.selections.map(({ record }) => record.price)
    expect(prices.every((price) => onLadder.has(price))).toBe(true)
    if (prices.length !== 2 || market.chances) continue
    // Prices are in millionths, so 1_910_000 books 0.524, and two of them 1.047, an overround of
    // 4.7 percent.
    const booked = prices.reduce((sum, price) => sum + 1e6 / price, 0)
    // Including the type makes a failure name the market.
    expect([market.record.type, booked > 0.99 && booked < 1.2]).toEqual([market.record.type, true])
  }
})

test('a score briefly suspends betting and moves the prices', () => {
  const { book, told, pass } = world()
  const event = [...book.events.values()].find(
    ({ competition, record }) => competition.rules.code === 'SOCCER' && record.state === 'INPLAY',
  )!
  const before = event.markets[0]!.selections[0]!.record.price
  book.setScore(event, [5, 0])
  // No tick has passed yet: `setScore` itself has to send the suspension.
  expect(told.changes.at(-1)).toMatchObject({ id: event.record.id, suspended: true, scores: { inplayScore: '5-0' } })
  // A minute outlasts the suspension of 6 seconds and the repricing that follows it.
  pass(1)
  expect(event.record.suspended).toBe(false)
  expect(event.markets[0]!.selections[0]!.record.price).toBeLessThan(before)
})

test('markets of a finished half, quarter or set are never sold again', () => {
  const { book, pass, clock } = world()
  const sold = new Set<string>()
  for (let minutes = 0; minutes < 120; minutes++) {
    pass(1)
    for (const market of book.markets.values()) {
      const seconds = (clock.now() - market.event.record.eventTime) / 1000
      const isSold = market.record.displayed !== false && book.isOpen(market.event)
      // Collects the types instead of failing at once, so that the final comparison lists each
      // offending type.
      if (isSold && isDecided(market, seconds)) sold.add(market.record.type)
    }
  }
  expect([...sold]).toEqual([])
})

test('whoever subscribes after a price was sent gets the new one', () => {
  const { book, told, pass } = world()
  for (let minutes = 0; minutes < 10; minutes++) {
    // Plants an outdated snapshot in each event, which the book must drop before it announces a
    // price.
    for (const event of book.events.values()) event.snapshots.set('page', 'with the old prices')
    pass(1)
  }
  // The first value guards against passing merely because no price moved.
  expect([told.prices > 0, told.outdated]).toEqual([true, 0])
})

test('the world can be scaled up', () => {
  expect(world(1, 1000).book.events.size).toBeGreaterThanOrEqual(1000)
})

test('at a realistic pace live prices move within seconds, and others hold while a bet is entered', () => {
  const { book, clock, told } = world()
  const movesIn = (state: string, seconds: number, isRealistic = true) => {
    const markets = [...book.markets.values()].filter(({ event, isKey }) => isKey && event.record.state === state)
    const before = told.prices
    for (let passed = 0; passed < seconds; passed++) {
      clock.advance(1_000)
      // Called directly and without `tick`, so the prices counted come from wandering alone and
      // not from the course of the games.
      book.wander(markets, passed, 4, isRealistic)
    }
    return told.prices - before
  }
  expect(movesIn('OPEN', 300)).toBe(0)
  expect(movesIn('INPLAY', 10)).toBeGreaterThan(20)
  expect(movesIn('OPEN', 1500)).toBeGreaterThan(0)
  expect(movesIn('OPEN', 1, false)).toBeGreaterThan(0)
})
