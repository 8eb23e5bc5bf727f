// The time to the first price on a slow phone, against the time that the bare frame takes to show anything.
import { chromium } from 'playwright-core'
import { findChromium } from '../scripts/chromium.mjs'

/**
 * Latency is in milliseconds and throughput in bytes a second: 9e6 / 8 is 1,125,000 bytes, or 9
 * Mbit.
 */
const slowPhone = { offline: false, latency: 70, downloadThroughput: 9e6 / 8, uploadThroughput: 9e6 / 8 }
/**
 * An odd number, so the median is a time that was measured.
 */
const runs = 7

/** Runs in the page. */
function watchFor(selector) {
  // Set up before the document has any content, so it observes `document` itself.
  // `performance.now()` counts from the start of the navigation, so its value is the whole start
  // time.
  window.shownAt = new Promise((resolve) => {
    const observer = new MutationObserver(() => {
      if (!document.querySelector(selector)) return
      observer.disconnect()
      resolve(performance.now())
    })
    observer.observe(document, { childList: true, subtree: true })
  })
}

/**
 * A new page from the browser has a context of its own, so no run finds the last one's files in
 * its cache.
 */
async function timeStart(browser, home, selector) {
  const page = await browser.newPage({ viewport: { width: 390, height: 844 } })
  const session = await page.context().newCDPSession(page)
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  await session.send('Network.enable')
  await session.send('Network.emulateNetworkConditions', slowPhone)
  await page.addInitScript(watchFor, selector)
  // Returns once the navigation is committed; the wait for the selector happens in the page.
  await page.goto(home, { waitUntil: 'commit' })
  const time = await page.evaluate(() => window.shownAt)
  await page.close()
  return time
}

const median = (times) => times.sort((a, b) => a - b)[times.length >> 1]

export default async function measure({ web, buildSmallApp, startSandbox, print }) {
  const servers = [await startSandbox(web, 4591, 300), await startSandbox(await buildSmallApp('frame'), 4592, 0)]
  const browser = await chromium.launch({ executablePath: findChromium() })
  try {
    const [app, frame] = [[], []]
    // Takes turns, so that a slower spell of the machine affects both apps.
    for (let run = 0; run < runs; run++) {
      app.push(await timeStart(browser, servers[0].home, '.price-button'))
      frame.push(await timeStart(browser, servers[1].home, '#root [dir=auto]'))
    }
    const [ours, bare] = [median(app), median(frame)]
    print(
      `Slow phone    first price after ${ours.toFixed(0)} ms, the bare frame after ${bare.toFixed(0)} ms: ${(ours / bare).toFixed(2)} times`,
    )
  } finally {
    await browser.close()
    for (const { stop } of servers) stop()
  }
}
