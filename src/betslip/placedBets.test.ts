/*
 * Checks how a placement reply becomes the bets of a receipt, and how bet types are named. The
 * first table feeds `readPlacement` one accepted result at a time, from nearly empty to boosted.
 * The second gives it replies that are no placement at all, and the last calls the naming
 * directly.
 */
import { installTexts } from '@/test/installTexts'
import { BetTypeCalculator } from './bets/BetTypeCalculator'
import { readPlacement } from './placedBets'

beforeAll(installTexts)

/**
 * One leg's placement result. The defaults put legs in the same game, so a row names an event only
 * when it needs a second one.
 */
const part = (selectionId: number, eventName = 'Hawks @ Bears', winType = 'WIN') => ({
  selectionId,
  eventName,
  winType,
})
/**
 * Wraps a single leg in the nesting of the reply's `bet` member, with basketball as its sport.
 */
const legs = (leg: object) => ({ parts: { betPart: [{ sport: { code: 'BASKETBALL' }, ...leg }] } })

// Each row has a name, the members of the result and the receipt fields they must give. For each
// way, the WIN and PLACE results of selection 5 merge into one part. The parlay has three parts
// over two event names, which makes it "3 SGP+". The teaser takes its 2 from the parts and its 6
// from the leg's `teaserAdjust`.
test.each<[string, object, object]>([
  ['nothing but its status', {}, { id: '', displayedBetType: '', totalStake: 0, potentialPayout: 0 }],
  ['empty members', { betType: 'SINGLE', bet: null, betPartPlacementResult: null }, { id: 'SINGLE', betParts: [] }],
  [
    'each way',
    {
      betType: 'SINGLE',
      bet: { winType: 'EACH_WAY' },
      betPartPlacementResult: [part(5), part(5, 'Hawks @ Bears', 'PLACE')],
    },
    { id: '5', isEachWay: true, betParts: [part(5)] },
  ],
  [
    'unreadable place terms',
    { bet: legs({ placeTerms: { numPlaces: {} } }) },
    { betPartsHistory: [{ sport: { code: 'BASKETBALL' } }] },
  ],
  [
    'a teaser',
    {
      betType: 'MULTIPLE',
      bet: { teaserPrice: -110, ...legs({ teaserAdjust: 6 }) },
      betPartPlacementResult: [part(5), part(6)],
    },
    { id: 'TEASER_BASKETBALL', displayedBetType: '2 Team Teaser - 6 Points' },
  ],
  [
    'a same-game parlay over two games',
    {
      betType: 'MULTIPLE',
      bet: { buildABet: true },
      betPartPlacementResult: [part(5), part(6), part(7, 'Gulls @ Owls')],
    },
    { id: 'MULTIPLE', displayedBetType: '3 SGP+' },
  ],
  [
    'a boosted bet',
    { betType: 'SYSTEM_2', potentialPayout: 20, potentialTotalPayout: 24, potentialBonusWinnings: 4 },
    { id: 'SYSTEM_2', potentialPayout: 20, potentialTotalPayout: 24, potentialBonusWinnings: 4 },
  ],
])('an accepted bet has its receipt: %s', (_, result, receipt) => {
  const { accepted, rejected } = readPlacement({ betPlacementResult: [{ status: 'ACCEPTED', ...result }] })
  expect([accepted.length, rejected]).toEqual([1, []])
  // Compares only the fields that the row names, so other members of the receipt may differ
  // freely.
  expect(accepted[0]).toMatchObject(receipt)
})

// Unusable replies must give two empty lists and not throw. The last one has the right outer
// member, but its entries are not objects.
test.each([undefined, null, 'an error page', [], {}, { PlaceBetsResponse: null }, { betPlacementResult: [null, 'x'] }])(
  'a reply that is not a placement has no bets: %j',
  (reply) => expect(readPlacement(reply)).toEqual({ accepted: [], rejected: [] }),
)

// The number in a SYSTEM type is the size of each combination and not the count of legs: SYSTEM_2
// over 4 legs gives "2 Team Parlays". MULTIPLE has no number, so its name uses the count, and 3
// legs give "3 Team Parlay".
test.each([
  ['SYSTEM_2', 4, '2 Team Parlays'],
  ['SYSTEM_10', 12, 'TENFOLD'],
  ['SYSTEM_15', 16, 'ACCUMULATOR 15'],
  ['MULTIPLE', 3, '3 Team Parlay'],
  ['LUCKY_15', 4, 'LUCKY 15'],
  ['SUPER_GOLIATH', 9, 'SUPER GOLIATH'],
])('a bet placed as %s with %i legs is called %s', (type, count, name) =>
  expect(BetTypeCalculator.getDisplayName(type, count)).toBe(name),
)
