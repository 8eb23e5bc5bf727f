/*
 * Tests the header parts by rendering them, and the flag lookup through its model alone. The back
 * button's cases record each way out in one array, so they check the order of calls as well as the
 * target.
 */
import { render, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { Globals } from '@/base/Globals'
import { openBetslip } from '@/base/modalSlots'
import { FlagIcon } from '@/ui/icons/FlagIcon'
import { FlagIconModel, type FlagIconProps } from '@/ui/icons/FlagIconModel'
import { BackButton, HeaderTitle, SettledBetStatusLozenge } from './headerKit'
import type { BackButtonProps } from './headerKitModels'

// A route counts only with `inAccountOverview` or a betslip tab, and the tab wins when both are
// given. A tab without a route does nothing more than go back.
test.each<[string, Partial<BackButtonProps>]>([
  ['back, betslip open', { backRoute: 'ACCOUNT_OVERVIEW', openBetslipTab: 'open', inAccountOverview: true }],
  ['navigate ACCOUNT_OVERVIEW', { backRoute: 'ACCOUNT_OVERVIEW', inAccountOverview: true }],
  ['back', { backRoute: 'ACCOUNT_OVERVIEW' }],
  ['back', { openBetslipTab: 'open', inAccountOverview: true }],
  ['back', {}],
])('the back button leads to: %s', async (way, props) => {
  const ways: string[] = []
  // Puts a recorder in the slot, so no real betslip opens.
  openBetslip.fill((tab) => void ways.push(`betslip ${tab}`))
  jest.spyOn(Globals, 'goBack').mockImplementation(() => void ways.push('back'))
  // This `goBack` records nothing: one step back has to go through `Globals.goBack`, or the case
  // fails.
  const navigation = { navigate: (route: string) => void ways.push(`navigate ${route}`), goBack: () => {} }
  render(<BackButton navigation={navigation} {...props} />)
  await userEvent.click(screen.getByRole('button', { name: 'Back' }))
  expect(ways.join(', ')).toBe(way)
})

// "constructor" must find no flag, as it would in a plain object through its prototype. A missing
// country is international when looked up by name, but unknown when looked up by locale.
test.each<[string | undefined, FlagIconProps]>([
  ['US', { size: 16, country: 'USA' }],
  ['GB', { size: 16, country: 'Northern Ireland' }],
  ['england', { size: 16, country: 'england' }],
  ['SI', { size: 16, country: 'Slovenia' }],
  ['INT', { size: 16 }],
  ['INT', { size: 16, country: 'Soccer' }],
  [undefined, { size: 16, country: 'Atlantis' }],
  [undefined, { size: 16, country: 'constructor' }],
  ['GB', { size: 16, country: 'EN-gb', getByCode: true }],
  ['SE', { size: 16, country: 'sv', getByCode: true }],
  [undefined, { size: 16, getByCode: true }],
  [undefined, { size: 16, country: 'usa', getByCode: true }],
])('the flag %s belongs to %j', (code, props) => {
  expect(new FlagIconModel(props).code).toBe(code)
})

test('a flag renders once the images have loaded', async () => {
  const { container } = render(<FlagIcon country="wales" size={24} />)
  // Only gives the lazy import time to finish. A failed search is swallowed, and the check of the
  // markup below decides.
  await screen.findByRole('img', { hidden: true }).catch(() => undefined)
  expect(container.innerHTML).toContain('data:image/svg+xml')
})

test('an empty subtitle renders no second line', () => {
  const { container, rerender } = render(<HeaderTitle title="My Account" subtitle="" />)
  expect(container.textContent).toBe('My Account')
  rerender(<HeaderTitle title="My Account" subtitle="Deposit" />)
  expect(container.textContent).toBe('My AccountDeposit')
})

test('an unknown status shows an empty lozenge', () => {
  const { container } = render(
    <>
      <SettledBetStatusLozenge status="CASHED" />
      <SettledBetStatusLozenge status="constructor" />
    </>,
  )
  // The text of both lozenges together is that of the first, so the second one adds none.
  expect(container.textContent).toBe('Cashed Out')
})
