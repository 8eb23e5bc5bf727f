/*
 * Runs a bet builder session against a fake backend and checks what the classic slip would show at
 * each stage. The first test chooses an event, starts, adds legs, passes the limit and stops; the
 * second tries an event without terms. Both use the same shared stores.
 */
import { core } from '@/core'
import { startCore } from '@/core/test/fakeBackend'
import { offer } from '@/core/test/slip'
import { startLowerFeatures } from '@/test/startLowerFeatures'
import { betBuilderStore } from './betBuilderStore'
import { classicBets } from './bets/classicBets'
import { selectionController } from './selectionController'

const terms = { available: true, maxLegs: 2, discount: 0.9, groups: [] }
const leg = (id: number, more: object = {}) => offer(id, { eventId: 500, buildABetEligible: true, ...more })

beforeAll(startLowerFeatures)

beforeAll(() => startCore({ 'sgp/500': terms }))

test('selections of one event become one bet, on a slip that holds nothing else', async () => {
  // An ordinary selection goes in first, to show that starting empties the slip.
  selectionController.addSelection(offer(1))
  const legs = [leg(2), leg(3), leg(4)]
  betBuilderStore.setEvent(legs[0]!.event!)
  await betBuilderStore.start()
  expect([betBuilderStore.building, core.betslip.selections.size]).toEqual([true, 0])

  legs.slice(0, 2).forEach(selectionController.addSelection)
  const bet = classicBets.builderBet
  bet?.setTotalStake(10)
  // The discount scales only the profit: two legs at 2.0 make 4, and 1 + 3 × 0.9 = 3.7, so a stake
  // of 10 returns 37.
  expect([betBuilderStore.odds, bet?.odds, bet?.totalReturns, betBuilderStore.warning]).toEqual([3.7, 3.7, 37, ''])
  // The stake survives a price move.
  leg(2, { price: 3_000_000 })
  // With one leg at 3.0: 1 + (6 - 1) × 0.9 = 5.5.
  expect([betBuilderStore.odds, classicBets.builderBet?.stake]).toEqual([5.5, '10'])

  // The third leg exceeds `maxLegs`, so the price and the bet both go.
  selectionController.addSelection(legs[2]!)
  expect([betBuilderStore.odds, classicBets.builderBet, betBuilderStore.warning]).toEqual([
    0,
    undefined,
    expect.stringContaining('selection limit exceeded'),
  ])
  betBuilderStore.stop()
  expect([betBuilderStore.building, core.betslip.selections.size]).toEqual([false, 0])
})

test('the builder does not start on an event without terms', async () => {
  jest.spyOn(console, 'warn').mockImplementationOnce(() => undefined)
  betBuilderStore.setEvent(offer(9).event!)
  await betBuilderStore.start()
  expect([betBuilderStore.building, betBuilderStore.event]).toEqual([false, undefined])
})
