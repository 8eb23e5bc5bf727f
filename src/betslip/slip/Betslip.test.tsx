/*
 * Renders the mobile slip with its own keypad and acts as a user on it, while offer() changes
 * prices, lines and availability from the server's side. Results are read both from the screen and
 * from core.betslip. Core and the keypad store outlive each test, so every test starts from an
 * emptied, closed slip. Time is the fake clock's, which matters because buttons pause for a moment
 * when their action changes.
 */
import { act, render, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { Globals } from '@/base/Globals'
import { enUs } from '@/brand/translations/enUs'
import { core } from '@/core'
import { startCore } from '@/core/test/fakeBackend'
import { setCustomer } from '@/core/test/setCustomer'
import { offer, press } from '@/core/test/slip'
import { Betslip } from './Betslip'
import { loadSlip } from './lateParts'
import { customKeypadStore } from './stake/customKeypadStore'

jest.mock('@/platform/devWarn')

const { betslip } = core
const texts: Record<string, string> = enUs

beforeAll(async () => {
  await startCore()
  await loadSlip()
  Globals.install({
    codes: { segment: '', locale: '', channelCode: '', channelId: 6 },
    // Placeholders such as {name} are filled from params; a key without a text gives undefined.
    texts: (key, params = {}) => texts[key]?.replaceAll(/\{(\w+)\}/g, (_all, name: string) => String(params[name])),
    language: 'en-us',
    oddsType: 'DECIMAL',
  })
})

// onToggleBetslip flips the state, so it is called only on an open slip. The 500 ms let pauses
// begun in the previous test run out.
beforeEach(() => {
  act(() => {
    betslip.clear()
    if (betslip.isOpen) betslip.onToggleBetslip()
    customKeypadStore.onClose()
    jest.advanceTimersByTime(500)
  })
  render(
    <SafeAreaInsetsContext value={{ top: 0, right: 0, bottom: 0, left: 0 }}>
      <Betslip isMobile customKeypad />
    </SafeAreaInsetsContext>,
  )
})

/**
 * user-event's own waits have to advance the fake clock, or they would never end.
 */
const user = userEvent.setup({ advanceTimers: jest.advanceTimersByTime, pointerEventsCheck: 0 })
const pressButton = (name: string | RegExp) => user.click(screen.getByRole('button', { name }))
/**
 * getByRole throws unless exactly one element matches, so calling this is an assertion in itself.
 */
const field = (name: string) => screen.getByRole<HTMLInputElement>('textbox', { name })

/** A button that ignores presses must show it. */
async function pressDisabled(name: RegExp): Promise<void> {
  expect(screen.getByRole('button', { name }).getAttribute('aria-disabled')).toBe('true')
  await pressButton(name)
}

async function pressKeys(...keys: string[]): Promise<void> {
  for (const key of keys) await pressButton(key)
}

test('keypad, keyboard and code all write the same amount', async () => {
  offer(1)
  act(() => press(1))
  const stake = field('Bet, Selection 1')
  await user.click(stake)
  await pressKeys('1', '2', '.', '.', '5')
  expect([stake.value, betslip.quickBetslip.stake]).toEqual(['12.5', '12.5'])
  await user.keyboard('0')
  // 12.50 already has two decimals, so the 7 is refused; two Deletes leave 12, and +$20 makes 32.
  await pressKeys('7', 'Delete', 'Delete', '+$20')
  expect(stake.value).toBe('32')
  // An amount set by code becomes the text that the keys continue: 50 and 1 give 501.
  act(() => betslip.quickBetslip.bet?.onStakeChange('50'))
  await pressKeys('1')
  expect([stake.value, field('To Win, Selection 1').value]).toEqual(['501', '501.00'])
  await pressButton('Done')
  expect([stake.value, screen.queryByRole('button', { name: 'Done' })]).toEqual(['501.00', null])
})

test.each([
  ['7,5', '7.5'],
  ['1,250', '1250'],
])('%j, typed key by key, is a stake of %s, as in every other field for money', async (text, stake) => {
  offer(1)
  act(() => press(1))
  // On the way to 1,250 the field holds 1,25, so a comma can't be settled as decimal or thousands
  // mark before the text is complete.
  await user.type(field('Bet, Selection 1'), text)
  expect(betslip.quickBetslip.stake).toBe(stake)
})

test('the keypad closes with its field, and never writes to another bet', async () => {
  for (const id of [1, 2]) offer(id)
  act(() => press(1))
  await user.click(field('Bet, Selection 1'))
  // The open keypad belongs to the first bet's field, and a second selection has to close it
  // before another key is pressed.
  act(() => press(2))
  expect(customKeypadStore.isVisible).toBe(false)
})

test('a press outside the keys closes the keypad; the next one opens the slip', async () => {
  offer(1)
  act(() => press(1))
  await user.click(field('Bet, Selection 1'))
  // 'Total' lies outside the keys. The same target is pressed twice, since the first press may
  // only close the keypad.
  await user.click(screen.getByText('Total'))
  expect([customKeypadStore.isVisible, betslip.isOpen]).toEqual([false, false])
  await user.click(screen.getByText('Total'))
  expect(betslip.isOpen).toBe(true)
})

test('quick stakes are edited in place, with cents', async () => {
  offer(1)
  act(() => press(1))
  await pressButton('Edit quick stakes')
  await user.click(field('Quick Stake 2'))
  expect(screen.queryByRole('button', { name: '+$20' })).toBeNull()
  // Two Deletes empty the amount, and 7.5 then appears on the button as $7.50.
  await pressKeys('Delete', 'Delete', '7', '.', '5')
  await pressButton('Edit quick stakes')
  await pressButton(/^\$7.50, /)
  expect(betslip.totalStake).toBe(7.5)
  await pressButton('Cancel')
  expect(betslip.totalStake).toBe(0)
})

test("an immediate second press does not trigger the button's next action", async () => {
  const logIn = jest.fn()
  betslip.onLogInCallback = logIn
  offer(1)
  act(() => press(1))
  await pressButton(/^\$10, /)
  const button = screen.getByRole('button', { name: 'header.login' })
  // With a stake but no customer the button logs in. The second half of the double click falls
  // into the pause and must not count.
  await user.dblClick(button)
  expect(logIn).toHaveBeenCalledTimes(1)
  act(() => void jest.advanceTimersByTime(500))
  await user.click(button)
  expect(logIn).toHaveBeenCalledTimes(2)
})

/** The place button, which said "Login", takes the next press after a moment. */
function logIn(): void {
  act(() => setCustomer({ accountId: 1001 }))
  // Without this the button would still ignore the test's next press.
  act(() => void jest.advanceTimersByTime(500))
}

test('a moved line is flagged until it is accepted', async () => {
  offer(1, { line: 2.5 })
  act(() => press(1))
  await pressButton(/^\$10, /)
  logIn()
  // Offering the same id again updates the selection that the slip already holds.
  act(() => void offer(1, { line: 3.5 }))
  screen.getByText('The line has moved. Your bet is now on Selection 1 3.5.')
  await pressButton(/^betslip.accept_odds_changes/)
  expect(screen.queryByRole('alert')).toBeNull()
  act(() => setCustomer())
})

test('a press on "accept" never places the bet: neither a double press nor one as the price moves back', async () => {
  const placing = jest.fn(async () => 'Not today')
  betslip.beforePlaceBet = placing
  offer(1)
  act(() => press(1))
  await pressButton(/^\$10, /)
  logIn()
  act(() => void offer(1, { price: 3_000_000 }))
  await user.click(field('Bet, Selection 1'))
  await pressButton(/^betslip.accept_odds_changes/)
  // The button has just turned from accepting to placing, so it ignores presses for the moment.
  await pressDisabled(/^betslip.place_bet/)
  act(() => void jest.advanceTimersByTime(500))
  // The price leaves the accepted value and comes back. Each change has its own act, so that the
  // button renders both and its pause starts afresh.
  act(() => void offer(1))
  act(() => void offer(1, { price: 3_000_000 }))
  await pressDisabled(/^betslip.place_bet/)
  expect(placing).not.toHaveBeenCalled()
  act(() => void jest.advanceTimersByTime(500))
  await pressButton(/^betslip.place_bet/)
  expect(placing).toHaveBeenCalledTimes(1)
  act(() => setCustomer())
})

test.each(['runs', 'has just ended'])('a moved price is accepted while a location check %s', async (when) => {
  offer(1)
  act(() => press(1))
  await pressButton(/^\$10, /)
  logIn()
  act(() => void offer(1, { price: 3_000_000 }))
  act(() => void (betslip.isGeoUpdateInProgress = true))
  // In the second case the check starts and ends before the press.
  act(() => void (betslip.isGeoUpdateInProgress = when === 'runs'))
  await pressButton(/^betslip.accept_odds_changes/)
  act(() => void (betslip.isGeoUpdateInProgress = false))
  expect(betslip.placebetStatus).toBe('PLACE_BET')
  act(() => setCustomer())
})

test('a race, which has no opponents, shows its own name', () => {
  offer(1)
  act(() => press(1))
  screen.getByText('Event 1001')
})

test('of fourteen selections only the visible ones render, and none in a collapsed section', async () => {
  const ids = Array.from({ length: 14 }, (_, place) => place + 1)
  for (const id of ids) offer(id)
  act(() => press(...ids))
  await pressButton('Betslip, 14')
  const stakes = () => screen.getAllByRole('textbox').length
  // A count strictly between none and fourteen shows that the list renders just a part, whatever
  // the exact number.
  expect(stakes()).toBeGreaterThan(0)
  expect(stakes()).toBeLessThan(14)
  await pressButton('Single, 14')
  expect(screen.queryByRole('textbox', { name: 'Bet, Selection 1' })).toBeNull()
})

test('a folded section shows its stake and its suspended leg, and is open again on the next slip', async () => {
  for (const id of [1, 2]) offer(id)
  act(() => press(1, 2))
  await pressButton('Betslip, 2')
  act(() => betslip.onChangeSinglesStake('5'))
  await pressButton('Single, 2')
  act(() => void offer(1, { price: -2_000_000 }))
  // Both singles have a stake of 5, and the suspended one still counts: $10.00.
  screen.getByRole('button', { name: /^Single, 2, SUSPENDED, \$10.00/ })
  act(() => betslip.clear())
  act(() => press(2))
  // Finds the field only if the fold wasn't carried over to the new slip.
  field('Bet, Selection 2')
})

test('a bonus list that a logout closed stays closed at the next login', async () => {
  const grant = () =>
    core.bonuses.update([{ accountBonusId: 7, accountBonusState: 'ACTIVE', bonus: { name: 'Boost', oddsBoost: {} } }])
  offer(1)
  act(() => press(1))
  act(grant)
  await pressButton('Betslip, 1')
  await pressButton('Add Bonus')
  screen.getByText('Boost')
  // The empty list stands for the logout. That the bonus list was open must not be remembered
  // until the next grant.
  act(() => core.bonuses.update([]))
  act(grant)
  expect(screen.queryByText('Boost')).toBeNull()
  act(() => core.bonuses.update([]))
})

test.each([
  ['suspended', { price: -2_000_000 }],
  ['withdrawn', { displayed: false }],
])('a %s selection can only be removed', async (_, change) => {
  offer(1)
  // A second selection stays behind to show that just the first is removed.
  offer(2)
  act(() => press(1, 2))
  await pressButton('Betslip, 2')
  act(() => void offer(1, change))
  expect(screen.queryByRole('textbox', { name: 'Bet, Selection 1' })).toBeNull()
  await user.click(screen.getAllByRole('button', { name: 'Remove Selection 1' })[0]!)
  expect([...betslip.selections.keys()]).toEqual(['2'])
})
