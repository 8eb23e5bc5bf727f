/*
 * Checks the bar's count and odds against the real slip, with offers from a fake backend. Each
 * case offers selections, presses them and reads the getters of one shared `bar`.
 */
import { Globals } from '@/base/Globals'
import { betslipStore } from '@/betslip/betslipStore'
import { core } from '@/core'
import { startCore } from '@/core/test/fakeBackend'
import { offer, press } from '@/core/test/slip'
import { BetslipBarPM } from './BetslipBarPM'

jest.mock('@/platform/devWarn')

const bar = new BetslipBarPM()

beforeAll(async () => {
  await startCore()
  Globals.setOddsType('DECIMAL')
})
// The slip outlives a test, so selections left in it would count in the next case.
beforeEach(() => core.betslip.clear())

// The default price reads 2.00 and 3_000_000 reads 3.00. Two games multiply to 6.00; two
// selections of one game add up to 5.00.
test.each([
  ['no selection', {}, '--'],
  ['one selection', { 1: {} }, '2.00'],
  ['a parlay', { 1: {}, 2: { price: 3_000_000 } }, '6.00'],
  ['selections of one game', { 3: { eventId: 5 }, 4: { eventId: 5, price: 3_000_000 } }, '5.00'],
])('the odds of %s', (_slip, records, odds) => {
  const ids = Object.entries(records).map(([id, record]) => Number(offer(Number(id), record).id))
  press(...ids)
  expect([bar.betsCount, bar.formattedOdds]).toEqual([ids.length, odds])
})

test('a selection at its starting price has no odds yet; a press opens the slip and closes it', () => {
  offer(1, { price: 0, isSPAvail: true })
  press(1)
  expect(bar.formattedOdds).toBe('--')
  bar.onBetslipHandleClick()
  expect(betslipStore.showModal).toBe(true)
  bar.onBetslipHandleClick()
  expect(betslipStore.showModal).toBe(false)
})
