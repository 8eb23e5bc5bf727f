/*
 * Renders PlacedBetCard with bets that readPlacement makes from a server-shaped reply, and
 * compares the visible texts. The cases cover amounts with and without a boost, omitted amounts,
 * and the two layouts of a pre-built parlay.
 */
import { cleanup, render, screen } from '@testing-library/react'
import { appStore } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { readPlacement } from '@/betslip/placedBets'
import { overrideFeatures } from '@/config/features'
import { setCustomer } from '@/core/test/setCustomer'
import { PlacedBetCard } from './PlacedBetCard'

beforeAll(() => setCustomer({}))

/**
 * selectionId is a number here and a string in the bet's legs, so finding the market code depends
 * on a comparison as strings.
 */
const result = {
  status: 'ACCEPTED',
  betType: 'SINGLE',
  betId: 1,
  totalStake: 10,
  totalPrice: 2.5,
  potentialPayout: 25,
  betPartPlacementResult: [{ partNo: 1, selectionId: 7, selectionName: 'A, B ,C', marketName: 'Ready-made' }],
  bet: { parts: { betPart: [{ selectionId: '7', market: { code: 'SOCCER:FT:ACCA:3' } }] } },
}

function show(more: object): string[] {
  const { accepted } = readPlacement({ betSlipId: 99, betPlacementResult: [{ ...result, ...more }] })
  render(<PlacedBetCard bet={accepted[0]!} />)
  return [...document.querySelectorAll('[dir=auto]')].map(({ textContent }) => textContent)
}

beforeEach(() => Globals.setOddsType('MONEYLINE'))

const boosted = { totalStake: 2.5, totalPrice: 1.25, potentialBonusWinnings: 4, potentialTotalPayout: 29 }

// Decimal 2.5 wins 1.5 times the stake, hence +150; 1.25 wins a quarter of it, so 400 must be
// staked to win 100, hence -400.
test.each([
  [{}, 'Wager $10 Odds +150 Potential winnings $25.00'],
  [boosted, 'Wager $2.50 Odds -400 Potential winnings $25.00 Boost amount $4.00 Total payout $29.00'],
  [{ totalPrice: undefined, potentialPayout: undefined }, 'Wager $10 Odds - Potential winnings -'],
])('the amounts of an accepted bet with %j', (more, amounts) => {
  const texts = show(more)
  expect(texts.slice(texts.indexOf('Wager')).join(' ')).toBe(amounts)
})

test('a pre-built parlay lists its legs if the brand asks for that', () => {
  show({})
  expect(screen.getByText('A, B ,C')).toBeTruthy()
  // Without this the next show would also collect the first card's texts.
  cleanup()
  appStore.features = overrideFeatures({ markets: { preBuiltAccaCustomDisplay: true } })
  expect(show({})).toEqual(expect.arrayContaining(['PRE-BUILT SGP', 'A', 'B', 'C']))
})
