// A lobby of 2,000 games: how it scrolls, how many pictures it loads, and how soon a search shows its results.
import { join } from 'node:path'
import { chromium } from 'playwright-core'
import { findChromium } from '../scripts/chromium.mjs'

/** Runs in the page. Notes when the search's debounce ends, and when its first result is laid out. */
function watchSearches() {
  // The wrapper below knows the search's timer by this delay alone, so the number has to match the
  // one the page passes to `setTimeout`.
  const debounce = 800
  const original = window.setTimeout
  let endedAt = 0
  // A timer with that delay notes the time just before its work runs, so the 800 ms of waiting
  // stay out of the result. Timers with other delays pass through as they are.
  window.setTimeout = (work, delay, ...rest) =>
    original(delay === debounce ? () => ((endedAt = performance.now()), work()) : work, delay, ...rest)
  // Has to be called before the word is typed, since the observer sees changes from now on and
  // does not look at what is already there.
  window.timeUntilResult = (word) =>
    new Promise((resolve, reject) => {
      // Ends a search without a result after 20 seconds. Once the promise has resolved, this late
      // rejection does nothing.
      original(() => reject(new Error(`No result for ${word}`)), 20_000)
      const dialog = document.querySelector('[role=dialog]')
      const observer = new MutationObserver(() => {
        const shown = [...dialog.querySelectorAll('button:has(img):not([aria-hidden=true] *)')]
        const tile = shown.find(({ textContent }) => textContent.includes(word))
        if (!tile) return
        // Reading the box forces the browser to lay the tile out now, so the time taken below
        // includes layout, but not painting.
        tile.getBoundingClientRect()
        observer.disconnect()
        resolve(performance.now() - endedAt)
      })
      observer.observe(dialog, { subtree: true, childList: true, attributes: true })
    })
}

export default async function measure({ web, seconds, startSandbox, print }) {
  const { home, stop } = await startSandbox(web, 4581, 0, { SANDBOX_GAMES: '2000' })
  const browser = await chromium.launch({ executablePath: findChromium() })
  try {
    const page = await browser.newPage({ viewport: { width: 390, height: 844 } })
    await page.addInitScript({ path: join(import.meta.dirname, 'wholeStream.js') })
    // Init scripts run before the page's own, so `setTimeout` is already wrapped when the app
    // first uses it.
    await page.addInitScript(watchSearches)
    // The slots page, with the whole catalogue in its grid.
    await page.route(/\/core\/cms\/page\?.*slots/, async (route) => {
      const response = await route.fetch()
      const json = await response.json()
      delete json.rows.flat().find(({ type }) => type === 'casino').props.category
      await route.fulfill({ response, json })
    })
    await page.goto(`${home}#/casino/slots`)
    await page.getByRole('checkbox').first().waitFor()
    await page.waitForLoadState('networkidle')
    // The set counts a picture once, even if it was requested twice.
    const pictures = await page.evaluate(
      () =>
        new Set(performance.getEntriesByType('resource').flatMap(({ name }) => name.match(/\/games\/.*png/) ?? []))
          .size,
    )
    // Interception would turn the browser's cache off.
    await page.unrouteAll()

    await page.getByTestId('casino-search-bar').click()
    const search = page.getByRole('dialog')
    await search.waitFor()
    const times = []
    for (const word of ['Copper', 'Jade', 'Neon', 'Velvet', 'Silver', 'Coral', 'Ember']) {
      // `void` keeps the promise from being returned. `evaluate` would otherwise wait for a result
      // before the word is typed, until the 20 seconds are over.
      await page.evaluate((text) => void (window.nextResult = window.timeUntilResult(text)), word)
      await search.getByRole('textbox').fill(word)
      times.push(await page.evaluate(() => window.nextResult))
    }
    await search.getByRole('button', { name: 'Close' }).click()
    await search.waitFor({ state: 'detached' })
    await page.getByRole('button', { name: 'Clear' }).click()

    // A second of scrolling to warm up; its numbers are dropped.
    await page.evaluate(() => window.scrollFor(1000))
    const { frames, slowest } = await page.evaluate((time) => window.scrollFor(time), seconds * 1000)
    // Of the seven sorted times, index 3 is the median.
    print(`Casino        2,000 games: ${frames.toFixed(0)} frames/s, slowest ${slowest.toFixed(0)} ms; ${pictures} pictures loaded at first
              search results laid out ${times.sort((a, b) => a - b)[3].toFixed(1)} ms after the debounce (one frame: 16 ms)`)
  } finally {
    await browser.close()
    stop()
  }
}
