import { autorun } from 'mobx'
import { core } from '@/core'
import { countedPayout } from '@/core/test/countedPayout'
import { options, startCore, settle } from '@/core/test/fakeBackend'
import { setCustomer } from '@/core/test/setCustomer'
import { offer, press } from '@/core/test/slip'
import type { Bet } from './Bet'
import { findBlocker } from './findBlocker'
import { QuickBetslip } from './QuickBetslip'

const { betslip, bonuses } = core

const terms = { available: true, maxLegs: 4, discount: 0.9, groups: [] }
/** Undefined: no answer. */
const laterTerms = [undefined, { ...terms, available: false }, terms, { ...terms, discount: 0.8 }]
const teaserTeams = [
  {
    team: 2,
    teaserPoints: [
      { point: 6, price: -110 },
      { point: 7, price: -130 },
    ],
  },
]

beforeAll(async () => {
  await startCore({ 'sgp/500': terms, 'sgp/501': () => laterTerms.shift() })
  await core.init(options)
  setCustomer({ accountId: 1001 })
  await settle()
})

beforeEach(() => {
  Object.assign(betslip, { onClearAllCallback: undefined, onSelectionRemovedCallback: undefined })
  betslip.clear()
  betslip.clearErrors()
  bonuses.update([])
  jest.clearAllMocks()
})

const summary = (bets: readonly (Bet | undefined)[]) =>
  bets.flatMap((bet) => (bet ? `${bet.type} x${bet.numberOfBets} ${bet.selections.map(({ id }) => id)}` : []))

const everything = () => {
  const { singles, parlay, sameGameParlayPlus, sameGameParlays, teasers, systemBets } = betslip.betslip
  return {
    singles: singles.length,
    parlay: summary([parlay]).join(),
    plus: summary([sameGameParlayPlus]).join(),
    sameGame: summary(sameGameParlays).join(),
    teasers: summary(teasers).join(),
    systems: summary(systemBets).join(' '),
  }
}

describe('legs', () => {
  test('only a selection marked by the app is added, once, and no fifteenth', () => {
    offer(1)
    betslip.addSelectionById(1)
    betslip.addSelectionById(999)
    expect(betslip.selections.size).toBe(0)
    const ids = Array.from({ length: 15 }, (_, position) => position + 1)
    for (const id of ids) offer(id)
    press(...ids, 3)
    expect([...betslip.selections.keys()]).toEqual(ids.slice(0, 14).map(String))
  })

  test("the customer or the app can remove a leg, and only the customer's removal calls back", () => {
    const [one, other] = [offer(1), offer(2)]
    offer(3)
    press(1, 2, 3)
    const removed = jest.fn()
    betslip.onSelectionRemovedCallback = removed
    one.selected = false
    expect([...betslip.selections.keys()]).toEqual(['2', '3'])
    betslip.remove(1)
    betslip.remove(2)
    expect([other.selected, removed.mock.calls]).toEqual([false, [['2']]])

    const cleared = jest.fn()
    betslip.onClearAllCallback = cleared
    betslip.clear()
    expect([betslip.selections.size, cleared.mock.calls.length, removed.mock.calls.length]).toEqual([0, 1, 1])
  })
})

