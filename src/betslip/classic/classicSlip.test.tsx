/*
 * Renders the tabs and the footer of the classic slip on the real stores, then compares what is on
 * the screen with the stakes that the core holds. A test usually selects with pick, renders with
 * show under some feature flags, and then works the controls or sends another offer to move odds
 * or lines or to suspend a selection. The order of pick and show matters: a slip filled before
 * show tests what happens on opening, one filled or changed later tests how it follows.
 */
import { act, render, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { runInAction } from 'mobx'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { appStore } from '@/base/appStore'
import { betBuilderStore } from '@/betslip/betBuilderStore'
import { classicBets } from '@/betslip/bets/classicBets'
import { betslipController } from '@/betslip/betslipController'
import { betslipStore } from '@/betslip/betslipStore'
import { overrideFeatures } from '@/config/features'
import { core } from '@/core'
import { offer, press } from '@/core/test/slip'
import { classicViews } from './classicViews'
import { startSlip } from './test/startSlip'

jest.mock('@/platform/devWarn')

const { BetTypeTabs, BetslipFooter } = classicViews
const { betslip } = core

beforeAll(startSlip)

// The stores outlive a single test, so a running builder, errors on the slip and the consent to
// price changes are withdrawn before the next one.
beforeEach(() => {
  betBuilderStore.stop()
  betslip.clearErrors()
  betslipController.setAcceptPriceChange(false)
})

/**
 * The flags are set before the render, so the first render already sees them. An empty object
 * means the classic slip without v2 or v3, since only new is preset.
 */
function show(features: object = {}) {
  runInAction(() => (appStore.features = overrideFeatures({ betslip: { new: false, ...features } })))
  render(
    <SafeAreaInsetsContext value={{ top: 0, right: 0, bottom: 0, left: 0 }}>
      <BetTypeTabs />
      <BetslipFooter />
    </SafeAreaInsetsContext>,
  )
}

/**
 * All ids are offered before one press selects them together, so a slip of two is filled in a
 * single step.
 */
function pick(...ids: number[]): void {
  for (const id of ids) offer(id)
  act(() => press(...ids))
}

/**
 * The delays of user-event advance jest's clock; with faked timers they would otherwise never end.
 * The zero switches off its check of the pointer-events style.
 */
const user = userEvent.setup({ advanceTimers: jest.advanceTimersByTime, pointerEventsCheck: 0 })
const pressButton = (name: string | RegExp) => user.click(screen.getByRole('button', { name }))
/**
 * Finds a stake field by its accessible name, so "1 Single" looks for "Bet, 1 Single". The lookup
 * throws unless exactly one field matches, which makes it an assertion too.
 */
const field = (name: string) => screen.getByRole<HTMLInputElement>('textbox', { name: `Bet, ${name}` })
const alerts = () => screen.getAllByRole('alert').map((alert) => alert.textContent)
const selectedTab = () => screen.getByRole('tab', { selected: true }).textContent
/**
 * Read from the core and not from the screen: a single with a stake of 20 gives "SINGLE 20", and a
 * slip without staked bets gives an empty list.
 */
const stakes = () => betslip.stakedBets.map(({ betType, stake }) => `${betType} ${stake}`)

// Both ways of changing tab are covered: the second pick moves the strip to Parlay and drops the
// 20, and a press on Single drops the parlay's 5. The final 10 goes into the field for all
// singles, and the row of Selection 2 shows it as 10.00.
test('the strip follows the selections, and no stake stays behind on another tab', async () => {
  pick(1)
  show({ v2: true })
  await pressButton('$20')
  expect([selectedTab(), field('1 Single').value, stakes()]).toEqual(['Single', '20', ['SINGLE 20']])
  pick(2)
  expect([selectedTab(), stakes()]).toEqual(['Parlay', []])
  await pressButton('$5')
  await user.click(screen.getByRole('tab', { name: 'Single' }))
  expect(stakes()).toEqual([])
  await pressButton('$10')
  expect([field('2 Single').value, field('Selection 2').value]).toEqual(['10', '10.00'])
})

// The stake is entered before the slip is rendered. Two selections without one open on Parlay,
// while a 5 on the singles opens Single; in both cases opening must leave the entered text as it
// was.
test.each([
  [{}, '', 'Parlay'],
  [{}, '5', 'Single'],
  [{ v2: true }, '', 'Parlay'],
  [{ v2: true }, '5', 'Single'],
])('with %j and "%s" on the singles, the slip opens on %s and keeps the stakes', (features, stake, tab) => {
  pick(1, 2)
  betslip.onChangeSinglesStake(stake)
  show(features)
  expect([selectedTab(), betslip.singlesStake]).toEqual([tab, stake])
})

// The parlay's 10 is set before layout v2 opens. Only the two singles of 5 may remain, or the
// customer would be staking on a tab that isn't shown.
test('layout v2 drops the stakes of its hidden tabs, which another layout had shown', () => {
  pick(1, 2)
  betslip.onChangeSinglesStake('5')
  betslip.betslip.parlay?.onStakeChange('10')
  show({ v2: true })
  expect([selectedTab(), stakes()]).toEqual(['Single', ['SINGLE 5', 'SINGLE 5']])
})

// Each way is switched on before the slip opens. Without flags it is cleared on opening, whereas
// layout v2 leaves it on.
test.each([
  [{}, false],
  [{ v2: true }, true],
])('with %j, each way from another layout stays: %s', (features, stays) => {
  pick(1)
  betslip.betslip.singles[0]!.eachWay = true
  show(features)
  expect(betslip.betslip.singles[0]!.eachWay).toBe(stays)
})

// Of "0,5x09" the x is refused and the 9 would be a third decimal, which leaves "0,50" and a stake
// of 0.50. Focus empties the field but not the stake; only leaving it empty removes the stake.
test('the field takes only amounts, and layout v2 empties it on focus', async () => {
  pick(1)
  show({ v2: true })
  await user.type(field('1 Single'), '0,5x09')
  expect([field('1 Single').value, stakes()]).toEqual(['0,50', ['SINGLE 0.50']])
  await user.tab()
  await user.click(field('1 Single'))
  expect([field('1 Single').value, stakes()]).toEqual(['', ['SINGLE 0.50']])
  await user.tab()
  expect(stakes()).toEqual([])
})

// A price of 3_000_000 reads as 3.00. The parlay goes from 2.00 × 2.00 = 4.00 to 3.00 × 2.00 =
// 6.00, and since textContent joins the old and the new odds without a space, the expected text
// ends in "4.006.00".
test('moved odds show with the old ones, and the button asks to accept them', () => {
  core.config.priceFormat = 'DECIMAL'
  pick(1, 2)
  show()
  act(() => void offer(1, { price: 3_000_000 }))
  expect(screen.getByText('2 Team Parlay @').parentElement?.textContent).toBe('2 Team Parlay @4.006.00')
  expect(screen.getByText('Selection 1 @').parentElement?.textContent).toBe('Selection 1 @2.003.00')
  screen.getByText('The odds of one or more of your selections have changed.')
})

test.each([{}, { v2: true }, { v3: true }])(
  'with %j a moved line is named, and a moved price is not called one',
  (features) => {
    // The price is added only when given, so a call without one leaves the key out instead of
    // passing undefined.
    const line = (value: number, price?: number) => void offer(1, { line: value, isOu: true, ...(price && { price }) })
    line(45.5)
    act(() => press(1))
    show(features)
    act(() => line(45.5, 3_000_000))
    expect(alerts()).toEqual(['The odds of one or more of your selections have changed.'])
    act(() => line(47.5))
    expect(alerts()).toEqual(['The line has moved. Your bet is now on Selection 1 47.5.'])
  },
)

// Enter on the focused row brings up its Remove button. The message of the second bet has to
// survive, which shows that rejections belong to a bet and not to the slip.
test('removing a row by keyboard takes only its own rejection along', async () => {
  pick(1, 2)
  betslip.onChangeSinglesStake('5')
  // Results are given to the singles directly: the first gets the suspension, the second the
  // payout limit.
  for (const [i, rejectionReason] of ['LIVE_SUSPENSION', 'BET_PAYOUT_LIMIT'].entries())
    betslip.betslip.singles[i]!.takeResult({ status: 'REJECTED', rejectionReason, limitedStake: undefined })
  show()
  act(() => screen.getByRole('button', { name: /^Selection 1 @/ }).focus())
  await user.keyboard('{Enter}')
  await pressButton('Remove')
  expect([betslipStore.singleBetCount, alerts()]).toEqual([
    1,
    ['Your attempted stake exceeds the bet payout limit. Please reduce your bet stake.'],
  ])
})

test.each([{}, { v2: true }, { v3: true }])('a bet whose result is unknown is shown with %j', (features) => {
  pick(1)
  show(features)
  act(() => runInAction(() => void (betslip.warningMessage = 'Not confirmed')))
  expect(screen.getByRole('alert').textContent).toBe('Not confirmed')
})

// The builder is switched on before the picks and the render. Removing one of two legs leaves a
// single one, which is too few, so the slip asks for more.
test.each([{}, { v2: true }])(
  'while the builder runs with %j, only its tab is open and legs can go',
  async (features) => {
    core.sports.buildABet.building = true
    pick(1, 2)
    show(features)
    expect(selectedTab()).toBe('SGP')
    expect(screen.queryByRole('tab', { name: 'Parlay' })).toBeNull()
    await pressButton('Remove Selection 2')
    expect(betslipStore.singleBetCount).toBe(1)
    screen.getByText(/^Add two or more selections/)
  },
)

// Only the first selection has a stake, and the negative price suspends the second. The 5 must
// still be there afterwards, since this press removes selections and places nothing.
test('a button that promises to remove suspended selections also removes those without a stake', async () => {
  pick(1, 2)
  classicBets.singleBets[0]!.setTotalStake(5)
  show({ removeSuspendedMarketsButton: true })
  act(() => void offer(2, { price: -2_000_000 }))
  screen.getByText('One of your selections is suspended.')
  await act(betslipController.placeAllBets)
  expect([[...betslip.selections.keys()], stakes()]).toEqual([['1'], ['SINGLE 5']])
})

// The quick stakes are gone while moved odds wait for an answer. The stake of 20 that remains at
// the end proves that accepting did not place the bet.
test('in layout v2, moved odds are accepted without placing, and the quick stakes and rewards return', async () => {
  pick(1)
  show({ v2: true })
  await pressButton('$20')
  act(() => void offer(1, { price: 3_000_000 }))
  expect(screen.queryByRole('button', { name: '$5' })).toBeNull()
  await pressButton(/^Accept odds changes$/i)
  screen.getByRole('button', { name: '$5' })
  screen.getByRole('button', { name: /^Place bet/ })
  expect(stakes()).toEqual(['SINGLE 20'])
})

// With this flag the button stays disabled until the consent is given, and the checkbox gives it
// for the whole slip.
test('layout v2 offers to accept moved odds where its button waits for that', async () => {
  pick(1)
  show({ removeSuspendedMarketsButton: true, v2: true })
  act(() => void offer(1, { price: 3_000_000 }))
  const isDisabled = () => screen.getByRole('button', { name: /Place bet/ }).getAttribute('aria-disabled') === 'true'
  expect(isDisabled()).toBe(true)
  await user.click(screen.getByRole('checkbox', { name: /^Accept all/ }))
  expect(isDisabled()).toBe(false)
})

// The only selection is suspended, so removing it empties the slip, and the callback for a cleared
// slip must run exactly once.
test('with nothing but suspended selections, the button that removes them closes the slip', async () => {
  const cleared = jest.fn()
  betslip.onClearAllCallback = cleared
  pick(1)
  show({ removeSuspendedMarketsButton: true })
  act(() => void offer(1, { price: -2_000_000 }))
  await act(betslipController.placeAllBets)
  expect([betslip.selections.size, cleared.mock.calls.length]).toEqual([0, 1])
})
