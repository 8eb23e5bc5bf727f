/*
 * Offers HTTP endpoints that read and change a sandbox world while it runs. A service names its
 * address and a parser for each parameter, and its `answer` gets the world with the parsed values.
 * Where a request names an action or an account field, the name is looked up in a table of
 * handlers. The lookups return what was asked for or refuse the request with status 400, so the
 * code after them needs no checks of its own.
 */
import { anything, flag, number, record, text } from '@sandbox/http/parameters'
import { refuseWith } from '@sandbox/http/Refusal'
import { service, type Service } from '@sandbox/http/service'
import { fundTypes, type Account } from '@sandbox/world/accounts/Account'
import { move } from '@sandbox/world/accounts/money'
import type { Selection, SportEvent } from '@sandbox/world/sports/model'
import type { LegResult } from '@sandbox/world/sports/results'
import type { World } from '@sandbox/world/World'

// Control API for tests and developers. It changes the world as a customer or a back-office user would, so the pushes
// and refusals that follow are the real ones.

const done = { ok: true }
/**
 * Callers rely on this not returning: it stands after `??` where a value is required, and as a
 * bare statement before code that must not run.
 */
const bad = (value: string) => refuseWith(400, 'BAD_REQUEST', value)

function accountOf(world: World, username: string): Account {
  return world.accounts.find(username) ?? bad(`There is no account ${username}`)
}

/**
 * The keys are the values of the `action` parameter. Each handler gets all parameters of the
 * request and picks out its own.
 */
const eventActions: Record<string, (world: World, event: SportEvent, params: EventParams) => void> = {
  suspend: ({ sports }, event) => sports.suspend(event, true),
  resume: ({ sports }, event) => sports.suspend(event, false),
  start: ({ sports }, event) => sports.start(event),
  finish: ({ sports }, event) => sports.finish(event),
  // A side that is left out gets 0 and does not keep its score: `home: 21` alone sets 21 to 0.
  score: ({ sports }, event, { home, away }) => sports.setScore(event, [home ?? 0, away ?? 0]),
  price({ sports }, event, { selectionId, decimal }) {
    // 0 has to pass, as it takes the price away, hence the test of `decimal` before the
    // comparison. So 2.5 and 0 go through, while 1 and 0.5 are refused.
    if (decimal === undefined || (decimal && decimal <= 1)) return bad('decimal must be above 1, or 0 for no price')
    sports.setPrice(selectionOf(event, selectionId), decimal)
  },
  line({ sports }, event, { selectionId, marketId, line }) {
    // A matching market id wins. Otherwise the market is the one that holds the given selection,
    // and the request is refused if that is not found either.
    const market = event.markets.find(({ record: { id } }) => id === marketId) ?? selectionOf(event, selectionId).market
    // Compared with undefined because 0 is a line too.
    if (line === undefined) return bad('line is missing')
    sports.setLine(market, line)
  },
}

/**
 * One service takes all the actions, so any field can be absent, and a handler must deal with that
 * itself.
 */
interface EventParams {
  selectionId: number | undefined
  marketId: number | undefined
  decimal: number | undefined
  line: number | undefined
  home: number | undefined
  away: number | undefined
}

/**
 * Looks only in this event's markets, so the id of another event's selection is refused, as is a
 * missing one.
 */
function selectionOf(event: SportEvent, id: number | undefined): Selection {
  const all = event.markets.flatMap(({ selections }) => selections)
  return all.find((selection) => selection.record.id === id) ?? bad('The event has no such selection')
}

