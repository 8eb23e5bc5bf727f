/*
 * Plays a customer who places bets, with a fake `fetch` as the server and jest's fake clock, and
 * checks what is sent, told, shown and stored. A test queues replies in `answers`, fills
 * `openBets` with what the account will list, presses, and then moves the time on. Since one lost
 * reply can be settled seconds or minutes later, the expected values often depend on the sum of
 * the waits before them. The queue, the lists, the clock error and the storage are shared by the
 * tests, so they have to be back in their plain state before the next one starts.
 */
import { core } from '@/core'
import type { PlaceRequest } from '@/core/bets/placeRequest'
import { RefusedError } from '@/core/errors'
import { options } from '@/core/options'
import { sessionInputs } from '@/core/session'
import { startCore } from '@/core/test/fakeBackend'
import { setCustomer } from '@/core/test/setCustomer'
import { offer, press } from '@/core/test/slip'
import * as platform from '@/platform/sendsCopies'
import { PlacementLog } from './PlacementLog'

const { betslip, config } = core

/** `nothing`: the connection fails. `silence`: it stays open. */
type Answer = { status?: number; reply: unknown; delay?: number } | 'nothing' | 'silence'

/** The server's queued replies, and the requests that it got. */
let answers: Answer[] = []
/**
 * Holds placements and questions for the maximum stake. Requests for the account's lists are left
 * out, so a length of 1 means one bet request, however often the account was asked.
 */
let sent: { path: string; headers: Record<string, string>; text: string }[] = []
/**
 * Outlives the single test, as a device's storage outlives a session. The unconfirmed placements
 * lie in it as JSON, under one key for an account.
 */
const stored = new Map<string, string>()
const told = jest.fn()
/** How far the device's clock is ahead of the server's. */
let clockError = 0
/**
 * Built anew for each response, so the date follows the fake clock. With `clockError` at three
 * days, a reply says that it is three days earlier than the device believes.
 */
const headers = () => new Headers({ date: new Date(Date.now() - clockError).toUTCString() })
/** The account's open bets; undefined while they can't be read. */
let openBets: object[] | undefined = []
let listDelay = 0
/**
 * There are three outcomes: some bets give the full record, an empty list gives `{}`, and
 * undefined stays undefined. `JSON.stringify` then yields no text for the last, which is how a
 * list becomes unreadable.
 */
const listOfBets = (bets: object[] | undefined) => (bets?.length ? { Bets: { bet: bets } } : bets && {})

/**
 * The results have to stand in the order of the staked bets, as they carry nothing else that ties
 * them to a bet of the request.
 */
const results = (...list: object[]) => ({ reply: { PlaceBetsResponse: { betPlacementResult: list } } })
const accepted = { status: 'ACCEPTED', betId: 1 }
const rejected = (rejectionReason: string, limitedStake?: number) => ({
  status: 'REJECTED',
  rejectionReason,
  limitedStake,
})
/**
 * Counts for account 1001 alone. A missing key and a record without placements both give 0.
 */
const unconfirmedCount = () => (JSON.parse(stored.get('betslip.placements.1001') ?? '{}').placements ?? []).length
const statuses = () => told.mock.calls.map(([status]) => status)
/**
 * The async variant lets promise callbacks run between the timers. With the plain one, a chain of
 * awaits and timeouts would stop at its first await.
 */
const wait = (time: number) => jest.advanceTimersByTimeAsync(time)
const bodies = () => sent.map(({ text }) => JSON.parse(text) as PlaceRequest)

beforeAll(async () => {
  await startCore()
  // The lists are answered before anything is recorded or taken from the queue, so lookups in the
  // background can't use up a reply meant for a bet.
  globalThis.fetch = (async (address: string, request: { headers: Record<string, string>; body: string }) => {
    if (/get(Open|Closed)Bets/.test(address)) {
      if (listDelay) await new Promise((resolve) => setTimeout(resolve, listDelay))
      return {
        status: 200,
        headers: headers(),
        text: async () => JSON.stringify(listOfBets(address.includes('Open') ? openBets : [])),
      }
    }
    sent.push({ path: address.replace(/^.*:4000/, ''), headers: request.headers, text: request.body })
    // An empty queue counts as a broken connection, so a request that a test did not expect ends
    // as an unknown result and not as a success.
    const answer = answers.shift() ?? 'nothing'
    if (answer === 'nothing') throw new TypeError('no network')
    // This promise doesn't settle, so the caller's own time limit has to end the request.
    if (answer === 'silence') return new Promise(() => undefined)
    // Reading `reply` here runs it if it is a getter. Tests use that to change the customer or the
    // time after the request has gone out and before its answer is seen.
    const { status = 200, reply, delay } = answer
    if (delay) await new Promise((resolve) => setTimeout(resolve, delay))
    return { ok: status < 300, status, headers: headers(), text: async () => JSON.stringify(reply) }
  }) as unknown as typeof fetch
  core.storage.storage = {
    getItem: async (key) => stored.get(key) ?? null,
    setItem: async (key, text) => void stored.set(key, text),
    removeItem: async (key) => void stored.delete(key),
  }
  setCustomer({ accountId: 1001 })
})

