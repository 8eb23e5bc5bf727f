import type { Page } from 'playwright-core'
import { controlOf } from '../control'

/** Waits until a visible price moves. Pages beneath the current one don't count. */
export async function seePricesMove(page: Page): Promise<void> {
  // At the default rate a live price holds for seconds, and any other for minutes.
  await controlOf(Number(new URL(page.url()).port))('prices', { perSecond: 400 })
  await page
    .getByRole('button', { name: /[+-]\d{3}/ })
    .first()
    .waitFor()
  await page.waitForFunction(() =>
    [...document.querySelectorAll<HTMLElement & { seen?: string }>('button[aria-label]')].some((button) => {
      const { top, bottom } = button.getBoundingClientRect()
      if (top < 0 || bottom > innerHeight || !button.checkVisibility({ visibilityProperty: true })) return false
      const before = button.seen
      button.seen = button.getAttribute('aria-label') ?? ''
      return before !== undefined && before !== button.seen
    }),
  )
}
