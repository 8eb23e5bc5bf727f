import type { FrameLocator, Locator, Page } from 'playwright-core'

type Scope = Page | Locator | FrameLocator

/** Near the edge: a press at once on the very spot of the last one would count as half of a double tap. */
export const offCentre = { position: { x: 12, y: 12 } }

export const button = (scope: Scope, name: string | RegExp) => scope.getByRole('button', { name, exact: true })

export const press = (scope: Scope, name: string | RegExp) => button(scope, name).first().click()

/** Holds a control down until `answer` shows: a busy page would take a press of any fixed length for a tap. */
export async function hold(page: Page, control: Locator, answer: Locator): Promise<void> {
  await control.hover()
  await page.mouse.down()
  await answer.waitFor()
  await page.mouse.up()
}

export async function answerAlert(page: Page, text: string | RegExp, choice = 'OK'): Promise<void> {
  const alert = page.getByRole('alertdialog', { name: text })
  await alert.getByRole('button', { name: choice }).click()
  await alert.waitFor({ state: 'detached' })
}