// The order matters. The account has to be readable and its owner logged in before the ten minutes
// pass, or unconfirmed bets would stay: an hour is not enough while the lists can't be read.
// `told` is reset last, because settling the leftovers may still call it.
beforeEach(async () => {
  // Whatever the last test left unconfirmed expires.
  openBets = []
  setCustomer({ accountId: 1001, token: 'token' })
  await wait(10 * 60_000)
  for (const id of [1, 2, 3]) offer(id)
  betslip.clear()
  betslip.clearErrors()
  // Two picks give two singles and a parlay, hence the three entries of `stakes()` in the tests
  // below.
  press(1, 2)
  Object.assign(betslip, { onPlaceBetCallback: told, beforePlaceBet: undefined, geolocationDetails: 'near' })
  ;[answers, sent] = [[], []]
  told.mockReset()
})

// In the first case the check runs at the press, and `findBlocker` waits for it before it calls
// the hook. In the second the hook itself starts the check, and the wait after the hook has to
// hold the bet.
test.each(['before', 'after'])(
  'a location check that begins %s the press delays the bet and keeps it',
  async (when) => {
    answers = [results(accepted)]
    betslip.betslip.singles[0]?.onStakeChange('5')
    betslip.isGeoUpdateInProgress = when === 'before'
    betslip.beforePlaceBet = async () => {
      betslip.isGeoUpdateInProgress = when === 'after'
      return ''
    }
    const placed = betslip.placebet()
    // Three seconds lie well within the 20 that `findBlocker` allows, so an empty `sent` means
    // that the bet is waiting and not that it was given up.
    await wait(3000)
    expect(sent).toHaveLength(0)
    betslip.isGeoUpdateInProgress = false
    await placed
    expect(sent).toHaveLength(1)
  },
)

const stakes = () => [...betslip.betslip.singles, betslip.betslip.parlay].map((bet) => bet?.stake)

test('all staked bets are sent in one body, and placed ones leave the slip', async () => {
  const cleared = jest.fn()
  const taken = results(accepted, accepted)
  answers = [taken]
  Object.assign(betslip, {
    onClearAllCallback: cleared,
    // The slip is cleared from within the callback, while the placement is still finishing. The
    // tests of mixed replies rely on `clear` keeping the refused bets at that moment.
    onPlaceBetCallback: (...args: unknown[]) => (told(...args), betslip.clear()),
  })
  betslip.copiedBet = { referredBetId: 77 }
  betslip.betslip.singles[1]?.onStakeChange('5')
  betslip.betslip.parlay?.onStakeChange('2.5')
  const first = betslip.placebet()
  expect(betslip.placebetStatus).toBe('PLACING')
  // The second press comes while the first is under way. Both promises have to settle, and one
  // request in `sent` shows that the second press sent nothing.
  await Promise.all([first, betslip.placebet()])

  expect(sent).toHaveLength(1)
  expect(sent[0]).toMatchObject({ path: '/bets-api/place?locale=en-us-us-x-vel', headers: { sessionToken: 'token' } })
  // `toMatchObject` ignores further fields. It proves that the parlay names the copied bet, but
  // says nothing of whether the single does.
  expect(bodies()[0]).toMatchObject({
    accountId: 1001,
    channelId: 6,
    acceptPriceChange: false,
    geolocationDetails: 'near',
    bets: {
      bet: [
        { type: 'SINGLE', stake: { amount: '5.00', currency: 'USD' }, parts: { betPart: [{ selectionId: '2' }] } },
        { type: 'MULTIPLE', stake: { amount: '2.50' }, referredBetId: 77 },
      ],
    },
  })
  expect(told.mock.calls).toEqual([['SUCCESS', taken.reply]])
  expect([betslip.selections.size, cleared.mock.calls.length, betslip.placeBetInProgress]).toEqual([0, 1, false])
  expect(unconfirmedCount()).toBe(0)
})

test("bets are sent in the brand's base odds format, if it has one, and else in the customer's", () => {
  const bet = betslip.betslip.singles[0]!.toPlace()
  // Builds the body without sending it and picks the first `oddsType` from its text, so the test
  // doesn't depend on where in the body the format stands.
  const sentFormat = () => JSON.stringify(betslip.requestOf([bet], false)).match(/"oddsType":"(\w+)"/)?.[1]
  config.priceFormat = 'MONEYLINE'
  expect(sentFormat()).toBe('MONEYLINE')
  const features = jest.spyOn(options, 'features').mockReturnValue({ defaults: { baseOddsFormat: 'FRACTIONAL' } })
  expect(sentFormat()).toBe('FRACTIONAL')
  features.mockRestore()
})

test('after a mixed reply the rejected bet stays, with its stake and reason', async () => {
  press(3)
  const removed = jest.fn()
  answers = [results(rejected('STAKE_LIMIT', 2), accepted)]
  Object.assign(betslip, { onSelectionRemovedCallback: removed, onPlaceBetCallback: betslip.clear })
  const [one, other] = betslip.betslip.singles
  one?.onStakeChange('5')
  other?.onStakeChange('5')
  await betslip.placebet()
  // Selection 2 leaves because it was placed, and 3 because it had no stake. Selection 1 is kept
  // for the customer to correct, which the new stake of 2 then does: it removes the reason from
  // the bet and from the slip.
  expect([[...betslip.selections.keys()], removed.mock.calls.flat()]).toEqual([['1'], ['2', '3']])
  expect([one?.stake, one?.rejectionReason, one?.limitedStake]).toEqual(['5', 'betslip.error.stake_limit', 2])
  expect(betslip.rejectionReason).toBe('Selection 1: betslip.error.stake_limit')
  one?.onStakeChange('2')
  expect([one?.rejectionReason, betslip.rejectionReason, betslip.betslip.singles]).toEqual(['', '', [one]])
})

