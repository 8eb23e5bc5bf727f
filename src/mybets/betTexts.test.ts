/*
 * Checks the wording of placed bets in history rows, amount lines, leg titles and bet cards.
 * Server records are parsed as open or settled bets, then handed to the text functions or the card
 * models, whose strings are compared exactly. `serverBet` and `leg` supply a complete default bet
 * that a test overrides in part, while `readPlacedBet` is used directly where fields must stay
 * missing. The expected strings depend on the customer and texts installed before the first test.
 */
import { appStore } from '@/base/appStore'
import { overrideFeatures } from '@/config/features'
import { setCustomer } from '@/core/test/setCustomer'
import { readPlacedBet, type PlacedBet } from '@/net/replies/myBets'
import { installTexts } from '@/test/installTexts'
import { amountLines, eachWayText, legTitle, multipleBetInfo, rowTexts } from './history/betTexts'
import { MyBetCardPM, MyBetPartPM } from './screen/MyBetCardPM'
import { parseOpenBet, parseSettledBet } from './stores/betRecords'
import { leg, serverBet } from './test/bets'

jest.mock('@/platform/secureStorage')

// The result of `installTexts` is returned so that Jest waits for it if it is a promise.
beforeAll(() => {
  setCustomer({})
  return installTexts()
})

const elsewhere = leg({ event: { id: 9, name: 'Owls v Storm' } })

// Two legs of one event name it once under "Event"; a second event changes both heading and title.
// The separators are part of the expected text: same-game lists join with a bare comma, the
// teaser's ends with one.
test.each<[string, Partial<PlacedBet>, ReturnType<typeof leg>[], string, string, string]>([
  ['one game', { buildABet: true }, [leg(), leg()], 'SGP@ +150', 'Event', 'Gulls v Miners'],
  ['two games', { buildABet: true }, [leg(), elsewhere], 'SGP+ @ +150', 'Events', 'Gulls v Miners,Owls v Storm'],
  [
    'a teaser, whose price is American',
    { teaserPrice: -120 },
    [leg({ teaserAdjust: 6 }), elsewhere],
    '2 Team Teaser - 6 Points@ -120',
    'Events',
    'Gulls v Miners, Owls v Storm,',
  ],
])('the title of a parlay: %s', (_, more, legs, title, heading, list) => {
  // The empty object leaves the second section's content unchecked, but the array must still have
  // exactly two sections.
  expect(multipleBetInfo(parseOpenBet(serverBet(more, legs)))).toMatchObject({
    title,
    sections: [{ heading, list }, {}],
  })
})

test('an each-way bet says so, with its terms, as its returns would look wrong for its odds', () => {
  // The server sends an each-way bet as a WIN and a PLACE leg for the same selection; the terms
  // travel on the legs, not on the bet.
  const placeTerms = { placedFraction: '1/5', numPlaces: 3 }
  const legs = (['WIN', 'PLACE'] as const).map((winType) => leg({ winType, placeTerms }))
  const bet = parseOpenBet(serverBet({ type: 'SINGLE', winType: 'EACH_WAY' }, legs))
  expect([rowTexts(bet).title, eachWayText(bet)]).toEqual(['Gulls, Each Way', 'Each Way | 1/5 odds, first 3 places'])
  expect(eachWayText(parseOpenBet(serverBet()))).toBe('')
})

// Missing amounts read N/A, never $0.00. In the last row a stake of 0 with a bonus stake of 5
// counts as $5.00, and a total price of 6 reads +500, as (6 - 1) * 100 = 500.
test.each<[string, object, string[]]>([
  ['its id', {}, ['SLIP ID: 7', 'Stake: N/A', 'Potential Returns: N/A', 'Bet Placed', '-']],
  [
    'a leg without odds and a name',
    { type: 'SINGLE', stake: { amount: 5 }, parts: { betPart: [{ event: { name: 'Gulls v Miners' } }] } },
    [
      'SINGLE',
      '$5.00 to return N/A',
      'SLIP ID: 7',
      'Stake: $5.00',
      'Potential Returns: N/A',
      'Bet Placed',
      '-',
      '-  ( NOT SET )',
    ],
  ],
  [
    'names',
    {
      type: 'MULTIPLE',
      buildABet: true,
      totalPrice: 6,
      stake: { amount: 0 },
      bonusStake: { amount: 5 },
      parts: { betPart: [{ selection: { name: 'Gulls' } }, { selection: { name: 'Over 45.5' } }] },
    },
    [
      '2 SGP',
      '$5.00 to return N/A',
      'SLIP ID: 7',
      'Stake: $5.00',
      'Potential Returns: N/A',
      'Bet Placed',
      '+500',
      'Gulls  ( NOT SET )',
      'Over 45.5  ( NOT SET )',
    ],
  ],
])('of a bet that the server describes by no more than %s, nothing untrue is told', (_, record, texts) => {
  // `serverBet` would fill the gaps with defaults such as a $10.00 stake, so the bare record goes
  // through the reader instead.
  const bet = parseOpenBet(readPlacedBet({ id: 7, ...record })!)
  const { title, returns, slipId } = rowTexts(bet)
  const { headerText, formattedOdds } = new MyBetCardPM({ bet, isCashout: false })
  const amounts = amountLines(bet).map(({ label, amount }) => `${label} ${amount}`)
  const legs = bet.betParts.map((part) => legTitle(part, bet.buildABet))
  // Empty texts are dropped, so a title or returns line that should not exist would turn up here
  // as an extra entry.
  expect([title, returns, slipId, ...amounts, headerText.join(''), formattedOdds, ...legs].filter(Boolean)).toEqual(
    texts,
  )
})

