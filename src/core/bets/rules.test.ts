/*
 * Fixes the rules that decide whether legs may be combined, what same-game parlays and teasers
 * cost, when a bonus applies, and how the placement request is written. Small builders make a
 * valid default leg or bet, and each case overrides just the members it is about. Expected prices
 * and request texts are written out in full, so a change in rounding or member order shows up as a
 * failure.
 */
import type { BonusRule } from '@/core/wire/wireBonuses'
import { conflict } from './conflict'
import { placeRequest } from './placeRequest'
import { sameGame, sameGameParlay } from './sameGame'
import { readTeaserTable, teaser, teaserPoints } from './teaser'
import { brokenLimit, isUsable } from './usableBonus'

/**
 * Without a number the key is left out, and conflict then counts the leg as 1, which clashes with
 * any leg of its event.
 */
const leg = (eventId: number, relatedContigencyNum?: number) => ({
  eventId,
  ...(relatedContigencyNum !== undefined && { relatedContigencyNum }),
})

// In the last row the first two legs get along and the third clashes only with the second, so
// comparing with the first leg alone would not be enough.
test.each([
  ['different events', [leg(1), leg(2)], false],
  ['one event, not numbered', [leg(1), leg(1)], true],
  ['one event, different numbers', [leg(1, 2), leg(1, 3)], false],
  ['one of them numbered 1', [leg(1, 2), leg(1, 1)], true],
  ['the third like the second', [leg(1, 2), leg(1, 3), leg(1, 3)], true],
])('%s', (_, legs, expected) => {
  expect(conflict(legs)).toBe(expected)
})

/**
 * The group means that a moneyline and a handicap leg, 'ML' and 'AHCP', exclude each other.
 */
const terms = { available: true, maxLegs: 3, discount: 0.9, groups: [['ML', 'AHCP']] }
const own = (marketId: number, marketType: string, more: object = {}) => ({
  eventId: 1,
  marketId,
  marketType,
  buildABetEligible: true,
  price: 2,
  ...more,
})

// The expected prices multiply the legs and cut the profit by 0.9 for each leg after the first: 2
// × 2 gives 1 + 3 × 0.9 = 3.7, and four legs give 1 + 15 × 0.729 = 11.935. The rest is cut off,
// not rounded: 3.0898 becomes 3.089. An invalid combination still has a price.
test.each([
  ['two legs', [own(1, 'ML'), own(2, 'OU')], { price: 3.7, valid: true }],
  [
    'cut to thousandths',
    [own(1, 'ML', { price: 1.953 }), own(2, 'OU', { price: 1.701 })],
    { price: 3.089, valid: true },
  ],
  ['one leg', [own(1, 'ML')], { price: 2, valid: false }],
  ['four legs', [1, 2, 3, 4].map((id) => own(id, `T${id}`)), { price: 11.935, valid: false }],
  ['one market twice', [own(1, 'ML'), own(1, 'ML')], { price: 3.7, valid: false }],
  ['an exclusion group twice', [own(1, 'ML'), own(2, 'AHCP')], { price: 3.7, valid: false }],
  [
    'a market that is not eligible',
    [own(1, 'ML'), own(2, 'OU', { buildABetEligible: false })],
    { price: 3.7, valid: false },
  ],
])('same game: %s', (_, legs, expected) => {
  expect(sameGame(legs, terms)).toEqual(expected)
})

test('same-game legs and single ones multiply', () => {
  const other = { ...own(9, 'ML'), eventId: 2, price: 1.5, buildABetEligible: false }
  const legs = [own(1, 'ML'), other, own(2, 'OU')]
  // The two legs of event 1 make 3.7, times 1.5 for the other event. That leg stands alone in its
  // event, so its not being eligible does no harm.
  expect(sameGameParlay(legs, () => terms)).toEqual({ price: 5.55, valid: true })
  expect(sameGameParlay(legs, () => undefined).valid).toBe(false)
  // With one leg per event there is no same-game part at all, which is not valid either.
  expect(sameGameParlay([own(1, 'ML'), other], () => terms).valid).toBe(false)
})

test('teaser prices by sport, teams and points', () => {
  const teaserPoints6 = [
    { point: 6, price: -110 },
    { point: 6.5, price: -120 },
  ]
  // Three teams come before two, so the smallest and largest team counts can't be taken from the
  // order of the list.
  const teaserTeams = [
    { team: 3, teaserPoints: [{ point: 6, price: 160 }] },
    { team: 2, teaserPoints: teaserPoints6 },
  ]
  const table = readTeaserTable({
    teaserSports: [{ sportCode: 'BASKETBALL', teaserPrices: { properties: { teaserTeams } } }, null],
  })
  expect(table.get('BASKETBALL')).toMatchObject({ minTeams: 2, maxTeams: 3 })
  expect(teaserPoints(table, 'BASKETBALL', 2)).toEqual(teaserPoints6)
  // Only the first has a price. The others ask for points not listed, too many teams and an
  // unknown sport; they give 0, which fromAmerican also reads as no price.
  expect([
    teaser(table, 'BASKETBALL', 2, 6.5),
    teaser(table, 'BASKETBALL', 3, 7),
    teaser(table, 'BASKETBALL', 4, 6),
    teaser(table, 'TENNIS', 2, 6),
  ]).toEqual([-120, 0, 0, 0])
  expect(readTeaserTable(undefined).size).toBe(0)
})

