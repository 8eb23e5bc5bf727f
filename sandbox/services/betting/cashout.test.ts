/*
 * Sells bets back before they are settled, in whole, in part or automatically, and checks the
 * offers and the money paid. Each test places its own bets for alex with place, moves prices
 * through setPrice and reads the offer again. The wallet is shared by all tests, so they compare
 * it with a balance noted earlier and not with fixed sums. The figures rest on one calculation:
 * stake times the price taken, divided by the current price, less 5 percent.
 */
import { sandboxForTests } from '@sandbox/test/client'
import { bet, comingEvents, pick, slipOf } from '@sandbox/test/slip'
import type { Selection } from '@sandbox/world/sports/model'

let sandbox: Awaited<ReturnType<typeof sandboxForTests>>
let sessionToken: string
/**
 * Counts the games already bet on, across all tests.
 */
let games = 0
beforeAll(async () => {
  sandbox = await sandboxForTests({ clock: { fixed: Date.now() } })
  // Prices stand still unless a test sets them, so offers can be calculated exactly.
  sandbox.world.prices.running = false
  ;({ sessionToken } = await sandbox.login('alex'))
})
// The test of refusals leaves the location check switched on, and this resets it for the next one.
beforeEach(() => void (sandbox.world.location.required = false))
afterAll(() => sandbox.close())

const account = () => sandbox.world.accounts.find('alex')!

/**
 * Changes one selection or its event through the control endpoint; the action in change says how.
 */
const steer = ({ record, market }: Selection, change: object) =>
  sandbox.control('event', { eventId: market.event.record.id, selectionId: record.id, ...change })
const setPrice = (selection: Selection, decimal: number) => steer(selection, { action: 'price', decimal })

/** $20 on the winners of games that no other test uses, at these prices. */
async function place(...prices: number[]) {
  const events = comingEvents(sandbox.world.sports).filter(({ markets }) => markets.some(({ kind }) => kind === 'ML'))
  // Walks backwards from the last game. As the counter only grows, no game is taken twice and a
  // price set in one test can't disturb another's bet.
  const legs = prices.map(() => pick(events.at(-++games), 'ML'))
  // Has to happen before the bet is placed, so that the slip carries these prices.
  for (const [i, leg] of legs.entries()) await setPrice(leg, prices[i]!)
  const { PlaceBetsResponse } = await sandbox.post('/bets-api/place', slipOf([bet(legs, 20)]), { sessionToken })
  return { id: PlaceBetsResponse.betPlacementResult[0].betId as number, leg: legs[0]! }
}

async function offer(id: number) {
  const reply = await sandbox.form('calculateCashout', { sessionToken, betIds: String(id) })
  return reply.CalculateCashoutResponse.cashoutResult[0]
}

/**
 * The full amount is the offer the customer has seen, and the other amount is the part of it to
 * sell. They are equal when the whole bet goes.
 */
const cashOut = (id: number, cashOutAmount: number, fullCashOutAmount: number, token = sessionToken, requestId = '') =>
  sandbox.post(`/bets-api/cashout/${id}/1`, { cashOutAmount, fullCashOutAmount, requestId }, { sessionToken: token })

test('an offer follows the prices of the legs that are still open', async () => {
  const { id, leg } = await place(2, 3)
  // Prices have not moved, so the offer is the stake of 20 less 5 percent.
  expect(await offer(id)).toMatchObject({ status: 'OK', cashoutValue: 19 })
  await setPrice(leg, 1.25)
  // The first leg fell from 2 to 1.25: 20 x 2 / 1.25 = 32, less 5 percent is 30.4.
  expect((await offer(id)).cashoutValue).toBe(30.4)
  // Settles only the second leg and leaves the first open. Its price of 3 is now certain, so the
  // offer triples to 91.2.
  sandbox.world.bets.settle(sandbox.world.bets.find(id)!, [undefined, 'WIN'])
  expect((await offer(id)).cashoutValue).toBe(91.2)
  await steer(leg, { action: 'suspend' })
  expect(await offer(id)).toMatchObject({ status: 'SUSPENDED' })
  expect(await cashOut(id, 91.2, 91.2)).toMatchObject({ rejectionCode: 'SELECTION_SUSPENDED' })
})

test('no demo bet is offered more than it can win', async () => {
  const { Bets } = await sandbox.form('getOpenBets', { sessionToken })
  for (const { id, potentialPayout } of Bets.bet)
    expect((await offer(id))?.cashoutValue ?? 0).toBeLessThanOrEqual(potentialPayout)
})

test('half is cashed out, sent twice and paid once, and the other half wins half the payout', async () => {
  // Noted before the bet, because the reserve has to return to this value once the bet is settled.
  const { reserve } = account()
  const { id } = await place(2)
  // Read after the stake has been paid, so only the cash-out and the winnings are added later.
  const cash = account().wallets.CASH!
  const sell = (requestId: string) => cashOut(id, 9.5, 19, sessionToken, requestId)
  const replies = await Promise.all([sell('one'), sell('one')])
  expect(replies).toMatchObject([{ status: 'SUCCESS', cashedOutAmount: 9.5 }, { status: 'SUCCESS' }])
  // Another request id is a new sale, not a repeat. It still names 19 as the full offer, while
  // only 9.5 is left.
  expect(await sell("another tab's")).toMatchObject({ rejectionCode: 'CASHOUT_WINNINGS_CHANGED' })
  expect((await offer(id)).cashoutValue).toBe(9.5)
  await sandbox.control('settle', { betId: id, result: 'WIN' })
  // In cents: 950 for the half sold, and 2000 because the remaining $10 win at a price of 2.
  expect([account().wallets.CASH, account().reserve]).toEqual([cash + 950 + 2000, reserve])
  const now = sandbox.world.clock.now()
  // The clock is fixed, so a window of one millisecond on either side is enough to find the bet.
  const { Bets } = await sandbox.form('getClosedBets', {
    sessionToken,
    from: new Date(now - 1).toISOString(),
    to: new Date(now + 1).toISOString(),
  })
  expect(Bets.bet.find((bet: { id: number }) => bet.id === id)).toMatchObject({ cashedOutAmount: 9.5, payout: 29.5 })
  expect(await cashOut(id, 9.5, 9.5)).toMatchObject({ rejectionCode: 'BET_CLOSED' })
})