describe('available bets', () => {
  test('independent legs combine in every way', () => {
    for (const id of [1, 2, 3]) offer(id)
    press(1)
    expect(everything()).toMatchObject({ singles: 1, parlay: '', systems: '' })
    press(2, 3)
    expect(everything()).toEqual({
      singles: 3,
      parlay: 'MULTIPLE x1 1,2,3',
      plus: '',
      sameGame: '',
      teasers: '',
      systems: 'SYSTEM_2 x3 1,2,3',
    })
  })

  test('legs of one event are a same-game parlay, as soon as its terms are known', async () => {
    for (const id of [31, 32]) offer(id, { eventId: 500, buildABetEligible: true })
    offer(33)
    press(31, 32)
    expect(everything()).toMatchObject({ parlay: '', sameGame: '' })
    await settle()
    expect(everything()).toMatchObject({ parlay: '', plus: '', sameGame: 'MULTIPLE x1 31,32' })
    expect(betslip.betslip.sameGameParlays[0]?.price).toBe(3.7)
    press(33)
    expect(everything()).toMatchObject({ plus: 'MULTIPLE x1 31,32,33', sameGame: 'MULTIPLE x1 31,32', systems: '' })
    expect(betslip.betslip.sameGameParlayPlus?.price).toBe(7.4)
    expect(betslip.areLegsRelated).toBe(false)
  })

  test('its terms are read again after a failure, and when the slip changes later', async () => {
    for (const id of [34, 35, 36]) offer(id, { eventId: 501, buildABetEligible: true })
    const stop = autorun(everything)
    press(34, 35)
    await settle(1000)
    expect([everything().sameGame, laterTerms.length]).toEqual(['', 2])
    press(36)
    await settle(60_000)
    expect([everything().sameGame, laterTerms.length]).toEqual(['', 2])
    betslip.remove(36)
    await settle()
    expect([everything().sameGame, laterTerms.length]).toEqual(['MULTIPLE x1 34,35', 1])

    // A new discount changes the price, which has to be accepted like any other.
    const [parlay] = betslip.betslip.sameGameParlays
    await settle(60_000)
    press(36)
    await settle()
    betslip.remove(36)
    expect([parlay?.price, parlay?.acceptedPrice, parlay?.hasChanged]).toEqual([3.4, 3.7, true])
    stop()
  })

  test('legs of one event that no parlay takes leave only singles, and the slip can say why', async () => {
    for (const id of [41, 42]) offer(id, { eventId: 500 })
    offer(43)
    press(43, 41)
    expect(betslip.areLegsRelated).toBe(false)
    press(42)
    await settle()
    expect(everything()).toMatchObject({ singles: 3, parlay: '', plus: '', sameGame: '', systems: '' })
    expect(betslip.areLegsRelated).toBe(true)
  })

  test('a teaser has its own price, which follows the points', () => {
    betslip.teaserTables = {
      teaserSports: [{ sportCode: 'SOCCER', teaserPrices: { properties: { teaserTeams } } }],
    }
    for (const id of [21, 22, 23]) offer(id).teaser = id !== 23
    press(21, 22, 23)
    const [teaser] = betslip.betslip.teasers
    expect([everything().teasers, teaser?.name, teaser?.prevTeaserIndex]).toEqual([
      'MULTIPLE x1 21,22',
      '2 Team Teaser',
      -1,
    ])
    teaser?.onStakeChange('10')
    expect([teaser?.toWin, core.sports.oddsConverter.convertDecimalTo(teaser?.price)]).toEqual(['9.09', '1.91'])
    teaser?.onIncreaseTeaserPoint()
    expect([teaser?.teaserPrice, teaser?.toWin, teaser?.nextTeaserIndex, teaser?.hasChanged]).toEqual([
      { point: 7, price: -130 },
      '7.69',
      -1,
      false,
    ])
  })

  test('a teaser takes the spread and the total of one game, but no market twice', () => {
    betslip.teaserTables = {
      teaserSports: [{ sportCode: 'SOCCER', teaserPrices: { properties: { teaserTeams } } }],
    }
    offer(24, { eventId: 501 }).teaser = true
    offer(25, { eventId: 501 }).teaser = true
    press(24, 25)
    expect(everything()).toMatchObject({ teasers: 'MULTIPLE x1 24,25', parlay: '', systems: '' })
    betslip.remove(25)
    offer(26, { eventId: 501, marketId: 10_024 }).teaser = true
    press(26)
    expect(everything()).toMatchObject({ singles: 2, teasers: '' })
  })

  test('a runner without a price is taken at the starting price, also when a price comes later', () => {
    offer(51, { price: 0, isSPAvail: true, isEachWayAvail: true, deduction: '1/4' })
    offer(52, { price: 0 })
    offer(53)
    press(51, 52, 53)
    const { singles, parlay } = betslip.betslip
    singles[0]?.onStakeChange('5')
    parlay?.onStakeChange('2')
    const [single] = singles
    single!.eachWay = true
    const seen = () => [single?.price, single?.payout, parlay?.payout, betslip.goneLegs.map(({ id }) => id)]
    expect([...seen(), betslip.isPayoutKnown]).toEqual([0, 0, 0, ['52'], false])
    offer(51, { price: 4_000_000, isSPAvail: true })
    expect([...seen(), single?.hasChanged]).toEqual([0, 0, 0, ['52'], false])
    const { bets } = betslip.requestOf([single!.toPlace()], false)
    expect(bets.bet[0]?.parts.betPart[0]).toMatchObject({ odds: { priceType: 'STARTING' } })
    // Taken anew, it has the price.
    betslip.remove(51)
    press(51)
    expect(betslip.betslip.singles.at(-1)?.price).toBe(4)
  })

  test('a bet keeps its inputs while its legs are unchanged', () => {
    for (const id of [1, 2, 3]) offer(id)
    press(1, 2)
    const { singles, parlay } = betslip.betslip
    singles[0]?.onStakeChange('5')
    parlay?.onStakeChange('7')
    offer(1, { price: 2_100_000 })
    expect([betslip.betslip.parlay, parlay?.priceIncreased, parlay?.stake]).toEqual([parlay, true, '7'])
    press(3)
    expect([betslip.betslip.singles[0]?.stake, betslip.betslip.parlay?.stake]).toEqual(['5', ''])
  })
})