const bet = (more: object = {}) => ({
  betType: 'MULTIPLE',
  odds: 3,
  legs: [
    { path: '1:2:30:7', isInplay: false },
    { path: '1:2:31:8', isInplay: true },
  ],
  ...more,
})
/**
 * Needed by most cases below: without bet types a bonus takes the single but not the parlay, and
 * the parlay would fail before the rule in question mattered.
 */
const multiples = { betTypes: ['MULTIPLE'] }
/**
 * Odds of 0 mean not known yet and break no minimum. Each leg must lie below one of the paths,
 * compared by whole segments: '1:2:3' does not cover '1:2:30:7'.
 */
const bonusCases: [string, BonusRule, object, boolean][] = [
  ['without bet types, a parlay', {}, {}, false],
  ['without bet types, a single', {}, { betType: 'SINGLE' }, true],
  ['a leg in play', { ...multiples, inplay: false }, {}, false],
  ['a leg before the start', { ...multiples, prematch: false }, {}, false],
  ['odds too low', { ...multiples, minOdds: 3.1 }, {}, false],
  ['odds too high', { ...multiples, maxOdds: 2.9 }, {}, false],
  ['no odds yet', { ...multiples, minOdds: 3.1 }, { odds: 0 }, true],
  ['too few legs', { ...multiples, minLegs: 3 }, {}, false],
  ['every leg below a path', { ...multiples, paths: ['9', '1:2'] }, {}, true],
  ['one leg elsewhere', { ...multiples, paths: ['1:2:30'] }, {}, false],
  ['a path that only begins alike', { ...multiples, paths: ['1:2:3'] }, {}, false],
]

test.each(bonusCases)('bonus on %s', (_, rules, more, expected) => {
  expect(isUsable(rules, bet(more))).toBe(expected)
})

// A stake of 4.99 at 1.5 breaks both limits, and the stake is reported first. Values equal to a
// limit pass, the EUR entry is skipped for a USD account, and an empty list sets no limit.
test("the first violated limit of a bonus, in the account's currency", () => {
  const rules = {
    minStakes: [
      { currency: 'EUR', amount: 50 },
      { currency: 'USD', amount: 5 },
    ],
    maxStakes: [],
    minOdds: 2,
  }
  const check = (stake: number, odds: number) => brokenLimit(rules, { stake, odds, currency: 'USD' })
  expect([check(4.99, 1.5), check(5, 1.5), check(5, 2)]).toEqual([
    { limit: 'min_stake', value: 5 },
    { limit: 'min_odds', value: 2 },
    undefined,
  ])
})

test("a request's members are in the agreed order, and empty ones are omitted", () => {
  const legs = [{ selectionId: '7', decimalOdds: 1.91, fractionalOdds: '9/10', line: '-3.5' }]
  const context = { accountId: '1001', channelId: 6, currency: 'USD', reqId: 5, acceptPriceChange: false }
  const part = '"partNo":1,"selectionId":"7"'
  // Compares the JSON text, because toEqual would ignore the order of members. It also shows that
  // geolocationDetails leaves no trace when absent.
  const body = (bets: string, oddsType: string, ...slip: Parameters<typeof placeRequest>[0]) => {
    const text = JSON.stringify(placeRequest(slip, { ...context, oddsType }))
    expect(text).toBe(`{"accountId":1001,"bets":{"bet":[${bets}]},"channelId":6,"reqId":5,"acceptPriceChange":false}`)
  }
  // The cash stake '5' is written as "5.00", while the bonus stake passes through as given. The
  // account id becomes a number, but the selection id stays a string.
  body(
    `{"type":"SINGLE","winType":"EACH_WAY","parts":{"betPart":[{${part},"oddsType":"FRACTIONAL","odds":{"decimal":1.91,"fractional":"9/10"},"line":"-3.5"}]},"stake":{"amount":"5.00","currency":"USD"},"bonusStake":{"amount":10,"currency":"USD"},"accountBonusId":3}`,
    'FRACTIONAL',
    { type: 'SINGLE', legs, stake: '5', eachWay: true, bonusStake: { amount: 10, currency: 'USD' }, accountBonusId: 3 },
  )
  // A same-game parlay goes out as "MULTIPLE" whatever type the slip has, an empty stake becomes
  // "0.00", and a starting price replaces the decimal one although the leg has it.
  body(
    `{"type":"MULTIPLE","winType":"WIN","parts":{"betPart":[{${part},"oddsType":"DECIMAL","odds":{"priceType":"STARTING"},"line":"-3.5"}]},"stake":{"amount":"0.00","currency":"USD"},"buildABet":true,"totalPrice":3.5,"referredBetId":8,"comboBoostId":9}`,
    'DECIMAL',
    {
      type: 'SINGLE',
      legs: legs.map((one) => ({ ...one, useSP: true })),
      stake: '',
      buildABet: { totalPrice: 3.5 },
      referredBetId: 8,
      comboBoostId: 9,
    },
  )
  // A teaser has its own layout: the stake comes before the parts, and its legs carry the points
  // but no oddsType.
  body(
    `{"type":"MULTIPLE","winType":"WIN","stake":{"amount":"1.50","currency":"USD"},"parts":{"betPart":[{${part},"odds":{"decimal":1.91},"line":"-3.5","teaserAdjust":6}]},"teaserPrice":-110}`,
    'MONEYLINE',
    { type: 'MULTIPLE', legs, stake: 1.5, teaser: { point: 6, price: -110 } },
  )
})