test('a refused cash-out pays nothing', async () => {
  const { id } = await place(2)
  const cash = account().wallets.CASH
  // The customer claims an offer of 19.4, but the bet is worth 19, which the refusal reports.
  expect(await cashOut(id, 19.4, 19.4)).toMatchObject({
    rejectionCode: 'CASHOUT_WINNINGS_CHANGED',
    calculatedOfferAmount: 19,
  })
  // A negative amount, nothing at all, half a cent and more than the full offer are all invalid.
  for (const amount of [-1, 0, 1.005, 19.01]) expect((await cashOut(id, amount, 19)).Error.code).toBe('BAD_REQUEST')
  // Another customer's bet is reported as not found.
  expect((await cashOut(id, 19, 19, (await sandbox.login('sam')).sessionToken)).Error.code).toBe('NOT_FOUND')
  sandbox.world.location.required = true
  expect(await cashOut(id, 19, 19)).toMatchObject({ rejectionCode: 'LOCATION_DATA_NOT_AVAILABLE' })
  expect(account().wallets.CASH).toBe(cash)
})

test('after five partial cash-outs only a full one is left', async () => {
  const { id } = await place(2)
  const codes = []
  // Asks for a new offer each time, so that the sixth sale fails because of the count and not
  // because of an outdated amount.
  for (let i = 0; i < 6; i++) codes.push((await cashOut(id, 1, (await offer(id)).cashoutValue)).rejectionCode)
  expect(codes).toEqual([...Array(5).fill(undefined), 'TOO_MANY_PARTIAL_CASHOUTS'])
  // Selling all that is left is still possible after the limit on partial sales.
  const { cashoutValue } = await offer(id)
  expect(await cashOut(id, cashoutValue, cashoutValue)).toMatchObject({ status: 'SUCCESS' })
})

// Selling 9.5 of 19 halves both thresholds. Selling 18.98 leaves 2 of 1,900 cents, and plain
// scaling would bring both thresholds to about 0.02. The lower one has to end beneath the tiny
// remaining offer, or the next tick would sell the rest.
test.each([
  ['in half', 9.5, { stopLoss: 10, stopWin: 30 }, { stopLoss: 5, stopWin: 15 }],
  ['to a last cent', 18.98, { stopLoss: 18.99, stopWin: 19.01 }, { stopLoss: 0, stopWin: 0.02 }],
])('a partial cash-out %s scales the automatic one, which does not sell the rest', async (_, amount, set, scaled) => {
  const { id } = await place(2)
  await sandbox.post('/sportsbook/api/cashout/preorder', { betId: id, autocashoutOptions: set }, { sessionToken })
  await cashOut(id, amount, 19)
  // Gives the automatic cash-out its chance to fire; the bet must still be open afterwards.
  sandbox.world.cashouts.tick()
  const { settled, autoCashout } = sandbox.world.bets.find(id)!
  expect([settled, autoCashout]).toEqual([undefined, scaled])
})

test('an automatic cash-out that would sell the bet at once is refused', async () => {
  const { id } = await place(2)
  // On another device.
  await cashOut(id, 9.5, 19)
  // After half is sold the offer is 9.5, and a threshold equal to the offer already counts as
  // reached, from either side.
  for (const autocashoutOptions of [{ stopLoss: 9.5 }, { stopWin: 9.5 }])
    expect(
      await sandbox.post('/sportsbook/api/cashout/preorder', { betId: id, autocashoutOptions }, { sessionToken }),
    ).toMatchObject({ errType: 'THRESHOLD_REACHED' })
  sandbox.world.cashouts.tick()
  expect(sandbox.world.bets.find(id)!.settled).toBeUndefined()
})

// At 1.25 the offer rises to 30.4, above the stop-win of 30. At 4 it drops to 20 x 2 / 4 less 5
// percent, which is 9.5 and below the stop-loss of 10.
test.each([
  ['stop-win', 1.25, 3040],
  ['stop-loss', 4, 950],
])('an automatic cash-out fires at its %s, once', async (_, price, cents) => {
  const { id, leg } = await place(2)
  const cash = account().wallets.CASH!
  const autocashoutOptions = { stopLoss: 10, stopWin: 30 }
  await sandbox.post('/sportsbook/api/cashout/preorder', { betId: id, autocashoutOptions }, { sessionToken })
  // The offer is 19 and lies between the thresholds, so this tick must not sell.
  sandbox.world.cashouts.tick()
  expect(account().wallets.CASH).toBe(cash)
  await setPrice(leg, price)
  sandbox.world.cashouts.tick()
  // The second tick finds the bet sold and must not pay again.
  sandbox.world.cashouts.tick()
  expect(account().wallets.CASH).toBe(cash + cents)
})
