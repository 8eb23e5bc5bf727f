/*
 * Checks the classic betslip's presenters and text helpers by calling them directly, with nothing
 * rendered. Most tests offer prices, press them into the real core slip, build a presenter on the
 * resulting bet and compare its getters with literal values. The receipt tests start from a raw
 * placement answer and pass it through readPlacement instead. The slip, the features and the
 * account are shared by all tests, so they are reset before each one, and time moves only when a
 * test advances the fake clock.
 */
import { runInAction } from 'mobx'
import { appStore } from '@/base/appStore'
import { classicBets } from '@/betslip/bets/classicBets'
import { betslipController } from '@/betslip/betslipController'
import { readPlacement } from '@/betslip/placedBets'
import { selectionController } from '@/betslip/selectionController'
import { overrideFeatures } from '@/config/features'
import { core } from '@/core'
import { setCustomer } from '@/core/test/setCustomer'
import { offer, press } from '@/core/test/slip'
import { accountStore } from '@/session/account/accountStore'
import { answerAlerts } from '@/session/test/server'
import { hasSelfStakeLimit, receiptWheel } from './classicSlots'
import { PlaceBetButtonPM } from './footer/PlaceBetButtonPM'
import { groupByDay } from './lists/groupByDay'
import { ReceiptBetItemPM } from './receipt/ReceiptBetItemPM'
import { receiptLegs } from './receipt/receiptLegs'
import { BetslipSelectionPM } from './rows/BetslipSelectionPM'
import { warningOf } from './rows/warningOf'
import { BetStakeInputPM } from './stake/BetStakeInputPM'
import { FreeBetSelectorPM } from './stake/FreeBetSelectorPM'
import { startSlip } from './test/startSlip'

// The automatic mock turns the functions of this module into stubs that do nothing. Jest lifts
// both mock calls above the imports, so the modules under test load with them in place.
jest.mock('@/platform/devWarn')
// A plain empty object stands in for the store, so setAccount can write any field on it.
jest.mock('@/session/account/accountStore', () => ({ accountStore: {} }))

const { betslip } = core
const setFeatures = (features: object) =>
  runInAction(() => (appStore.features = overrideFeatures({ betslip: features })))
const setAccount = (state: object) => Object.assign(accountStore, state)

beforeAll(startSlip)

// The account object is merged into, not replaced, so both fields are named here; otherwise a null
// account or a time-out from one test would reach the next.
beforeEach(() => {
  betslip.clear()
  betslip.acceptOddsChanges = false
  setFeatures({})
  setAccount({ account: {}, accountTimeoutPeriod: 0 })
})

/**
 * Offers all the prices before pressing any, then returns the singles now on the slip.
 */
function pick(...ids: number[]) {
  for (const id of ids) offer(id)
  press(...ids)
  return classicBets.singleBets
}

test('day groups are ordered by time, also over New Year', () => {
  // Noon without a zone is read as local time, well away from midnight, so the day stays the same
  // wherever the test runs. The ids are the positions 0, 1 and 2.
  const bets = ['2027-01-01', '2026-12-31', '2027-01-01'].map((day, id) => ({
    id,
    eventTime: Date.parse(`${day}T12:00`),
  }))
  // An event time of 0 still forms a group, but one with an empty title.
  expect(groupByDay([{ eventTime: 0 }])[0]?.title).toBe('')
  // Sorting by title would put Friday before Thursday, and by month and day January before
  // December; the year in the sort key prevents both. Bets 0 and 2 share a day and keep their
  // order.
  expect(groupByDay(bets).map(({ title, bets }) => [title, bets.map(({ id }) => id)])).toEqual([
    ['Thursday, December 31', [1]],
    ['Friday, January 01', [0, 2]],
  ])
})

// An Over gets easier as its line drops, so 45.5 less 6 points shows 39.5. With 0 points nothing
// moves and the text is empty.
test.each([
  [6, '39.5'],
  [0, ''],
])('a teaser of %d points shows Over 45.5 as "%s"', (adjust, line) => {
  offer(9, { line: 45.5, isOu: true })
  press(9)
  expect(new BetslipSelectionPM({ item: classicBets.singleBets[0]!, teaser: true, adjust }).adjustedLine).toBe(line)
})

