// The account `heavy`: how soon its 5,000 transactions show, and how the list scrolls.
import { join } from 'node:path'
import { chromium } from 'playwright-core'
import { findChromium } from '../scripts/chromium.mjs'

/**
 * Opens the page while logged out, so the login form comes first and the transactions follow it.
 */
export default async function measure({ web, seconds, startSandbox }) {
  const { home, stop } = await startSandbox(web, 4577, 0)
  const browser = await chromium.launch({ executablePath: findChromium() })
  try {
    const page = await browser.newPage({ viewport: { width: 390, height: 844 } })
    await page.addInitScript({ path: join(import.meta.dirname, 'wholeStream.js') })
    await page.goto(`${home}#/SPORT_TRANSACTIONS`)
    await page.getByLabel('Username').fill('heavy')
    await page.getByLabel('Password', { exact: true }).fill('Sandbox123')
    await page.keyboard.press('Enter')
    const firstRow = page.getByRole('group').filter({ hasText: 'ID: ' }).first()
    await firstRow.waitFor()

    await page.getByRole('button', { name: /^\d\d\/.* - / }).click()
    // Starts listening before the press, because a quick reply could otherwise be missed.
    const reply = page.waitForResponse(/getTransactionHistory/)
    const start = performance.now()
    await page.getByRole('button', { name: 'Lifetime' }).click()
    // Rows of the earlier date range match `firstRow` too, so without this wait the next one could
    // end before the reply is there.
    await reply
    await firstRow.waitFor()
    const shown = performance.now() - start
    // Entries of type RESERVE aren't counted, so the printed number can be lower than the reply's
    // length.
    const rows = (await (await reply).json()).Result.transactions.filter(({ type }) => type !== 'RESERVE')

    // A second to warm up, not part of the result.
    await page.evaluate(() => window.scrollFor(1000))
    const { frames, slowest } = await page.evaluate((time) => window.scrollFor(time), seconds * 1000)
    console.log(
      `Transactions  ${rows.length} shown ${Math.round(shown)} ms after the press; ${frames.toFixed(0)} frames/s, slowest ${slowest.toFixed(0)} ms`,
    )
  } finally {
    await browser.close()
    stop()
  }
}