// The refused parlay needs both legs, so the accepted single can't leave with its selection. If it
// kept its stake of 5, the next press would place it a second time.
test('an accepted bet loses its stake even when its legs stay for a rejected one', async () => {
  answers = [results(accepted, rejected('MULTIPLES_VALIDATION'))]
  betslip.betslip.singles[0]?.onStakeChange('5')
  betslip.betslip.parlay?.onStakeChange('6')
  betslip.onPlaceBetCallback = betslip.clear
  await betslip.placebet()
  expect(stakes()).toEqual(['', '', '6'])
})

// Selection 3 is pressed after `placebet` has started but before its answer. It was not part of
// the press, so clearing the slip afterwards must spare it.
test('a leg that is added while placing stays on the slip', async () => {
  answers = [results(accepted)]
  betslip.betslip.singles[0]?.onStakeChange('5')
  betslip.onPlaceBetCallback = betslip.clear
  const placed = betslip.placebet()
  press(3)
  await placed
  expect([sent.length, [...betslip.selections.keys()]]).toEqual([1, ['3']])
})

test.each<[string, Answer]>([
  ['no answer', 'nothing'],
  ["a gateway's page", { status: 502, reply: undefined }],
  ['a failure of the server', { status: 500, reply: { Error: { code: 'INTERNAL_SERVER_ERROR' } } }],
  ['a reply without results', { reply: {} }],
  ['an empty list of results', results()],
  ['a result without a status', results({ betId: 1 })],
])(
  '%s: the result is unknown for 15 s, and a bet that is then not in the account can be placed anew',
  async (_, answer) => {
    answers = [answer, results(accepted)]
    betslip.betslip.singles[0]?.onStakeChange('5')
    await betslip.placebet()
    expect([statuses(), betslip.warningMessage, stakes()]).toEqual([
      ['UNKNOWN'],
      'betslip.error.timeout',
      ['5', '', ''],
    ])
    // The press at 14 s is still held back. Another 1.1 s bring the total to 15.1 s, just past the
    // limit, and the message then changes by itself.
    await wait(14_000)
    await betslip.placebet()
    expect([sent.length, betslip.warningMessage]).toEqual([1, 'betslip.unconfirmed.pending'])
    await wait(1100)
    expect(betslip.warningMessage).toBe('Selection 1: betslip.unconfirmed.not_placed')
    // Prices are given in millionths: 2_100_000 goes out as decimal 2.1. The changed price shows
    // that the second request is built from the current slip and is not a copy of the lost one.
    offer(1, { price: 2_100_000 })
    betslip.acceptOddsChanges = true
    await betslip.placebet()
    betslip.acceptOddsChanges = false
    await wait(10)
    expect(bodies()[1]).toMatchObject({ bets: { bet: [{ parts: { betPart: [{ odds: { decimal: 2.1 } }] } }] } })
    // A new `reqId` makes this a new placement for the server. Under the old one it could be taken
    // for a repeat of the first.
    expect([bodies()[1]!.reqId === bodies()[0]!.reqId, statuses().at(-1), unconfirmedCount()]).toEqual([
      false,
      'SUCCESS',
      0,
    ])
  },
)

test.each<[string, Answer]>([
  ['the app', 'silence'],
  ['a gateway', { status: 504, reply: { status: 'error' }, delay: 20_000 }],
])('a request that %s has cut off may be on its way for a minute', async (_, answer) => {
  answers = [answer, results(accepted)]
  betslip.betslip.singles[0]?.onStakeChange('5')
  const placed = betslip.placebet()
  await wait(20_000)
  await placed
  // The time counts from the press: 20 s and 39 s make 59, when a press is still refused. The next
  // 1.1 s pass the minute, and the same press goes out.
  await wait(39_000)
  await betslip.placebet()
  expect([sent.length, statuses()]).toEqual([1, ['UNKNOWN', 'NOT_PLACED']])
  await wait(1100)
  await betslip.placebet()
  expect([sent.length, statuses().at(-1)]).toEqual([2, 'SUCCESS'])
})

// The three forms in which a refusal may arrive have to be read before the HTTP status is judged.
// Otherwise a clear refusal would count as unknown and hold the selection back.
test.each([
  ['results', results(rejected('STAKE_LIMIT', 2)).reply],
  ['an error record', { Error: { code: 'STAKE_LIMIT' } }],
  ["the newer services' error type", { errType: 'STAKE_LIMIT', details: '' }],
])('a refusal by %s counts as one, although it comes with status 400', async (_, reply) => {
  answers = [{ status: 400, reply }]
  betslip.betslip.singles[0]?.onStakeChange('5')
  await betslip.placebet()
  expect([statuses(), unconfirmedCount()]).toEqual([['REJECTED'], 0])
  expect(betslip.rejectionReason).toMatch('betslip.error.stake_limit')
})

/**
 * Gives each listed bet a ticket of its own, as `findInAccount` takes bets with the same ticket
 * for one slip.
 */
let lastTicket = 0

/** A $5 single on selection 1, as the account lists it. */
const accountBet = (more: object = {}) => ({
  id: 70,
  betSlipId: ++lastTicket,
  betTime: Date.now(),
  type: 'SINGLE',
  stake: { amount: 5 },
  parts: { betPart: [{ selectionId: 1, selection: { name: 'Lions' } }] },
  ...more,
})