describe('the place button', () => {
  // Both spies replace the real calls, so no bet is sent and no login opens; the tests just count
  // calls.
  const place = jest.spyOn(betslipController, 'placeAllBets').mockResolvedValue()
  const login = jest.spyOn(selectionController, 'loginPlaceBet').mockReturnValue()
  // The outer hook has already emptied the slip, so each test starts with exactly one single,
  // staked at 5.
  beforeEach(() => {
    place.mockClear()
    pick(1)[0]!.setTotalStake(5)
  })

  test('merges taps, and puts the bet off for a second at most', () => {
    const pm = new PlaceBetButtonPM()
    // The taps fall at 0, 300, 600 and 900 ms, and the last pause stops the clock at 999. A tap
    // alone is placed within 500 ms, as the next tests show, so no call by now means that each tap
    // pushed the earlier one back.
    for (const pause of [300, 300, 300, 99]) {
      pm.onPlaceBet()
      jest.advanceTimersByTime(pause)
    }
    expect(place).not.toHaveBeenCalled()
    jest.advanceTimersByTime(2000)
    expect(place).toHaveBeenCalledTimes(1)
  })

  // Each row gives an event between press and placement, the placements expected and the alert
  // text. Accepting all changes covers moved odds but not a new stake, which still stops the bet.
  // A suspended selection stops it without an alert. Where a row both accepts changes and moves
  // something, the acceptance is set first.
  test.each<[string, () => unknown, number, string]>([
    ['the odds move', () => offer(1, { price: 1_500_000 }), 0, 'your betslip changed before it was sent'],
    [
      'the odds move and all changes are accepted',
      () => [(betslip.acceptOddsChanges = true), offer(1, { price: 1_500_000 })],
      1,
      '',
    ],
    [
      'another stake arrives',
      () => [(betslip.acceptOddsChanges = true), betslip.onChangeSinglesStake('5000')],
      0,
      'your betslip changed before it was sent',
    ],
    ['the selection is suspended', () => offer(1, { price: -2_000_000 }), 0, ''],
    ['a time-out runs', () => setAccount({ accountTimeoutPeriod: Date.now() + 60_000 }), 0, 'You are timed out until'],
    ['a time-out is over', () => setAccount({ accountTimeoutPeriod: Date.now() - 1 }), 1, ''],
  ])('when %s before the delay ends', (_, happen, placements, alert) => {
    // The press comes before the event, so what is tested is the check at the end of the delay.
    // The alerts are compared as a whole list, so a surplus alert fails too.
    new PlaceBetButtonPM().onPlaceBet()
    happen()
    jest.advanceTimersByTime(500)
    expect(place).toHaveBeenCalledTimes(placements)
    expect(answerAlerts()).toEqual(alert ? [expect.stringContaining(alert)] : [])
  })

  // Here the odds move before the press, so the button already names the acceptance and the press
  // itself grants it, although acceptOddsChanges is false.
  test('accepts odds that moved before the press, and leads a visitor to the login', () => {
    offer(1, { price: 1_500_000 })
    const pm = new PlaceBetButtonPM()
    expect(pm.betButtonText).toBe('Accept and Place Bet')
    // The empty account counts as logged in and places the bet; null is a visitor and goes to the
    // login. The account is still null afterwards, hence the LOGIN label.
    for (const account of [{}, null]) {
      setAccount({ account })
      pm.onPlaceBet()
      jest.advanceTimersByTime(500)
    }
    expect([place.mock.calls.length, login.mock.calls.length, pm.betButtonText]).toEqual([1, 1, 'LOGIN'])
  })
})