describe('stakes', () => {
  test('only valid amounts are accepted', () => {
    offer(1, { price: 1_910_000 })
    press(1)
    const [single] = betslip.betslip.singles
    const typed = ['1', '12.', '12.5', '12.5.', '12.505', '-1', 'a', '1e3'].map((text) => {
      single?.onStakeChange(text)
      return single?.stake
    })
    expect(typed).toEqual(['1', '12.', '12.5', '12.5', '12.5', '12.5', '12.5', '12.5'])
    expect([single?.toWin, betslip.totalPayout]).toEqual(['11.37', 23.87])
  })

  test('typing the winnings sets the stake; the field keeps the text until blur', () => {
    offer(1, { price: 1_910_000 })
    press(1)
    const [single] = betslip.betslip.singles
    single?.onToWinChange('10')
    expect([single?.stake, single?.toWin]).toEqual(['10.99', '10'])
    single?.onToWinChange('')
    expect([single?.stake, single?.toWin]).toEqual(['', ''])

    offer(1, { price: 101_000_000 })
    single?.onToWinChange('33.33')
    expect([single?.stake, single?.toWin]).toEqual(['0.33', '33.33'])
    single?.onToWinEnd()
    expect(single?.toWin).toBe('33.00')
  })

  test('one stake for all singles', () => {
    for (const id of [1, 2]) offer(id)
    press(1, 2)
    betslip.onChangeSinglesStake('3')
    expect([betslip.singlesStake, betslip.totalStake]).toEqual(['3', 6])
    betslip.betslip.singles[0]?.onStakeChange('4')
    expect(betslip.singlesStake).toBe('')
  })

  test('the quick slip shows as long as there is one leg', () => {
    const { quickBetslip } = betslip
    for (const id of [1, 2]) offer(id)
    press(1)
    quickBetslip.onStakePress(20)
    expect([quickBetslip.stake, quickBetslip.stakes[0]]).toEqual([
      '20',
      { value: 10, label: '$10', win: 'betslip.win $10.00' },
    ])
    quickBetslip.cancel()
    expect(betslip.totalStake).toBe(0)
    quickBetslip.onEdit()
    quickBetslip.onStakeEdit(Number.NaN, 0)
    quickBetslip.onStakeEdit(25.5, 1)
    quickBetslip.onEdit()
    expect(quickBetslip.stakes.map(({ value }) => value)).toEqual([10, 25.5, 50])
    press(2)
    expect([quickBetslip.bet, quickBetslip.stake]).toEqual([undefined, ''])
    quickBetslip.onEdit()
    setCustomer()
    expect(quickBetslip.edit).toBe(false)
    setCustomer({ accountId: 1001 })
  })

  test('a quick stake keeps its cents, and outlasts a restart and the edits of another tab', async () => {
    const stored = new Map<string, string>()
    const openStorage = () =>
      (core.storage.storage = {
        getItem: async (key) => stored.get(key) ?? null,
        setItem: async (key, text) => void stored.set(key, text),
        removeItem: async (key) => void stored.delete(key),
      })
    const first = new QuickBetslip(() => undefined)
    openStorage()
    await settle()
    first.onStakeEdit(19.99, 0)
    first.onStakeEdit(0, 1)
    await settle()
    const restarted = new QuickBetslip(() => undefined)
    openStorage()
    await settle()
    expect(restarted.stakes.map(({ value }) => value)).toEqual([19.99, 20, 50])

    // The first one is another tab now. Both have the fields open.
    first.onEdit()
    await settle()
    restarted.onStakeEdit(75, 2)
    await settle()
    first.onStakeEdit(3, 1)
    first.onStakeEdit(30, 1)
    first.onEdit()
    await settle()
    expect(JSON.parse([...stored.values()][0]!)).toEqual([19.99, 30, 75])
    expect(first.stakes.map(({ value }) => value)).toEqual([19.99, 30, 75])
  })
})