test('an identical bet that already had its receipt is not taken for the lost one', async () => {
  const first = accountBet()
  // The reply names the ticket, which is what later tells the two equal bets apart:
  // `findInAccount` skips tickets that are in `earlierTickets`. The results stand here without
  // `PlaceBetsResponse` around them, and are read all the same.
  answers = [{ reply: { betSlipId: first.betSlipId, betPlacementResult: [accepted] } }, 'nothing']
  openBets = [first]
  for (let bet = 0; bet < 2; bet++) {
    betslip.betslip.singles[0]?.onStakeChange('5')
    await betslip.placebet()
    await wait(1000)
  }
  await wait(90_000)
  expect(statuses()).toEqual(['SUCCESS', 'UNKNOWN', 'NOT_PLACED'])
})

// The differences are functions because the request number and the time exist only once the bet is
// sent. In the last case the pick is equal but the costs are not: 500 cents were asked for and 0
// are listed.
test.each([
  ['names another request', () => ({ reqId: bodies()[0]!.reqId + 1 })],
  ['is two days old', () => ({ betTime: Date.now() - 48 * 60 * 60_000 })],
  ['was refused', () => ({ betStatus: 'REJECTED' })],
  ['was a free bet', () => ({ stake: { amount: 0 } })],
])('an equal bet that %s is not taken for the lost one', async (_, difference) => {
  answers = ['nothing']
  betslip.betslip.singles[0]?.onStakeChange('5')
  await betslip.placebet()
  openBets = [accountBet(difference())]
  await wait(90_000)
  expect(statuses()).toEqual(['UNKNOWN', 'NOT_PLACED'])
})

test.each([0, 5])('a lost free bet of $5 is found where its stake is listed as %i', async (amount) => {
  const freebet = { bonusStakes: [{ currency: 'USD', amount: 5 }], betTypes: ['SINGLE'] }
  core.bonuses.update([{ accountBonusId: 1, bonus: { id: 1, freebet } }])
  betslip.betslip.singles[0]?.onBonusSelect(1)
  answers = ['nothing']
  await betslip.placebet()
  // The bonus is gone before the account lists the bet, as it would be once used. The search
  // therefore has to work from the bonus stake in the stored request and not from the bonuses at
  // hand.
  core.bonuses.update([])
  openBets = [accountBet({ stake: { amount } })]
  await wait(5000)
  expect([bodies()[0]?.bets.bet[0]?.stake.amount, statuses()]).toEqual(['0.00', ['UNKNOWN', 'ALREADY_PLACED']])
})

test.each([
  ['is listed a moment after the other', [2], ['ACCEPTED', 'ACCEPTED']],
  ['is never listed', [], ['ACCEPTED', 'REJECTED']],
])('of two lost bets, one that %s is not told as refused too early', async (_, late, outcome) => {
  answers = ['nothing']
  for (const single of betslip.betslip.singles) single.onStakeChange('5')
  await betslip.placebet()
  const first = accountBet()
  openBets = [first]
  // `findInAccount` would already count the second bet as rejected here. Nine seconds at most have
  // passed, so the partial answer has to be held back until the 15 s are over.
  await wait(8000)
  expect(statuses()).toEqual(['UNKNOWN'])
  // The late bet copies the ticket and time of the first, which puts both on one slip. With a
  // ticket of its own it would be left out of the answer.
  openBets.push(...late.map((selectionId) => ({ ...first, id: 71, parts: { betPart: [{ selectionId }] } })))
  await wait(8000)
  const reply = told.mock.lastCall?.[1] as { PlaceBetsResponse: { betPlacementResult: { status: string }[] } }
  expect(reply.PlaceBetsResponse.betPlacementResult.map(({ status }) => status)).toEqual(outcome)
})

