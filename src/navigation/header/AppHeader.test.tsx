/*
 * Checks the header together with the real stores behind it: what visitors and customers see,
 * where logins and logouts lead, and how the menu, pending login and unread messages show. Tests
 * drive it by switching the customer with `setCustomer` or by calling store methods, then read
 * button names or `appStore.route`. The stores are modules shared by all tests here, so the setup
 * resets part of them and the tests set the rest themselves.
 */
import { act, render, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { action, runInAction } from 'mobx'
import { appStore } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { betslipStore } from '@/betslip/betslipStore'
import { enUs } from '@/brand/translations/enUs'
import { overrideFeatures } from '@/config/features'
import { core } from '@/core'
import { session } from '@/core/session'
import { setCustomer } from '@/core/test/setCustomer'
import { inboxStore } from '@/session/account/inboxStore'
import { loginStore } from '@/session/login/loginStore'
import { AppHeader } from './AppHeader'

/**
 * Gives the labels in document order, so the comparisons below also fix the order of the buttons.
 */
const names = () => screen.getAllByRole('button').map((button) => button.getAttribute('aria-label'))

beforeEach(() => {
  // Each request fails at once, so the tests depend on no server; the warnings are silenced for
  // the same run.
  Object.assign(globalThis, { fetch: () => Promise.reject(new TypeError('no network')) })
  jest.spyOn(console, 'warn').mockImplementation(() => {})
  Globals.install({
    codes: { segment: '', locale: '', channelCode: '', channelId: 6 },
    texts: (key) => enUs[key as keyof typeof enUs],
    language: 'en-us',
    oddsType: 'MONEYLINE',
  })
  appStore.features = undefined
  appStore.navRef.current = { show: () => {} }
  setCustomer(null)
})

/**
 * Several expectations rest on these values: 248.5 becomes '$248.50', the account id 7 returns as
 * '7' in `followEnd`, and month 11 is December because JavaScript counts months from zero.
 */
const customer = {
  accountId: 7,
  username: 'jordan.m',
  selfLimits: [],
  lastLoginTime: new Date(2026, 11, 26, 1, 14, 9).getTime(),
  accountBalance: {
    wallets: [{ fundType: 'CASH', balance: 248.5, creditLimit: 0 }],
    currency: 'USD',
    activeFundsType: 'CASH',
    withdrawal: 0,
    reserve: 0,
    amount: 0,
  },
}

test('a visitor can log in, a customer sees the balance, and a logout navigates home', async () => {
  render(<AppHeader />)
  expect(names()).toEqual(['Open menu', 'velmora', 'LOGIN', 'Register'])
  expect(screen.queryByText(/Last Login/)).toBeNull()
  await userEvent.click(screen.getByRole('button', { name: 'LOGIN' }))
  expect(loginStore.showLoginModal).toBe(true)

  act(() => setCustomer(customer))
  // The customer part is loaded lazily, so the test must wait for it before listing the names.
  await screen.findByRole('button', { name: 'Deposit' })
  expect(names()).toEqual(['Open menu', 'velmora', 'jordan.m, $248.50', 'Deposit'])
  expect(await screen.findByText('Last Login 12/26/2026 @ 1:14:09 AM')).toBeTruthy()
  await userEvent.click(screen.getByRole('button', { name: 'Deposit' }))
  expect(appStore.route).toBe('DEPOSIT_VIEW')

  // No button is pressed here: losing the customer is enough for the mounted header to navigate
  // home.
  act(() => setCustomer(null))
  expect(appStore.route).toBe('/home')
})

test('a login leads back to where the session has ended, unless the visitor has gone on', async () => {
  // Plays one round: log in, open the deposit page, let the server end the session, do `goOn`, log
  // in again. The result pairs whether the login form still held an error after `goOn` with the
  // final route.
  const pageAfterLogin = (goOn: () => void) => {
    act(() => setCustomer(customer))
    act(() => appStore.navigate('DEPOSIT_VIEW'))
    // One action covers both changes, so reactions see the missing customer and the reason for it
    // together.
    const end = action(() => {
      setCustomer(null)
      loginStore.followEnd('server', '7')
    })
    act(end)
    act(goOn)
    const { error } = loginStore.form
    act(() => setCustomer(customer))
    // The continuation is run by hand, as no login form is submitted here. Bracket access gets
    // past TypeScript's check on private members.
    act(() => loginStore['runContinuation']())
    return [error !== '', appStore.route]
  }
  render(<AppHeader />)
  act(() => loginStore.toggleLoginModal(false))
  expect(pageAfterLogin(() => {})).toEqual([true, 'DEPOSIT_VIEW'])
  // While this entrance is registered, going to the password reset does not count as having gone
  // on: the error and the way back remain. It is removed before the next cases, in which moving to
  // a page or opening the betslip drops both.
  const removeEntrance = session.addEntrance(() => appStore.route === 'PASSWORD_RESET')
  expect(pageAfterLogin(() => appStore.navigate('PASSWORD_RESET'))).toEqual([true, 'DEPOSIT_VIEW'])
  removeEntrance()
  expect(pageAfterLogin(() => appStore.navigate('HELP'))).toEqual([false, 'HELP'])
  expect(pageAfterLogin(() => betslipStore.openAndNavigate('open'))).toEqual([false, '/home'])
  act(() => betslipStore.toggleBetslipModal(false))
  expect(pageAfterLogin(core.betslip.onToggleBetslip)).toEqual([false, '/home'])
})

// The entrance holds on any route, so passing through Home must not discard the callback given to
// `toggleLoginModal`. The earlier logout is part of the case, and the callback has to run exactly
// once.
test('after an earlier logout, a registration that ends at home still leads to what it was begun for', () => {
  render(<AppHeader />)
  act(() => setCustomer(customer))
  act(() => setCustomer(null))
  const removeEntrance = session.addEntrance(() => true)
  const openDeposit = jest.fn()
  act(() => loginStore.toggleLoginModal(false, openDeposit))
  act(() => appStore.navigate('Home'))
  act(() => setCustomer(customer))
  loginStore['runContinuation']()
  expect(openDeposit).toHaveBeenCalledTimes(1)
  removeEntrance()
})

test('the menu button becomes a back button while the menu is open', async () => {
  render(<AppHeader />)
  await userEvent.click(screen.getByRole('button', { name: 'Open menu' }))
  expect(appStore.isDrawerOpen).toBe(true)
  await userEvent.click(screen.getByRole('button', { name: 'Close menu' }))
  expect(appStore.isDrawerOpen).toBe(false)
})

test('a pending login shows on its button, unread messages on theirs', async () => {
  // Set before rendering, so the button is busy from its first render; its text is then empty.
  runInAction(() => (loginStore.inProgress = true))
  const { unmount } = render(<AppHeader />)
  expect(screen.getByRole('button', { name: 'LOGIN', busy: true }).textContent).toBe('')
  unmount()
  runInAction(() => (loginStore.inProgress = false))

  appStore.features = overrideFeatures({ inbox: { enabled: true } })
  setCustomer(customer)
  render(<AppHeader />)
  const inbox = await screen.findByRole('button', { name: 'Inbox' })
  // The unread mark is measured against this baseline, which spares the test from knowing the
  // button's inner structure: 0 messages add no child, 2 add one.
  const without = inbox.childElementCount
  act(() => inboxStore.inbox.set({ chatMessageHistory: [], unreadMessagesCount: 0 }))
  expect(inbox.childElementCount).toBe(without)
  act(() => inboxStore.inbox.set({ chatMessageHistory: [], unreadMessagesCount: 2 }))
  expect(inbox.childElementCount).toBe(without + 1)
})