test('random slips add up to what their lines cost and pay', () => {
  let seed = 11
  const random = (most: number) => (seed = (seed * 48_271) % 2_147_483_647) % most
  for (let slip = 0; slip < 100; slip += 1) {
    const ids = Array.from({ length: 1 + random(14) }, (_, position) => 5000 + slip * 20 + position)
    const prices = ids.map(() => 1010 + random(5000))
    ids.forEach((id, position) => offer(id, { price: prices[position]! * 1000 }))
    betslip.clear()
    press(...ids)
    const { singles, parlay, systemBets } = betslip.betslip
    let [cost, payout] = [0, 0]
    const stake = (bet: Bet | undefined, own: number[], legs: number) => {
      const cents = random(3) ? 0 : 10 + random(9990)
      bet?.onStakeChange(cents ? (cents / 100).toFixed(2) : '')
      if (!bet || !cents) return
      cost += cents * bet.numberOfBets
      payout += countedPayout(own, (length) => length === legs, cents)
    }
    singles.forEach((bet, position) => stake(bet, prices.slice(position, position + 1), 1))
    stake(parlay, prices, ids.length)
    for (const bet of systemBets) stake(bet, prices, Number(bet.type.replace('SYSTEM_', '')))
    expect([betslip.totalStake, betslip.totalPayout]).toEqual([cost / 100, payout / 100])
  }
})

describe('bonuses', () => {
  const entitlement = (accountBonusId: number, bonus: object) => ({
    accountBonusId,
    bonus: { id: accountBonusId, ...bonus },
  })
  const both = { betTypes: ['SINGLE', 'MULTIPLE'] }
  const freebet = { bonusStakes: [{ currency: 'USD', amount: 5 }], ...both }

  test("a free bet is used on one bet only, wins without its stake and is gone with the account's list", () => {
    bonuses.update([entitlement(1, { freebet }), entitlement(2, { freebet: { ...freebet, bonusStakes: [] } })])
    for (const id of [1, 2]) offer(id, { price: 3_000_000 })
    press(1, 2)
    const { singles, parlay } = betslip.betslip
    expect(singles[0]?.bonuses.map(({ data }) => data.accountBonusId)).toEqual([1])
    singles[0]?.onBonusSelect(1)
    parlay?.onBonusSelect(1)
    expect([parlay?.bonuses, parlay?.selectedBonus, singles[1]?.bonuses]).toEqual([[], undefined, []])
    expect([betslip.totalStake, betslip.totalPayout, betslip.placebetStatus]).toEqual([5, 10, 'PLACE_BET'])
    bonuses.update([])
    expect([singles[0]?.selectedBonus, betslip.totalStake]).toEqual([undefined, 0])
  })

  test('a free bet is a stake of the quick bet too, until it is cancelled', () => {
    bonuses.update([entitlement(1, { freebet })])
    offer(1)
    press(1)
    const { quickBetslip } = betslip
    quickBetslip.bet?.onBonusSelect(1)
    expect(quickBetslip.stake).toBe('5')
    quickBetslip.cancel()
    expect([quickBetslip.stake, betslip.totalStake]).toEqual(['', 0])
  })

  test('a same-game parlay takes the bonuses for bet builders, and other parlays take theirs', async () => {
    const oddsBoost = { boostPercentage: 20 }
    bonuses.update([
      entitlement(1, { oddsBoost: { ...oddsBoost, betTypes: ['BET_BUILDER'] } }),
      entitlement(2, { oddsBoost: { ...oddsBoost, betTypes: ['MULTIPLE'] } }),
    ])
    for (const id of [31, 32]) offer(id, { eventId: 500, buildABetEligible: true })
    offer(33)
    const idsOn = (bet?: Bet) => bet?.bonuses.map(({ data }) => data.accountBonusId)
    press(31, 33)
    await settle()
    const { parlay } = betslip.betslip
    press(32)
    const { sameGameParlays, sameGameParlayPlus } = betslip.betslip
    expect([parlay, sameGameParlays[0], sameGameParlayPlus].map(idsOn)).toEqual([[2], [1], [1]])
  })

  test('an odds boost adds to the winnings and has limits', async () => {
    const oddsBoost = { boostPercentage: 20, minStakes: [{ currency: 'USD', amount: 10 }], ...both }
    bonuses.update([entitlement(1, { oddsBoost })])
    offer(1, { price: 2_500_000 })
    press(1)
    const [single] = betslip.betslip.singles
    single?.onStakeChange('5')
    single?.onBonusSelect(1)
    expect([single?.bonusPercentage, single?.toWin, single?.bonusAmount]).toEqual([20, '7.50', 1.5])
    expect([betslip.totalPayout, betslip.totalBonusAmount, betslip.totalBonusPayout]).toEqual([12.5, 1.5, 14])
    await betslip.placebet()
    expect(betslip.rejectionReason).toBe('betslip.error.min_stake_oddsBoost')
  })

  test("a bonus limits the entered stake, which each way doubles; of two bets the last one's message shows", async () => {
    const oddsBoost = { boostPercentage: 20, maxStakes: [{ currency: 'USD', amount: 15 }], ...both }
    const insurance = { losingMultipleInsurance: { minStakes: [{ currency: 'USD', amount: 20 }], ...both } }
    bonuses.update([entitlement(1, { oddsBoost }), entitlement(2, insurance)])
    for (const id of [1, 2]) offer(id)
    press(1, 2)
    const bets = betslip.betslip.singles
    bets.forEach((bet, place) => {
      bet.onStakeChange('10')
      bet.onBonusSelect(place + 1)
      bet.eachWay = true
    })
    expect([await findBlocker(bets.slice(0, 1)), bets[0]?.bonusStakeLimit]).toEqual(['', 15])
    bets[0]?.onStakeChange('16')
    expect(await findBlocker(bets)).toBe('betslip.error.min_stake_Insurance')
  })
})