/** Settable account fields, each with its parser. */
const changes: Record<string, (account: Account, value: unknown, world: World) => void> = {
  status(account, value) {
    const statuses = ['ACTIVE', 'SUSPENDED', 'EXCLUDED', 'CLOSED'] as const
    // The match is exact, so `active` is refused. The account service logs the account off
    // afterwards if the status is not ACTIVE.
    account.status = statuses.find((status) => status === value) ?? bad('status')
  },
  // Amounts are the new balances, not additions. Funds that are not named keep theirs.
  wallets(account, value, world) {
    for (const [name, amount] of Object.entries(record(value, 'wallets') ?? {})) {
      const fundType = fundTypes.find((known) => known === name) ?? bad(name)
      // Requests give whole units and the world counts cents. Rounding is needed as 19.99 * 100 is
      // slightly less than 1999 in floating point.
      const cents = Math.round((number(amount, name) ?? 0) * 100)
      // Books the difference from the present balance. With 20000 cents in CASH of which 18000 are
      // withdrawable, a new balance of 50 gives -15000 cents and -13000 withdrawable, so that both
      // come to 5000. A higher balance leaves the withdrawable part as it is.
      move(account, {
        at: world.clock.now(),
        type: 'CORRECTION',
        fundType,
        cents: cents - (account.wallets[fundType] ?? 0),
        withdrawable: fundType === 'CASH' ? Math.min(0, cents - account.withdrawable) : 0,
        link: account.movements.length,
        description: 'Correction',
      })
    }
  },
  documents(account, value) {
    const states = ['GOOD', 'MISSING', 'EXPIRED', 'PENDING'] as const
    account.documents = states.find((state) => state === value) ?? bad('documents')
  },
  limits(account, value, world) {
    for (const [key, limit] of Object.entries(record(value, 'limits') ?? {})) {
      // The old entry goes first, so a key appears once at most, and null then simply removes the
      // limit.
      account.selfLimits = account.selfLimits.filter((each) => each.key !== key)
      if (limit !== null) account.selfLimits.push({ key, value: text(limit, key), lastModified: world.clock.now() })
    }
  },
  registration(account, value) {
    const given = record(value, 'registration') ?? {}
    // Goes through the fields the account already has, so unknown names are ignored. A value of
    // another type is skipped without a refusal, which also keeps the fields that the request
    // leaves out.
    for (const name of Object.keys(account.registration) as (keyof Account['registration'])[])
      if (typeof given[name] === typeof account.registration[name])
        Object.assign(account.registration, { [name]: given[name] })
  },
  timeoutDays(account, value, world) {
    const days = number(value, 'timeoutDays') ?? 0
    // Counted from the world's clock: 2 days end 172,800,000 ms from its now. Zero, a negative
    // number or no number lifts the timeout.
    account.timeoutUntil = days > 0 ? world.clock.now() + days * 86_400_000 : undefined
  },
  // An empty text removes the account's profile.
  profile: (account, value) => void (account.profile = text(value, 'profile') || undefined),
  // Without a usable value, this one falls back to true, but the two flags below to false.
  termsAccepted: (account, value) => void (account.termsAccepted = flag(value, 'termsAccepted') ?? true),
  mustReviewDetails: (account, value) => void (account.mustReviewDetails = flag(value, 'mustReviewDetails') ?? false),
  lifetimeLimitExceeded: (account, value) =>
    void (account.lifetimeLimitExceeded = flag(value, 'lifetimeLimitExceeded') ?? false),
}

const sessionActions: Record<string, (world: World, account: Account) => void> = {
  expire: ({ accounts }, account) => accounts.endAll(account, 'EXPIRED'),
  lock(world, account) {
    // Set before the sessions end, so that whatever reacts to their end already finds the account
    // suspended.
    account.status = 'SUSPENDED'
    world.accounts.endAll(account, 'LOCKED')
  },
  logoff: ({ accounts }, account) => accounts.logOff(account, 'OPERATOR'),
}

const legResults = ['WIN', 'PLACE', 'LOSE', 'VOID'] as const

const readResult = (value: unknown): LegResult =>
  legResults.find((result) => result === value) ?? bad(`A result is one of ${legResults.join(', ')}`)

/** One result per leg, or a single result for all unsettled legs. */
function resultsOf(legs: readonly { result?: LegResult }[], result: string, byLeg: unknown): (LegResult | undefined)[] {
  // Legs that have a result get undefined. For a settled leg followed by two open ones, `LOSE`
  // gives undefined, LOSE, LOSE.
  if (!Array.isArray(byLeg)) return legs.map((leg) => (leg.result ? undefined : readResult(result)))
  // Results are matched to legs by position, so a list needs one for each leg, settled ones
  // included. `result` is not read then.
  return byLeg.length === legs.length ? byLeg.map(readResult) : bad(`The bet has ${legs.length} legs`)
}

/**
 * `hasOwn` keeps names such as `toString` from finding what every object inherits. `??` lets a
 * stored false through, which the table of products needs.
 */