describe('after an unanswered bet', () => {
  const reqIds = () => bodies().map(({ reqId }) => reqId)

  // Runs after the outer setup, so each test here starts one second after a $5 single on selection
  // 1 got no answer.
  beforeEach(async () => {
    answers = ['nothing']
    betslip.onPlaceBetCallback = (status, reply) => {
      // The warning is recorded as it stands during the call, since later steps may replace it.
      told(status, reply, betslip.warningMessage)
      if (status === 'ALREADY_PLACED') betslip.clear()
    }
    betslip.betslip.singles[0]?.onStakeChange('5')
    await betslip.placebet()
    await wait(1000)
  })

  test('once it shows in the account it gets its receipt and leaves the slip, without a press', async () => {
    // The first bet is on the same pick but costs 600 cents instead of 500, so the search has to
    // pass over it and take the one with id 70.
    openBets = [accountBet({ stake: { amount: 6 }, id: 69 }), accountBet()]
    await wait(5000)
    expect(told.mock.lastCall?.slice(0, 2)).toMatchObject([
      'ALREADY_PLACED',
      results({ betId: 70, totalStake: 5, betPartPlacementResult: [{ selectionName: 'Lions' }] }).reply,
    ])
    expect([sent.length, [...betslip.selections.keys()], unconfirmedCount()]).toEqual([1, ['2'], 0])
  })

  // `findInAccount` checks for undefined, so a null has to be gone before it gets there. An absent
  // time counts as new, an absent ticket gives way to the time, and an absent stake matches
  // whatever was asked.
  test.each([{}, { betSlipId: null, teaserPrice: null }, { betTime: null }, { stake: { amount: null } }])(
    'it is found on a server that sends null for its request, and %j',
    async (more) => {
      openBets = [accountBet({ reqId: null, ...more })]
      await wait(5000)
      expect(statuses()).toEqual(['UNKNOWN', 'ALREADY_PLACED'])
    },
  )

  // At 9 s a pending bet is still left open. By 17 s the 15 s are over, and one that is still
  // pending counts as placed: calling it lost would invite a second payment.
  test.each([
    ['ACCEPTED', 'ALREADY_PLACED'],
    ['REJECTED', 'NOT_PLACED'],
    ['PENDING', 'ALREADY_PLACED'],
  ])('while it is pending nothing is told; then it is %s', async (betStatus, outcome) => {
    const bet = accountBet({ betStatus: 'PENDING' })
    openBets = [bet]
    await wait(8000)
    expect(statuses()).toEqual(['UNKNOWN'])
    openBets = [{ ...bet, betStatus }]
    await wait(8000)
    expect(statuses()).toEqual(['UNKNOWN', outcome])
  })

  // The bet has no id, ticket or `selectionId`, so the pick comes from `selection.id` and the slip
  // from the time. The time and the stake come as texts, and the two broken entries must not spoil
  // the rest of the list.
  test('it is found among unreadable bets, by no more than its texts', async () => {
    const leg = { selection: { id: '1' } }
    const bet = {
      type: 'SINGLE',
      betTime: new Date().toISOString(),
      stake: { amount: '5.00' },
      parts: { betPart: [leg] },
    }
    openBets = [{ id: 1 }, 'x' as never, bet]
    await wait(5000)
    expect(statuses()).toEqual(['UNKNOWN', 'ALREADY_PLACED'])
  })

  // By the device's clock the listed bet is three days old and would fail the test for new bets.
  // The server's date in the response headers makes up for the difference.
  test('it is found by a device whose clock is three days ahead', async () => {
    clockError = 3 * 24 * 60 * 60_000
    openBets = [accountBet({ betTime: Date.now() - clockError })]
    await wait(90_000)
    clockError = 0
    expect(statuses()).toEqual(['UNKNOWN', 'ALREADY_PLACED'])
  })

  // Neither the time nor the stake fits any more: 2.5 is listed where 5 was asked. A matching
  // `reqId` is looked for first and needs neither of them.
  test('it is found by its request although the clock was a day ahead and half of it is cashed out', async () => {
    jest.setSystemTime(Date.now() - 24 * 60 * 60_000)
    openBets = [accountBet({ reqId: reqIds()[0], stake: { amount: 2.5 } })]
    await wait(90_000)
    expect(statuses()).toEqual(['UNKNOWN', 'ALREADY_PLACED'])
  })

  // The other stake doesn't make it harmless, because the lost bet may still arrive and the
  // customer would then hold both. The first `NOT_PLACED` is for the held press, the second for
  // the lost bet once its time is up.
  test('another stake on the selection waits until it can no longer arrive', async () => {
    answers = [results(accepted)]
    betslip.betslip.singles[0]?.onStakeChange('6')
    await betslip.placebet()
    expect([sent.length, betslip.warningMessage]).toEqual([1, 'betslip.unconfirmed.pending'])
    await wait(15_000)
    expect(betslip.warningMessage).toBe('Selection 1: betslip.unconfirmed.not_placed')
    await betslip.placebet()
    expect([new Set(reqIds()).size, statuses()]).toEqual([2, ['UNKNOWN', 'NOT_PLACED', 'NOT_PLACED', 'SUCCESS']])
  })

  // Time alone settles nothing. A bet counts as not placed only after the account has been read
  // without it.
  test("nothing goes out on its selection while the account's bets can't be read, however long", async () => {
    openBets = undefined
    await wait(60 * 60_000)
    await betslip.placebet()
    expect([sent.length, betslip.warningMessage]).toEqual([1, 'betslip.unconfirmed.not_checked'])
  })

  // The press first settles the lost bet. The $7 single keeps its stake but doesn't go out with
  // it, and the warning must already be set when the callback runs, which is why it is the third
  // argument.
  test('a press that finds it shows its receipt and sends nothing else, and the customer is told', async () => {
    openBets = [accountBet()]
    betslip.betslip.singles[1]?.onStakeChange('7')
    await betslip.placebet()
    expect([sent.length, [...betslip.selections.keys()], stakes()[0]]).toEqual([1, ['2'], '7'])
    expect(told.mock.lastCall).toEqual(['ALREADY_PLACED', expect.anything(), 'betslip.unconfirmed.others_not_sent'])
  })

  test('bets on other selections go out meanwhile', async () => {
    answers = [results(accepted)]
    betslip.betslip.singles[0]?.onStakeChange('')
    betslip.betslip.singles[1]?.onStakeChange('7')
    await betslip.placebet()
    expect([sent.length, statuses()]).toEqual([2, ['UNKNOWN', 'SUCCESS']])
  })

  test("another account's unconfirmed bets are not used, and wait for their owner", async () => {
    const own = accountBet()
    setCustomer()
    setCustomer({ accountId: 1002, token: 'other' })
    ;[answers, openBets] = [[results(accepted)], [accountBet({ id: 99 })]]
    // Account 1002 lists an equal bet, and these five seconds would be enough to find it if the
    // search were not limited to the owner of the lost one.
    await wait(5000)
    press(1)
    betslip.betslip.singles[0]?.onStakeChange('5')
    await betslip.placebet()
    expect([statuses(), new Set(reqIds()).size, bodies()[1]?.accountId]).toEqual([['UNKNOWN', 'SUCCESS'], 2, 1002])

    openBets = [own]
    setCustomer()
    setCustomer({ accountId: 1001, token: 'token' })
    await wait(10)
    expect(statuses().at(-1)).toBe('ALREADY_PLACED')
  })

  // A stored entry without `names` has to be read with an empty list. If it were dropped, nothing
  // would hold back a second bet on the same selection.
  test('an earlier release has stored it without names, and it still is not paid again', async () => {
    const [text] = [...stored.values()]
    stored.set('betslip.placements.77', text!.replace(/"names":[^\]]+\],/, ''))
    expect(await new PlacementLog(77).list()).toMatchObject([{ names: [] }])
  })

  // The count comes first for a reason: without a stored entry the search for the text would
  // succeed on nothing.
  test('the stored copy holds no proof of the location', () => {
    expect([unconfirmedCount(), [...stored.values()].join().includes('near')]).toEqual([1, false])
  })
})

