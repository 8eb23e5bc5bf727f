import type { Locator, Page } from 'playwright-core'

export async function openSection(page: Page, name: string): Promise<Locator> {
  const section = page.getByRole('group', { name })
  await section.getByRole('button', { name }).click()
  return section
}

export async function chooseExclusion(page: Page): Promise<Locator> {
  const exclusion = await openSection(page, 'Deactivate Account')
  await exclusion.getByRole('checkbox', { name: /^I want to Deactivate/ }).click()
  await exclusion.getByRole('button', { name: 'Select time period' }).click()
  await page.getByRole('radio', { name: '1 year' }).click()
  return exclusion
}

export const save = (section: Locator) => section.getByRole('button', { name: 'Save' }).click()
