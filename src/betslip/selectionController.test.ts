/*
 * Drives selectionController against a core started on a fake backend and checks that the classic
 * bets and the core's slip stay in step. It covers adding, removing and the limit of 14, then
 * teaser, combination, system and each-way amounts, and last the modal's tabs. Core, stores and
 * features are shared between the tests, so each starts by resetting the features and clearing the
 * slip.
 */
import { appStore } from '@/base/appStore'
import { countSingleBets } from '@/base/modalSlots'
import { overrideFeatures } from '@/config/features'
import { core } from '@/core'
import { startCore } from '@/core/test/fakeBackend'
import { offer } from '@/core/test/slip'
import { startLowerFeatures } from '@/test/startLowerFeatures'
import { alertQueue } from '@/ui/overlays/alertQueue'
import { classicBets } from './bets/classicBets'
import { betslipController } from './betslipController'
import { betslipStore } from './betslipStore'
import { selectionController } from './selectionController'
import { teaserStore } from './teaserStore'

const { betslip } = core
const ids = () => classicBets.singleBets.map(({ id }) => id)

beforeAll(startLowerFeatures)

beforeAll(() => startCore())

beforeEach(() => {
  appStore.features = overrideFeatures({ betslip: { new: false } })
  betslip.clear()
})

test('a press adds a price to both slips and the next removes it; adding never removes anything', () => {
  const [one, other] = [offer(1), offer(2)]
  for (const selection of [one, other]) selectionController.pressPrice(selection)
  selectionController.pressPrice()
  selectionController.addSelection(one)
  expect([ids(), [...betslip.selections.keys()], countSingleBets()]).toEqual([['1', '2'], ['1', '2'], 2])
  selectionController.pressPrice(one)
  expect([ids(), one.selected, [...betslip.selections.keys()]]).toEqual([['2'], false, ['2']])
})

test('a removal in the new slip frees a place; one selection too many changes nothing', () => {
  const selections = Array.from({ length: 16 }, (_, position) => offer(100 + position))
  // Fourteen fill the slip; the last two are for the attempts below. The method can be passed bare
  // because it is an arrow function bound to the controller.
  selections.slice(0, 14).forEach(selectionController.toggleSelection)
  // A tab other than the slip's makes it visible whether an attempt switched tabs: a refused one
  // stays here, a successful one goes to 'slip'.
  betslipStore.toggleBetslipSportsTab('open')
  const [fifteenth, last] = selections.slice(14)
  selectionController.pressPrice(fifteenth)
  expect(alertQueue.current).toMatchObject({ title: 'Error', buttons: [{ text: 'OK' }] })
  alertQueue.answer()
  expect([ids().length, fifteenth?.selected, betslipStore.activeSportsTab]).toEqual([14, false, 'open'])

  // Removed in the core itself, not through the controller, so the count of 14 below is 13 left
  // plus the new one.
  betslip.remove(100)
  selectionController.pressPrice(last)
  expect([alertQueue.current, ids().length, last?.selected, betslipStore.activeSportsTab]).toEqual([
    undefined,
    14,
    true,
    'slip',
  ])
})

test('only the main line of a teasable market is a teaser leg', () => {
  const teaserTeams = [2, 3].map((team) => ({ team, teaserPoints: [{ point: 6, price: -110 }] }))
  betslip.teaserTables = { teaserSports: [{ sportCode: 'SOCCER', teaserPrices: { properties: { teaserTeams } } }] }
  teaserStore.markets = new Set(['SOCCER:FT:OU'])
  const legs = [
    offer(1, { isMostBalanced: true }),
    offer(2, { isMostBalanced: false }),
    offer(3, { isMostBalanced: true, type: 'SOCCER:FT:CS' }),
  ]
  legs.forEach(selectionController.addSelection)
  expect(legs.map(({ teaser }) => teaser)).toEqual([true, false, false])
  // The table begins at two teams, so one leg yields a teaser without odds or returns.
  const [lonely] = classicBets.teaserBets
  expect([lonely?.id, lonely?.correctNumberOfSelections, lonely?.formattedOdds, lonely?.totalReturns]).toEqual([
    'TEASER_SOCCER',
    false,
    '-',
    0,
  ])

  selectionController.addSelection(offer(4, { isMostBalanced: true }))
  const [pair] = classicBets.teaserBets
  pair?.setTotalStake(10)
  // -110 pays 100 for each 110 staked, which is 1.909 in decimal. Returns use the unrounded odds:
  // 10 becomes 19.09, not 19.10.
  expect([pair?.correctNumberOfSelections, pair?.formattedOdds, pair?.totalReturns]).toEqual([true, '1.91', 19.09])
})