test('a win whose payout is not named is no win of nothing', () => {
  const pmOf = (payouts: object) =>
    new MyBetCardPM({
      bet: parseSettledBet(readPlacedBet({ id: 7, displayStatus: 'WIN', ...payouts })!),
      isCashout: false,
    })
  expect([{}, { totalPayout: 25 }].map((payouts) => pmOf(payouts).headerText.join(''))).toEqual([
    'You Won ',
    'You Won $25.00',
  ])
})

// A payout of 0 is believed for a voided bet but not for a sold one, which must have paid
// something. A missing payout means $0.00 only when the bet lost.
test.each([
  ['a voided free bet', { displayStatus: 'VOID', payout: 0 }, '$10.00 returned $0.00'],
  ['a voided bet without a payout', { displayStatus: 'VOID' }, '$10.00 returned N/A'],
  ['a sold bet whose payout stayed 0', { displayStatus: 'CASHED', payout: 0 }, '$10.00 returned N/A'],
  ['a lost bet without a payout', { displayStatus: 'LOSE' }, '$10.00 returned $0.00'],
])('the returns of %s', (_, settled, text) => {
  expect(rowTexts(parseSettledBet(serverBet(settled))).returns).toBe(text)
})

// The first leg's selection has the fixture's id 7, which wins over the leg's own 8. In the
// second, a selection id of 0 counts as missing, so 8 is used.
test("a leg goes by its selection's id, and by its own where that is missing", () => {
  const legs = [leg({ selectionId: 8 }), leg({ selectionId: 8, selection: { id: 0, name: 'Gulls' } })]
  expect(parseOpenBet(serverBet({}, legs)).betParts.map(({ selectionId }) => selectionId)).toEqual([7, 8])
})

// One covered leg out of an unknown number must not pass for all of them, even though the record
// lists its two parts.
test('an insurance that covers some legs is not called full where the number of legs is missing', () => {
  const insurance = {
    losingMultiplesBonus: true,
    losingMultiplesType: 'STAKE_PERCENTAGE_FREE_BET',
    losingMultiplesCut: 1,
  }
  const bet = readPlacedBet({ id: 7, ...insurance, parts: { betPart: [{}, {}] } })!
  expect(new MyBetCardPM({ bet: parseOpenBet(bet), isCashout: false }).enhancement?.message).toBe('1 leg covered')
})

test('a leg without a result reads as not set', () => {
  const bare = leg({ resultType: '' })
  expect(legTitle(parseOpenBet(serverBet({}, [bare])).betParts[0]!, false)).toBe('Gulls@ +150  ( NOT SET )')
})

// The free bet's $2.50 is part of the $10.00 and is not added to it, so the total stake stays
// $10.00.
test('a stake that a free bet paid in part names that part', () => {
  const bet = parseOpenBet(serverBet({ freeBet: true, bonusStake: { amount: 2.5 } }))
  expect(amountLines(bet)[0]).toEqual({ label: 'Stake:', amount: '$10.00 ($2.50 Freebet)' })
  expect(new MyBetCardPM({ bet, isCashout: false }).stakeLines).toContainEqual(['Total Stake', '$10.00'])
})

