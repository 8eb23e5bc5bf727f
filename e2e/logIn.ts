import type { Journey } from './journey'

/** Opens the app, unless it is open, and submits the login form. */
export async function submitLogin({ page, home }: Journey, username: string, password = 'Sandbox123'): Promise<void> {
  if (!page.url().startsWith(home)) await page.goto(home)
  await page.getByRole('button', { name: 'LOGIN' }).first().click()
  await page.getByLabel('Username').fill(username)
  await page.getByLabel('Password', { exact: true }).fill(password)
  await page.keyboard.press('Enter')
}

/** Logs in and opens the page of this route. */
export async function openAs(journey: Journey, username: string, route: string): Promise<void> {
  await submitLogin(journey, username)
  await journey.page.getByRole('dialog', { name: 'Log In' }).waitFor({ state: 'detached' })
  await journey.page.goto(`${journey.home}#/${route}`)
}