test('both slips hold the same bets with the same stakes', () => {
  const legs = [offer(1, { price: 5_000_000 }), offer(2, { price: 3_000_000 }), offer(3, { price: 1_500_000 })]
  legs.forEach(selectionController.addSelection)
  const [parlay] = classicBets.combiBets
  const [doubles] = classicBets.filteredSystemBets
  parlay?.setTotalStake(10)
  doubles?.setTotalStake('2.50')
  // The system holds three doubles at 2.50 each, so 7.50 joins the parlay's 10.
  expect([betslip.betslip.parlay?.stake, classicBets.totalStake, doubles?.id, doubles?.numberBets]).toEqual([
    '10',
    '17.50',
    'SYSTEM_2',
    3,
  ])
  // Prices are in millionths: 5 × 3 × 1.5 × 10 is 225. The doubles pay 15 + 7.5 + 4.5, or 27,
  // times 2.50, which is 67.5.
  expect([parlay?.totalReturns, doubles?.totalReturns, classicBets.estimatedReturns]).toEqual([225, 67.5, '292.50'])
  betslipController.clearStakes()
  expect([betslip.betslip.parlay?.stake, classicBets.totalStake]).toEqual(['', '0.00'])
})

test("each way costs double and pays a place at the market's terms", () => {
  const terms = { isEachWayAvail: true, deduction: '1/4', numPlaces: 3 }
  selectionController.addSelection(offer(1, { price: 3_000_000, ...terms }))
  selectionController.addSelection(offer(2, { price: 5_000_000 }))
  const [placed, other] = classicBets.singleBets
  for (const bet of [placed, other]) {
    bet!.eachWay = true
    bet?.setTotalStake(10)
  }
  // The stake of 10 is placed twice. The win half returns 10 × 3 = 30; the place half gets a
  // quarter of the profit odds, 1 + 2/4 = 1.5, and returns 15.
  expect([placed?.totalStake, placed?.totalReturns, placed?.eachWayTerms]).toEqual([
    20,
    45,
    'Each Way | 1/4 odds, first 3 places',
  ])
  // This market has no each-way terms, so setting eachWay didn't take hold and the stake counts
  // once.
  expect([other?.eachWay, other?.totalStake, other?.totalReturns]).toEqual([false, 10, 50])
})

test("the modal opens on the requested tab, if the brand's slip has it", () => {
  betslipStore.openAndNavigate()
  expect([betslipStore.showModal, betslipStore.activeSportsTab]).toEqual([true, 'slip'])
  appStore.features = overrideFeatures({ betslip: { new: true } })
  // Called twice, because a toggle would close the modal again.
  betslipStore.navigateToBetslipModal()
  betslipStore.navigateToBetslipModal()
  expect([betslipStore.showModal, betslipStore.activeSportsTab]).toEqual([true, 'open'])
  betslipStore.openAndNavigate('settled')
  expect(betslipStore.activeSportsTab).toBe('settled')
  // The tab was last set to 'settled', but a slip without tabs falls back to 'slip'.
  appStore.features = overrideFeatures({ betslip: { new: false, tabs: [] } })
  expect(betslipStore.activeSportsTab).toBe('slip')
  betslip.clear()
  expect(betslipStore.showModal).toBe(false)
})