test('the amounts of a boosted free bet', () => {
  const bet = parseOpenBet(serverBet({ freeBet: true, potentialBonusWinnings: 4.5, potentialTotalPayout: 19.5 }))
  const lines = () => amountLines(bet).map(({ label, amount }) => `${label} ${amount}`)
  expect(lines()).toEqual(['Stake: $10.00 (Freebet)', 'Potential Returns: $19.50', 'Included Boost: $4.50'])
  // `amountLines` reads the features at each call, so the bet parsed earlier gains the extra line
  // without being parsed again.
  appStore.features = overrideFeatures({ betslip: { hideTotalPayout: false } })
  expect(lines().at(-1)).toBe('Total payout: $19.50')
})

// A captured stake of 5 out of 10 gives the 50%. The open row then speaks of the $5.00 still at
// stake, the lost one of the whole $10.00.
test.each<[string, Partial<PlacedBet>, string[], string]>([
  ['open', {}, ['Stake: $10.00', 'Cashed out: 50% for $4.75', 'Potential Returns: $25.00'], '$5.00 to return $25.00'],
  [
    'lost',
    { displayStatus: 'LOSE', payout: 4.75 },
    ['Stake: $10.00', 'Cashed out: 50% for $4.75', 'Payout: $4.75'],
    '$10.00 returned $4.75',
  ],
])('a bet cashed out in part says so: %s', (_, more, lines, row) => {
  const parse = more.displayStatus ? parseSettledBet : parseOpenBet
  const bet = parse(serverBet({ capturedStake: { amount: 5 }, cashedOutAmount: 4.75, ...more }))
  expect(amountLines(bet).map(({ label, amount }) => `${label} ${amount}`)).toEqual(lines)
  expect(new MyBetCardPM({ bet, isCashout: false }).stakeLines).toContainEqual(['Cashed out', '50% for $4.75'])
  expect(rowTexts(bet).returns).toBe(row)
})

// The two legs merge into one part that still knows both results: read as each-way it is Placed,
// otherwise the lost win leg decides.
test('an each-way bet shows each selection once, as placed where only its place part won', () => {
  const legs = [leg({ resultType: 'LOSE' }), leg({ winType: 'PLACE', resultType: 'WIN' })]
  const { betParts } = parseSettledBet(serverBet({ type: 'SINGLE', winType: 'EACH_WAY' }, legs))
  const texts = (isEachWay: boolean) =>
    betParts.map((betPart) => new MyBetPartPM({ betPart, isEachWay, isOpen: false }).resultText)
  expect([texts(true), texts(false)]).toEqual([['Placed'], ['Lost']])
})

const startingPrice = leg({ odds: { priceType: 'STARTING' } })
const insured = { losingMultiplesBonus: true, losingMultiplesType: 'STAKE_PERCENTAGE_FREE_BET' }

// A starting price is not yet a number, so no returns can be named. The boost raises the winnings,
// not the whole price: 3 pays 2 to 1, and 10% more is 2.2, hence +220.
test.each<[string, PlacedBet, Partial<Record<keyof MyBetCardPM, unknown>>]>([
  ['a single at starting price', serverBet({}, [startingPrice]), { formattedOdds: 'SP', payoutText: 'N/A' }],
  [
    'a parlay with a starting price',
    serverBet({}, [leg(), startingPrice]),
    { formattedOdds: '', foldsOrRacingMessage: '2 Folds' },
  ],
  [
    'a boost',
    serverBet({ totalPrice: 3, oddsBoostBonus: true, oddsBoostBonusPcnt: 10 }, [leg(), leg()]),
    { formattedOdds: '+200', boostedOdds: '+220' },
  ],
  [
    'one leg insured',
    serverBet({ ...insured, losingMultiplesCut: 1 }, [leg(), leg()]),
    { enhancement: { message: '1 leg covered' } },
  ],
  [
    'all legs insured',
    serverBet({ ...insured, losingMultiplesCut: 2 }, [leg(), leg()]),
    { enhancement: { message: 'Full Insurance' } },
  ],
  ['a win', serverBet({ displayStatus: 'WIN', payout: 25 }), { headerText: ['You Won ', '$25.00'] }],
  ['a cash-out', serverBet({ displayStatus: 'CASHED' }), { headerText: ['You Cashed Out ...', ''] }],
])('the card of %s', (_, bet, shown) => {
  const parse = bet.displayStatus === 'OPEN' ? parseOpenBet : parseSettledBet
  const pm = new MyBetCardPM({ bet: parse(bet), isCashout: false })
  // `Reflect.get` runs the model's getters for just the keys a row names; nested objects such as
  // `enhancement` may hold more than expected.
  expect(Object.fromEntries(Object.keys(shown).map((key) => [key, Reflect.get(pm, key)]))).toMatchObject(shown)
})
