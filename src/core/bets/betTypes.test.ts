/*
 * Checks the bet tables in two ways: against subsets counted by brute force, which share no code
 * with the formulas, and against written-out offers, names and line orders. The brute-force test
 * also sends each bet through placementType and back through systemBetOf, so the two must stay
 * inverse to each other.
 */
import { betTypeCalculator, placementType, systemBetOf } from './betTypes'

const { getValidSystemBets, getCombinationsArray } = betTypeCalculator

/** Every subset of the positions, as a bit mask. */
const subsets = (count: number) => Array.from({ length: 2 ** count }, (_, mask) => mask)
/**
 * Mask 5 of 3 positions has bits 0 and 2 set and gives [0, 2]. Positions ascend, as in the lines
 * they are compared with.
 */
const positionsOf = (mask: number, count: number) =>
  Array.from({ length: count }, (_, position) => position).filter((position) => mask & (1 << position))

test.each([2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14])(
  'every bet of %i selections, counted by brute force',
  (count) => {
    const all = subsets(count).map((mask) => positionsOf(mask, count))
    for (const bet of getValidSystemBets(count)) {
      const { partsPerBet, fullCover, includesSingles, numberOfBets } = bet
      // A cover needs no upper bound here, as its longest line holds all the selections.
      const wanted = all.filter(({ length }) => {
        return fullCover ? length >= (includesSingles ? 1 : 2) : length === partsPerBet
      })
      const lines = getCombinationsArray(count, partsPerBet, fullCover, includesSingles)
      expect([bet.type, numberOfBets, lines.length]).toEqual([bet.type, wanted.length, wanted.length])
      // Compared as sets of strings such as "0,2", because masks come in another order than lines.
      // The length check above catches a repeated line, which a set would hide.
      expect(new Set(lines.map(String))).toEqual(new Set(wanted.map(String)))
      // Identity holds because the bets for a count are cached; a rebuilt but equal object would
      // fail.
      expect(systemBetOf(placementType(bet), count)).toBe(bet)
    }
  },
)

// The long rows sit at the limit of 560 lines: 16 selections make exactly 560 trebles, which stay,
// while 17 make 680, which go. With 12, the folds of 5 to 7 drop out but the 495 eightfolds
// return.
test.each([
  [1, ''],
  [2, 'DOUBLE 1/2'],
  [3, 'TREBLE 1/3, DOUBLE 3/2, TRIXIE 4/3 cover, PATENT 7/3 cover'],
  [
    7,
    'ACCUMULATOR_7 1/7, DOUBLE 21/2, TREBLE 35/3, FOURFOLD 35/4, FIVEFOLD 21/5, SIXFOLD 7/6, SUPER_HEINZ 120/7 cover',
  ],
  [12, 'ACCUMULATOR_12 1/12, DOUBLE 66/2, TREBLE 220/3, FOURFOLD 495/4, EIGHTFOLD 495/8, NINEFOLD 220/9'],
  [16, 'ACCUMULATOR_16 1/16, DOUBLE 120/2, TREBLE 560/3'],
  [17, 'ACCUMULATOR_17 1/17, DOUBLE 136/2'],
  [21, ''],
])('%i selections: %s', (count, offer) => {
  const texts = getValidSystemBets(count).map(
    ({ type, numberOfBets, partsPerBet, fullCover }) =>
      `${type} ${numberOfBets}/${partsPerBet}${fullCover ? ' cover' : ''}`,
  )
  expect(texts.join(', ')).toBe(offer)
})

test('full covers by their names', () => {
  const covers = Array.from({ length: 19 }, (_, position) => getValidSystemBets(position + 2)).flatMap((bets) =>
    bets.filter(({ fullCover }) => fullCover).map(({ type, numberOfBets }) => `${type} ${numberOfBets}`),
  )
  expect(covers.join(', ')).toBe(
    'TRIXIE 4, PATENT 7, YANKEE 11, LUCKY_15 15, CANADIAN 26, LUCKY_31 31, HEINZ 57, LUCKY_63 63, SUPER_HEINZ 120, ' +
      'GOLIATH 247, SUPER_GOLIATH 502',
  )
})

test('lines are in lexicographic order, the shorter ones of a cover first', () => {
  expect(getCombinationsArray(4, 2).join(' ')).toBe('0,1 0,2 0,3 1,2 1,3 2,3')
  expect(getCombinationsArray(3, 3, true, true).join(' ')).toBe('0 1 2 0,1 0,2 1,2 0,1,2')
})

test('names under which bets are placed', () => {
  expect(getValidSystemBets(4).map(placementType)).toEqual(['MULTIPLE', 'SYSTEM_2', 'SYSTEM_3', 'YANKEE', 'LUCKY_15'])
  expect(systemBetOf('SINGLE', 1)).toMatchObject({ numberOfBets: 1, partsPerBet: 1 })
  // A Yankee needs four legs, all four in one line are called "MULTIPLE" and not "SYSTEM_4", and a
  // single has one leg.
  expect([systemBetOf('YANKEE', 3), systemBetOf('SYSTEM_4', 4), systemBetOf('SINGLE', 2)]).toEqual([
    undefined,
    undefined,
    undefined,
  ])
})
