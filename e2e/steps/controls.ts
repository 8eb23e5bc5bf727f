import type { FrameLocator, Locator, Page } from 'playwright-core'

type Scope = Page | Locator | FrameLocator

/** Near the edge: a press at once on the very spot of the last one would count as half of a double tap. */
export const offCentre = { position: { x: 12, y: 12 } }

export const button = (scope: Scope, name: string | RegExp) => scope.getByRole('button', { name, exact: true })

export const press = (scope: Scope, name: string | RegExp) => button(scope, name).first().click()

export async function answerAlert(page: Page, text: string | RegExp, choice = 'OK'): Promise<void> {
  const alert = page.getByRole('alertdialog', { name: text })
  await alert.getByRole('button', { name: choice }).click()
  await alert.waitFor({ state: 'detached' })
}