const pick = <T>(table: Record<string, T>, name: string): T =>
  (Object.hasOwn(table, name) ? table[name] : undefined) ?? bad(`Not one of ${Object.keys(table).join(', ')}`)

/** `isKnown` checks request names, so that a misspelt one fails at once. */
export const controlServices = (isKnown: (request: string) => boolean): readonly Service[] => [
  service({
    name: 'reset',
    at: 'POST sandbox/reset',
    session: 'none',
    reads: { seed: number, profile: text, events: number, plain: flag },
    answer({ world, params: { seed, profile, events, plain } }) {
      // Passes on only what the request gave. Seed 0, 0 events and `plain: false` count as given,
      // but an empty profile does not.
      world.reset({
        ...(seed !== undefined && { seed }),
        ...(events !== undefined && { events }),
        ...(profile && { profile }),
        ...(plain !== undefined && { plain }),
      })
      // Read after the reset, so it counts the new world's events.
      return { ok: true, events: world.sports.events.size }
    },
  }),
  service({
    name: 'state',
    at: 'GET sandbox/state',
    session: 'none',
    // Wallets are shown in whole units, as the `account` service takes them: 50000 cents read as
    // 500.
    answer: ({ world }) => ({
      now: world.clock.now(),
      maintenance: world.maintenance,
      prices: world.prices,
      events: world.sports.events.size,
      locationRequired: world.location.required,
      profile: world.settings.profile,
      settings: Object.fromEntries(world.settings.changed),
      forcedReplies: world.forced.waiting,
      savedSlips: world.bets.savedCodes,
      products: world.products,
      sessions: world.accounts.sessions.map(({ account, startedAt }) => ({ username: account.username, startedAt })),
      accounts: world.accounts.all.map(({ id, username, status, wallets, registration, profile, openBets }) => ({
        id,
        username,
        status,
        wallets: Object.fromEntries(Object.entries(wallets).map(([name, cents]) => [name, cents / 100])),
        registration,
        profile,
        openBets,
      })),
    }),
  }),
  service({
    name: 'outbox',
    at: 'GET sandbox/outbox',
    session: 'none',
    reads: { username: text },
    // The control page reads `letters` from this reply, so the key has to stay.
    answer: ({ world, params }) => ({ letters: world.outbox.letters(params.username) }),
  }),
  service({
    name: 'next',
    at: 'POST sandbox/next',
    session: 'none',
    reads: {
      request: text,
      username: text,
      times: number,
      delayMs: number,
      drop: flag,
      resent: flag,
      status: number,
      // Taken as it comes, so that any JSON can be the forced reply, an error included.
      reply: (value: unknown) => value,
    },
    answer({ world, params: { request, username, times = 1, ...rest } }) {
      if (!isKnown(request)) bad(`No request is named ${request}`)
      // `rest` carries the delay, drop, resent, status and reply. An empty username is left out
      // altogether.
      world.forced.add({ request, times, ...(username && { username }), ...rest })
      return done
    },
  }),
  service({
    name: 'next-placement',
    at: 'POST sandbox/next-placement',
    session: 'none',
    reads: { reason: text, limitedStake: number, bet: number, username: text, geolocationFailureDetails: text },
    answer({ world, params: { reason, limitedStake, bet, username, geolocationFailureDetails } }) {
      // Accepts letters, digits, underscores and dots, so `STAKE_LIMIT` passes, while an empty
      // reason or one with a space is refused.
      if (!/^[\w.]+$/.test(reason)) bad('reason is missing')
      // A limited stake or bet of 0 counts as not given. A username has to belong to an account.
      world.bets.force({
        reason,
        ...(limitedStake && { limitedStake }),
        ...(bet && { bet }),
        ...(username && { username: accountOf(world, username).username }),
        ...(geolocationFailureDetails && { geolocationFailureDetails }),
      })
      return done
    },
  }),
  service({
    name: 'settle',
    at: 'POST sandbox/settle',
    session: 'none',
    reads: { betId: number, result: text, legs: anything },
    answer({ world, params: { betId, result, legs } }) {
      const bet = world.bets.find(betId ?? 0) ?? bad('There is no such bet')
      if (bet.settled) bad('This bet is settled')
      world.bets.settle(bet, resultsOf(bet.legs, result, legs))
      // Looks at the same bet again after the call, and reports OPEN as long as it has no
      // settlement.
      return { ok: true, outcome: bet.settled?.outcome ?? 'OPEN' }
    },
  }),
  service({
    name: 'event',
    at: 'POST sandbox/event',
    session: 'none',
    reads: {
      eventId: number,
      action: text,
      selectionId: number,
      marketId: number,
      decimal: number,
      line: number,
      home: number,
      away: number,
    },
    answer({ world, params }) {
      const event = world.sports.events.get(params.eventId ?? 0) ?? bad('There is no such event')
      pick(eventActions, params.action)(world, event, params)
      return done
    },
  }),
  service({
    name: 'prices',
    at: 'POST sandbox/prices',
    session: 'none',
    reads: { running: flag, perSecond: number },
    // What is left out keeps its present value: `perSecond: 10` alone does not start prices that
    // stand still.
    answer({ world, params: { running = world.prices.running, perSecond = world.prices.perSecond } }) {
      world.prices = { running, perSecond }
      return world.prices
    },
  }),
  service({
    name: 'push',
    at: 'POST sandbox/push',
    session: 'none',
    reads: { username: text, message: record },
    answer({ world, params }) {
      accountOf(world, params.username).pushes.send(params.message ?? bad('message is missing'))
      return done
    },
  }),
  service({
    name: 'account',
    at: 'POST sandbox/account',
    session: 'none',
    reads: { username: text, set: record },
    answer({ world, params: { username, set = {} } }) {
      const account = accountOf(world, username)
      // Changes are applied in the order of the request. The calls below come after the loop, so
      // they see the account with all of them made.
      for (const [name, value] of Object.entries(set)) pick(changes, name)(account, value, world)
      if ('wallets' in set) world.accounts.balanceChanged(account)
      if ('registration' in set) world.accounts.registrationChanged(account)
      // Tests the status the account has now, whether or not this request set it. Any change to a
      // suspended account therefore logs it off too.
      if (account.status !== 'ACTIVE') world.accounts.logOff(account, account.status)
      return done
    },
  }),
  service({
    name: 'settings',
    at: 'POST sandbox/settings',
    session: 'none',
    reads: { profile: text, name: text, value: text },
    answer({ world: { settings, products }, params: { profile, name, value } }) {
      // `productVisibility.inplayBetting` gives `inplayBetting`, which is switched in the world's
      // products and not stored as a setting. A name without that prefix leaves `product`
      // undefined.
      const [, product] = /^productVisibility\.(.+)$/.exec(name) ?? []
      if (product) {
        // Called only for its refusal of an unknown product; the value is not used.
        pick<boolean>(products, product)
        // Only the text `false` turns a product off. Without a name, the request sets the profile
        // instead, and an empty one clears it.
        Object.assign(products, { [product]: value !== 'false' })
      } else if (name) settings.set(name, value)
      else settings.profile = profile || undefined
      return done
    },
  }),
  service({
    name: 'maintenance',
    at: 'POST sandbox/maintenance',
    session: 'none',
    reads: { on: flag },
    answer({ world, params }) {
      // A request without `on` turns maintenance on.
      world.setMaintenance(params.on ?? true)
      return { on: world.maintenance }
    },
  }),
  service({
    name: 'location',
    at: 'POST sandbox/location',
    session: 'none',
    reads: { required: flag, nextCheckMs: number, force: flag },
    answer({ world, params: { required, nextCheckMs, force } }) {
      // Compared with undefined, so that false and 0 are applied and a missing field changes
      // nothing.
      if (required !== undefined) world.location.required = required
      if (nextCheckMs !== undefined) world.location.nextCheckMs = nextCheckMs
      // Marks the sessions that exist now; one that starts later is not affected.
      if (force) for (const session of world.accounts.sessions) session.geoCheckWanted = true
      return done
    },
  }),
  service({
    name: 'session',
    at: 'POST sandbox/session',
    session: 'none',
    reads: { username: text, action: text },
    answer({ world, params }) {
      // The action is looked up first, so a request with both names wrong is refused for its
      // action.
      pick(sessionActions, params.action)(world, accountOf(world, params.username))
      return done
    },
  }),
]