test('only the customer who has pressed waits for the answer, also after a new login', async () => {
  answers = ['silence', results(accepted)]
  betslip.betslip.singles[0]?.onStakeChange('5')
  // Not awaited, because the silent request would end only when the clock is moved on. The 100 ms
  // after it let the request go out under the first customer.
  void betslip.placebet()
  await wait(100)
  setCustomer({ accountId: 2002 })
  press(3)
  betslip.betslip.singles[0]?.onStakeChange('7')
  await betslip.placebet()
  expect([bodies().map(({ accountId }) => accountId), statuses()]).toEqual([[1001, 2002], ['SUCCESS']])
  setCustomer({ accountId: 1001 })
  expect(betslip.placebetStatus).toBe('PLACING')
})

test('a customer who logs out before the answer gets the receipt after the next login', async () => {
  const late = {
    get reply() {
      setCustomer()
      return results(accepted).reply
    },
  }
  answers = [late]
  betslip.betslip.singles[0]?.onStakeChange('5')
  await betslip.placebet()
  // The answer arrives when nobody is logged in, so no callback is made and the stake stays. The
  // placement is settled through the account after the next login, and the stake is then emptied
  // even though this callback doesn't clear the slip.
  expect([statuses(), stakes()[0], betslip.placeBetInProgress]).toEqual([[], '5', false])
  setCustomer({ accountId: 1001, token: 'token' })
  await wait(1000)
  // The server lists it a moment after it has accepted it.
  openBets = [accountBet()]
  await wait(5000)
  expect([statuses(), stakes()[0], sent.length]).toEqual([['ALREADY_PLACED'], '', 1])
})

const endSession = () => setCustomer()
const refuseSession = () => {
  sessionInputs.keepAlive = async () => Promise.reject(new RefusedError({ Error: { code: 'NOT_LOGGED_IN' } }))
}

// A receipt told in the background may not have been seen, so it is kept until the customer is
// back with a valid session. A refusal has cost nothing and is told once.
test.each([
  ['receipt', 'ends there: the next login shows it', accepted, endSession, ['SUCCESS', 'ALREADY_PLACED']],
  ['receipt', 'is over on the return: the next login shows it', accepted, refuseSession, ['SUCCESS', 'ALREADY_PLACED']],
  ['refusal', 'ends there: the next login asks for nothing', rejected('STAKE_LIMIT'), endSession, ['REJECTED']],
])('a %s comes in the background, and the session %s', async (_kind, _end, result, end, expected) => {
  const { keepAlive } = sessionInputs
  const bet = accountBet()
  answers = [{ reply: { betSlipId: bet.betSlipId, betPlacementResult: [result] } }]
  betslip.betslip.singles[0]?.onStakeChange('5')
  core.global.backgrounded = true
  await betslip.placebet()
  end()
  core.global.backgrounded = false
  await wait(100)
  expect(config.accountId).toBe('')
  sessionInputs.keepAlive = keepAlive
  openBets = result === accepted ? [bet] : []
  setCustomer({ accountId: 1001, token: 'next' })
  await wait(100)
  expect([statuses(), unconfirmedCount()]).toEqual([expected, 0])
})

test.each([
  ['the same customer', '1001', ['1', '2', '3']],
  ['a different account', '1002', ['3']],
])("%s logs in after a visitor has added a pick to the last customer's slip", (_, accountId, legs) => {
  // The same customer gets the old legs and the visitor's pick together. For another account the
  // old legs go, and the pick added after the logout stays.
  setCustomer()
  press(3)
  setCustomer({ accountId })
  expect([...betslip.selections.keys()]).toEqual(legs)
})

// A late one may be for a copy that the browser has sent. The others may come from a server or a gateway in trouble.
describe.each<[string, Answer]>([
  ['comes late', { ...results(rejected('INSUFFICIENT_FUNDS')), delay: 1500 }],
  ['comes with a 5xx', { status: 500, reply: { errType: 'INSUFFICIENT_FUNDS' } }],
  ['has results and a 5xx', { status: 500, ...results(rejected('INSUFFICIENT_FUNDS')) }],
  ['is a mere text', { reply: { error: 'INSUFFICIENT_FUNDS' } }],
])('a refusal that %s', (_, answer) => {
  // A refusal of this kind needs the account's word. If the bet is listed the refusal is dropped,
  // if not it counts at once with its reason, and if the lists can't be read the placement stays
  // stored as unknown.
  test.each([
    ['has the bet', () => [accountBet()], 'ALREADY_PLACED', 0],
    ['lacks it', () => [], 'REJECTED', 0],
    ["can't be read", () => undefined, 'UNKNOWN', 1],
  ])('counts for what the account says: it %s', async (_case, list, status, unconfirmed) => {
    answers = [answer]
    openBets = list()
    betslip.betslip.singles[0]?.onStakeChange('5')
    void betslip.placebet()
    await wait(2000)
    expect([statuses(), unconfirmedCount()]).toEqual([[status], unconfirmed])
    expect(betslip.rejectionReason).toMatch(status === 'REJECTED' ? /insufficient_funds/ : /^$/)
  })
})