test('the place button names the first blocker', async () => {
  const selection = offer(1)
  offer(2)
  press(1, 2)
  const [single] = betslip.betslip.singles
  const seen: unknown[] = []
  const stop = autorun(() => seen.push([betslip.placebetStatus, betslip.isDisabled, betslip.placeBetStatusText]))
  offer(1, { price: -1_900_000 })
  Object.assign(betslip, { isGeoUpdateInProgress: true, minStake: 1 })
  setCustomer()
  single?.onStakeChange('0.99')
  expect(betslip.placeBetStatusDesc).toBe('betslip.enter_stake_amount.desc $1.00')
  single?.onStakeChange('1')
  offer(1, { price: 1_900_000 })
  const logIn = jest.fn()
  betslip.onLogInCallback = logIn
  await betslip.placebet()
  expect(logIn).toHaveBeenCalledTimes(1)
  setCustomer({ accountId: 1001 })
  await betslip.placebet()
  betslip.isGeoUpdateInProgress = false
  expect(seen).toEqual([
    ['ENTER_STAKE_AMOUNT', true, 'betslip.enter_stake_amount'],
    ['REMOVE_SUSPENDED_SELECTIONS', false, 'betslip.remove_suspended_selections'],
    ['LOG_IN', false, 'header.login'],
    ['ACCEPT_ODDS_CHANGES', false, 'betslip.accept_odds_changes'],
    ['UPDATING_GEOLOCATION', false, 'betslip.updating_geolocation'],
    ['PLACE_BET', false, 'betslip.place_bet'],
  ])

  offer(1, { price: -1_900_000 })
  await betslip.placebet()
  expect([selection.selected, [...betslip.selections.keys()]]).toEqual([false, ['2']])
  stop()
})

test('a changed line must be accepted, unless the customer accepts all changes', () => {
  offer(1, { line: 2.5 })
  press(1)
  betslip.betslip.singles[0]?.onStakeChange('1')
  offer(1, { line: 3.5 })
  expect(betslip.placebetStatus).toBe('ACCEPT_ODDS_CHANGES')
  betslip.onToggleAcceptOddsChanges(true)
  expect(betslip.placebetStatus).toBe('PLACE_BET')
  betslip.acceptOddsChanges = false
})
