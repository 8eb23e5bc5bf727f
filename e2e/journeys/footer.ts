/*
 * Follows the footer's links to their pages and, in the second layout, returns from the footer to
 * the top, turning the mouse wheel until the wanted link is drawn.
 */
import type { Page } from 'playwright-core'
import { journey } from '../journey'

/** The footer is the last row of a virtualised list, so it exists only once the page is scrolled there. */
async function scrollToLink(page: Page, name: string) {
  const link = page.locator('main:visible').getByRole('link', { name, exact: true })
  // The wheel acts on what lies under the mouse, so the pointer has to be over the page first.
  await page.mouse.move(195, 500)
  // Gives up after 600 turns; the link is returned even then, and a click on it would time out.
  for (let turns = 0; turns < 600 && !(await link.isVisible()); turns++) await page.mouse.wheel(0, 400)
  return link
}

journey("the footer's links lead to their pages", async ({ page, home }) => {
  await page.goto(home)
  for (const [link, heading] of [
    ['ABOUT US', /^About/],
    ['TERMS OF SERVICE', /^Terms/],
    ['PRIVACY POLICY', /^Privacy/],
    ['RESPONSIBLE GAMING', /^Responsible/],
    ['CONTACT US', /^Contact/],
    ['BETVELMORA101', /101|questions/i],
    ['HOUSE RULES', /Rules/],
    ['PROMOTIONS', /Promotions/],
  ] as const) {
    // The app is opened once, so each link is looked for on the page that the one before led to.
    await (await scrollToLink(page, link)).click()
    await page.locator('main:visible').getByRole('heading', { name: heading }).first().waitFor()
  }
})

journey(
  'the second footer scrolls its page back to the top',
  async ({ page, home }) => {
    await page.goto(home)
    await page.getByRole('button', { name: 'Join' }).waitFor()
    await scrollToLink(page, 'About Us')
    await page.getByRole('button', { name: 'Back to top' }).click()
    await page.getByText('Next Big Games').waitFor()
  },
  { world: { profile: 'layout-v2' } },
)
