import { demoPassword } from '@sandbox/world/accounts/accountRows'
import type { Page } from 'playwright-core'
import type { Journey } from '../journey'
import { button } from './controls'

type App = Pick<Journey, 'page' | 'home'>

/** The header shows this to visitors only. */
export const loginOfHeader = (page: Page) => page.getByRole('button', { name: 'LOGIN' }).first()

export const loginModal = (page: Page) => page.getByRole('dialog', { name: 'Log In' })

/** The header's button, with any balance unless one is given. */
export const accountButton = (page: Page, username: string, balance = '$') =>
  page.getByRole('button', { name: `${username}, ${balance}` })

export async function fillCredentials(page: Page, username: string, password = demoPassword): Promise<void> {
  await loginModal(page).getByLabel('Username').fill(username)
  await loginModal(page).getByLabel('Password', { exact: true }).fill(password)
}

/** For a login modal that is open already. */
export async function submitCredentials(page: Page, username: string, password?: string): Promise<void> {
  await fillCredentials(page, username, password)
  await page.keyboard.press('Enter')
}

/** Opens the app, unless it is open, and submits the login form. */
export async function submitLogin({ page, home }: App, username: string, password?: string): Promise<void> {
  if (!page.url().startsWith(home)) await page.goto(home)
  await loginOfHeader(page).click()
  await submitCredentials(page, username, password)
}

/** Ends when the login modal has gone, whatever opens next. */
export async function logIn(app: App, username = 'alex', password?: string): Promise<void> {
  await submitLogin(app, username, password)
  await loginModal(app.page).waitFor({ state: 'detached' })
}

/** Answers a login modal that a page or a button has opened. */
export async function logInWhenAsked(page: Page, username = 'alex'): Promise<void> {
  await submitCredentials(page, username)
  await loginModal(page).waitFor({ state: 'detached' })
}

export const openRoute = ({ page, home }: Journey, route: string) => page.goto(`${home}#/${route}`)

export async function openAs(journey: Journey, username: string, route: string): Promise<void> {
  await logIn(journey, username)
  await openRoute(journey, route)
}

export async function logOut(page: Page, username: string): Promise<void> {
  await accountButton(page, username).click()
  // The account page has one too.
  await button(page, 'Logout').last().click()
  await page.getByText('Are you sure you want to logout?').waitFor()
  await button(page, 'Logout').last().click()
  await loginOfHeader(page).waitFor()
}

export async function openFromOverview(page: Page, username: string, row: string): Promise<void> {
  await accountButton(page, username).waitFor()
  await page.getByText('Account', { exact: true }).last().click()
  await button(page, row).click()
}