// The server may have accepted the bets before it fails, or before it checks the session again.
test.each<[string, Answer, boolean]>([
  ['a reason', results(rejected('LIVE_SUSPENSION')), true],
  ['a reason for the whole request', { reply: { errType: 'INSUFFICIENT_FUNDS' } }, true],
  ['nothing', results(rejected('')), false],
  ['an earlier copy', results(rejected('DUPLICATE_BET')), false],
  ['a timeout', results(rejected('BETRADAR_MTS_TIMEOUT')), false],
  ['a timeout for the whole request', { reply: { Error: { code: 'TIMEOUT' } } }, false],
  ['a failure', results(rejected('INTERNAL_SERVER_ERROR')), false],
  ['the session', { reply: { Error: { code: 'NOT_LOGGED_IN' } } }, false],
  ['the session, in the newer form', { reply: { errType: 'NOT_LOGGED_IN' } }, false],
  ['the session, by the HTTP status', { status: 401, reply: { errType: 'DENIED' } }, false],
])('on a phone, a late refusal that names %s, while the account can’t be read', async (_, answer, counts) => {
  // Without copies in play, a late refusal with a real reason can count by itself. Reasons that
  // leave open whether the bet was taken, such as a timeout, a duplicate or the session, still end
  // as unknown.
  const sendsCopies = jest.replaceProperty(platform, 'sendsCopies', false)
  answers = [{ ...(answer as object), delay: 6000 } as Answer]
  openBets = undefined
  betslip.betslip.singles[0]?.onStakeChange('5')
  void betslip.placebet()
  await wait(6500)
  sendsCopies.restore()
  expect([statuses(), unconfirmedCount()]).toEqual(counts ? [['REJECTED'], 0] : [['UNKNOWN'], 1])
})

test('a bet in play that is refused late gets its reason although the lists are slow', async () => {
  answers = [{ ...results(rejected('SUSPENDED')), delay: 6000 }]
  listDelay = 5000
  betslip.betslip.singles[0]?.onStakeChange('5')
  void betslip.placebet()
  // The reply comes after 6 s, and a list asked for then arrives at 11 s at the earliest. The
  // reason has to survive that wait.
  await wait(16_000)
  listDelay = 0
  expect([statuses(), betslip.rejectionReason]).toEqual([['REJECTED'], expect.stringContaining('suspended')])
})

test('a refusal of the whole request places nothing', async () => {
  const reply = { Error: { code: 'GEOLOCATION' } }
  answers = [{ reply }]
  betslip.betslip.singles[0]?.onStakeChange('5')
  await betslip.placebet()
  expect([told.mock.calls, betslip.rejectionReason, stakes()[0], unconfirmedCount()]).toEqual([
    [['REJECTED', reply]],
    expect.any(String),
    '5',
    0,
  ])
})

test('after the login for a session that was over, the next press is a new one, at the odds accepted meanwhile', async () => {
  answers = [{ reply: { Error: { code: 'NOT_LOGGED_IN' } } }, results(accepted)]
  betslip.betslip.singles[0]?.onStakeChange('5')
  await betslip.placebet()
  setCustomer()
  setCustomer({ accountId: 1001, token: 'next' })
  offer(1, { price: 2_500_000 })
  await wait(100)
  expect(betslip.placebetStatus).toBe('ACCEPT_ODDS_CHANGES')
  // The first of these presses accepts the new price and sends nothing, the second places the bet.
  // Together with the refused one that makes two requests.
  await betslip.placebet()
  await betslip.placebet()
  expect([sent.length, statuses().at(-1)]).toEqual([2, 'SUCCESS'])
  expect(JSON.stringify(bodies()[1])).toContain('"odds":{"decimal":2.5}')
})

describe('a refusal for the session that comes late, and may be for the copy of a bet that was placed', () => {
  beforeEach(async () => {
    const late = {
      get reply() {
        // A getter can't await, so the clock is moved synchronously: the reply is two seconds late
        // without any timer for the test to run.
        jest.advanceTimersByTime(2000)
        return { Error: { code: 'NOT_LOGGED_IN' } }
      },
    }
    answers = [late, results(accepted)]
    betslip.betslip.singles[0]?.onStakeChange('5')
    await betslip.placebet()
  })

  test('has the account asked', async () => {
    openBets = [accountBet()]
    await wait(3000)
    expect([statuses(), sent.length, unconfirmedCount()]).toEqual([['UNKNOWN', 'ALREADY_PLACED'], 1, 0])
  })

  test('leaves the selection to another stake soon after the login', async () => {
    setCustomer()
    setCustomer({ accountId: 1001, token: 'next' })
    betslip.betslip.singles[0]?.onStakeChange('6')
    await wait(5000)
    await betslip.placebet()
    expect([sent.length, betslip.warningMessage]).toEqual([1, 'betslip.unconfirmed.pending'])
    // With the 2 s of the reply and the 5 s above, this passes the 15 s for which the first bet
    // may still turn up.
    await wait(10_000)
    await betslip.placebet()
    expect([sent.length, statuses().at(-1)]).toEqual([2, 'SUCCESS'])
  })
})

