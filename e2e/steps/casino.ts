import type { Page } from 'playwright-core'

export const tile = (page: Page, name: string) => page.getByRole('button', { name }).first()

export const gameFrame = (page: Page, name: string) =>
  page.frameLocator(`iframe[title="${name}"]`).frameLocator('iframe')

export const closeGame = (page: Page) => page.getByRole('button', { name: 'Close game' }).click()