describe('bonuses', () => {
  const bonus = (accountBonusId: number, kind: object) => ({ accountBonusId, accountBonusState: 'ACTIVE', bonus: kind })
  const bonusStakes = [{ currency: 'USD', amount: 15 }]
  // Bonus 1 is an ordinary free bet of $15, bonus 2 a restricted one, and bonus 3 an insurance
  // with no stake of its own.
  beforeEach(() => {
    setCustomer({})
    core.bonuses.update([
      bonus(1, { freebet: { bonusStakes } }),
      bonus(2, { freebet: { bonusStakes, releaseRestricted: true } }),
      bonus(3, { losingMultipleInsurance: { losingMultipleInsuranceCutLegs: { cutLegs: 1 } } }),
    ])
  })

  // The value -1 is the entry for no bonus, and choosing it releases the attached one. While the
  // first bet holds bonus 1, the second is offered neither that nor the restricted bonus 2. After
  // the release, v2 offers both.
  test('one that a bet has attached is not offered to another, and only layout v2 offers restricted ones', () => {
    const [first, second] = pick(1, 2).map((item) => new FreeBetSelectorPM({ item, name: '' }))
    const offered = () => second!.items.map(({ value }) => value)
    first!.onChangeFreeBet(1)
    expect(offered()).toEqual([-1, 3])
    first!.onChangeFreeBet(-1)
    setFeatures({ v2: true })
    expect(offered()).toEqual([-1, 3, 1, 2])
  })

  // The amount goes in front of the name unless the name already states it. "$15 Welcome" does,
  // while "$150 Club" merely begins with the same characters and so still gets $15.00.
  test.each([
    ['Playoff Special', false, '$15.00 Playoff Special'],
    ['$15 Welcome', false, '$15 Welcome'],
    ['$150 Club', false, '$15.00 $150 Club'],
    ['Playoff Special', true, '$15.00 Free Bet'],
  ])('a free bet named %j, with short names %s, is listed as %j', (name, shortNames, label) => {
    appStore.features = overrideFeatures({ account: { bonuses: { shortNames } } })
    core.bonuses.update([bonus(1, { name, freebet: { bonusStakes } })])
    // The first entry is the one for no bonus, so the free bet is at index 1.
    expect(new FreeBetSelectorPM({ item: pick(1)[0]!, name: '' }).items[1]?.label).toBe(label)
  })

  // The expected values are the field's text, whether it can be edited, and the slip's total. A
  // cash stake of 5 is set before the $15 free bet is attached. If the field gets locked, the cash
  // is dropped and the total is 15; if it stays editable, both count and make 20. The insurance,
  // bonus 3, leaves the 5 as it was.
  test.each([
    [{ disableChangeFreeBetValue: false }, 1, ['', false, 15]],
    [{ disableChangeFreeBetValue: false, v2: true }, 1, ['15', false, 15]],
    [{ disableChangeFreeBetValue: true }, 1, ['5.00', true, 20]],
    [{ disableChangeFreeBetValue: false }, 3, ['5.00', true, 5]],
  ])('with %j and bonus %d, no cash is staked that the field does not show', (features, id, expected) => {
    setFeatures(features)
    const bet = pick(1)[0]!
    bet.setTotalStake(5)
    new FreeBetSelectorPM({ item: bet, name: '' }).onChangeFreeBet(id)
    const { inputValue, editable } = new BetStakeInputPM({ bet, name: '' })
    expect([inputValue, editable, betslip.totalStake]).toEqual(expected)
  })
})

describe('the warning under a rejected row', () => {
  // An undefined location in the table falls back to the empty string through the default
  // parameter.
  const warning = (rejectionReason: string, limitedStake?: number, locationDetails = '') =>
    warningOf({ status: 'REJECTED', rejectionReason, limitedStake, locationDetails })

  // The limit text fits with 100, but with 1000 it grows too long and is cut to 100 characters and
  // three dots. Two reasons give no text at all. The location details replace the text for the
  // location rejection and are ignored for MIN_STAKE.
  test.each<[string, number | undefined, string | undefined, RegExp]>([
    ['STAKE_LIMIT', 100, undefined, /limit of \$100 .* bet stake\.$/],
    ['STAKE_LIMIT', 1000, undefined, /^.{100}\.\.\.$/],
    ['STAKE_LIMIT', undefined, undefined, /exceeds the bet limit for this selection/],
    ['BETSLIP_REJECTED', undefined, undefined, /^$/],
    ['SELF_STAKE_LIMIT', 10, undefined, /^$/],
    ['GEOCOMPLY_REJECTED', undefined, 'Not here', /^Not here$/],
    ['MIN_STAKE', 1, 'Not here', /^Your attempted stake/],
    ['PRELIVE_ODDS_INCREASE', undefined, undefined, /odds of .* have changed\.$/],
    ['LIVE_ODDS_CHANGE', undefined, undefined, /^Unfortunately/],
  ])('%s with the limit %s and the location details %s', (reason, limit, details, text) => {
    expect(warning(reason, limit, details)).toMatch(text)
  })

  test('names the own limit where the brand has one', () => {
    // The table above expects no text for this same reason while the slot is unfilled, so this
    // test has to come after it.
    hasSelfStakeLimit.fill(() => true)
    expect(warning('SELF_STAKE_LIMIT', 10)).toMatch(/at most \$10$/)
  })
})