// The refusal was for the old token while a new one is already there, so the customer needs no new
// login. The body is repeated unchanged, with the same `reqId`, and the callback hears of the
// success alone.
test('a bet that is refused for a token just renewed is sent again, with the new one', async () => {
  const late = {
    get reply() {
      setCustomer({ accountId: 1001, token: 'renewed' })
      return { Error: { code: 'NOT_LOGGED_IN' } }
    },
  }
  answers = [late, results(accepted)]
  betslip.betslip.singles[0]?.onStakeChange('5')
  await betslip.placebet()
  expect([statuses(), sent.map(({ headers }) => headers.sessionToken)]).toEqual([['SUCCESS'], ['token', 'renewed']])
  expect(sent[1]?.text).toBe(sent[0]?.text)
})

test("the server's location message is shown; missing documents open the upload", async () => {
  const response = {
    betPlacementResult: [rejected('GEOCOMPLY_REJECTED')],
    geolocationFailureDetails: 'Turn off the VPN',
  }
  answers = [{ reply: { PlaceBetsResponse: response } }, results(rejected('NO_VALID_DOCUMENT'))]
  betslip.betslip.singles[0]?.onStakeChange('5')
  await betslip.placebet()
  expect([betslip.rejectionReason, core.kyc.isOpenUploadModal]).toEqual(['Turn off the VPN', false])
  await betslip.placebet()
  expect(core.kyc.isOpenUploadModal).toBe(true)
})

describe("the app's own checks", () => {
  test('a message stops the bet', async () => {
    betslip.beforePlaceBet = async () => 'You are taking a time-out'
    betslip.betslip.singles[0]?.onStakeChange('5')
    await betslip.placebet()
    expect([sent.length, betslip.rejectionReason, betslip.placebetStatus]).toEqual([
      0,
      'You are taking a time-out',
      'PLACE_BET',
    ])
  })

  test.each<[string, () => void]>([
    ['a stake', () => betslip.betslip.singles[0]?.onStakeChange('50')],
    ['a price', () => void offer(1, { price: 1_500_000 })],
  ])('%s that changes meanwhile is not placed', async (_, change) => {
    // The empty text means that the hook has no objection. The bet is stopped because it no longer
    // equals the one pressed for: 50 instead of 5, or a price of 1.5.
    betslip.beforePlaceBet = async () => (change(), '')
    betslip.betslip.singles[0]?.onStakeChange('5')
    await betslip.placebet()
    expect([sent.length, betslip.placeBetInProgress, statuses()]).toEqual([0, false, ['NOT_PLACED']])
    expect(betslip.rejectionReason).toBe('betslip.changed_before_sending')
  })

  // The hook raises no objection here either, so the customer has to be checked again after it.
  // Nothing may be stored, as nothing was sent.
  test('a logout meanwhile stops the bet', async () => {
    betslip.beforePlaceBet = async () => (setCustomer(), '')
    betslip.betslip.singles[0]?.onStakeChange('5')
    await betslip.placebet()
    expect([sent.length, betslip.placeBetInProgress, unconfirmedCount()]).toEqual([0, false, 0])
  })

  test('a check that fails places nothing', async () => {
    jest.spyOn(console, 'warn').mockImplementationOnce(() => undefined)
    betslip.beforePlaceBet = () => Promise.reject(new Error('no location'))
    betslip.betslip.singles[0]?.onStakeChange('5')
    await betslip.placebet()
    expect([sent.length, betslip.rejectionReason]).toEqual([0, 'betslip.error.betslip_failure'])
  })
})

test('the maximum stake comes from the server', async () => {
  const [single] = betslip.betslip.singles
  answers = [{ reply: { Double: 250 } }, { reply: { Double: 0 } }, { reply: { Error: { code: 'X' } } }]
  jest.spyOn(console, 'warn').mockImplementationOnce(() => undefined)
  // The answers are 250, 0 and an error. The last two leave the stake at 250.00, and the next good
  // answer removes the message again.
  for (let ask = 0; ask < 3; ask += 1) if (single) await betslip.setMaxAllowedStake(single)
  expect([single?.stake, single?.rejectionReason]).toEqual(['250.00', expect.stringContaining('betslip_failure')])
  answers = [{ reply: { Double: 250 } }]
  if (single) await betslip.setMaxAllowedStake(single)
  expect([single?.rejectionReason, betslip.rejectionReason, betslip.warningMessage]).toEqual(['', '', ''])
  // This request is a form with the bets as JSON in one field, so `bodies()` can't read it. The
  // stake was still empty at the first question, and the bet is sent with 1.00.
  const form = new URLSearchParams(sent[0]?.text)
  expect([sent[0]?.path, form.get('sessionToken')]).toEqual(['/sportsbook/v1/api/getMaxAllowedBetStake', 'token'])
  expect(JSON.parse(form.get('bets') ?? '')).toMatchObject({
    PlaceBetsRequest: { bets: { bet: [{ type: 'SINGLE', stake: { amount: '1.00' } }] } },
  })
})
