import type { Page } from 'playwright-core'

/** Waits until a visible price moves. Pages beneath the current one don't count. */
export async function seePricesMove(page: Page): Promise<void> {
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