const startingPrice = { parts: { betPart: [{ odds: { priceType: 'STARTING' } }] } }
/**
 * The boost applies to the profit part of the odds: 20% on 2.00 gives 2.40, so +240, and $5 at
 * 3.40 returns $17. The wheel's 10 is not added on top.
 */
const ownBoost = { oddsBoostBonus: true, oddsBoostBonusPcnt: 20 }

// $5 on a parlay at 3.00.
test.each<[string, object, number, (string | boolean)[]]>([
  ['plain', {}, 0, ['+200', false, '$15.00']],
  ['boosted by the wheel', {}, 10, ['+200', '+220', '$16.00']],
  ['a free bet boosted by the wheel', { potentialPayout: 10, bet: { freeBet: true } }, 10, ['+200', '+220', '$11.00']],
  // A copied parlay that pays $3.75 more.
  [
    'boosted by the wheel, after a combo boost',
    { potentialTotalPayout: 18.75, potentialBonusWinnings: 3.75 },
    10,
    ['+200', '+220', '$19.75'],
  ],
  ['with its own boost', { potentialTotalPayout: 17, bet: ownBoost }, 10, ['+200', '+240', '$17.00']],
  ['at the starting price', { bet: startingPrice }, 0, ['', false, 'N/A']],
])('the receipt of a bet that is %s', (_, result, wonBoost, expected) => {
  // The wheel's components draw nothing, since only its won boost matters here. A 10% boost lifts
  // +200 to +220 and adds 10% of the $10 profit: $15 becomes $16, a free bet's $10 becomes $11,
  // and $18.75 after a combo boost becomes $19.75.
  const Nothing = () => null
  receiptWheel.fill(() => ({ Panel: Nothing, WinPopup: Nothing, hasWheel: () => true, wonOddsBoost: () => wonBoost }))
  // The row's fields are spread last, so they replace the plain parlay's values.
  const placed = {
    status: 'ACCEPTED',
    betType: 'MULTIPLE',
    totalStake: 5,
    totalPrice: 3,
    potentialPayout: 15,
    ...result,
  }
  const [bet] = readPlacement({ betPlacementResult: [placed] }).accepted
  const pm = new ReceiptBetItemPM({ bet: bet!, isOneBetOnly: true })
  expect([pm.betOdds, pm.isBoosted && pm.boostedOdds, pm.returnsValue]).toEqual(expected)
})

// The placement part carries a selection id but no odds; those exist only in the stored bet under
// the same id. Decimal 2.5 is a profit of 1.5, so both the bet and its leg must show +150.
test('odds that only the stored bet has are on the receipt', () => {
  const odds = { decimal: 2.5 }
  const placed = {
    status: 'ACCEPTED',
    betType: 'SINGLE',
    betPartPlacementResult: [{ partNo: 1, selectionId: 7 }],
    bet: { parts: { betPart: [{ selectionId: 7, odds }] } },
  }
  const [bet] = readPlacement({ betPlacementResult: [placed] }).accepted
  const pm = new ReceiptBetItemPM({ bet: bet!, isOneBetOnly: true })
  expect([pm.betOdds, receiptLegs(bet!)[0]?.selectionOdds]).toEqual(['+150', '+150'])
})
