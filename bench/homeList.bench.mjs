// The home list under the full price stream, against a plain FlatList that is fed by the same stream.
import { join } from 'node:path'
import { chromium } from 'playwright-core'
import { findChromium } from '../scripts/chromium.mjs'

/**
 * The rate asked of the sandbox. The table's last column shows how many changes reached the page.
 */
const changes = 20_000

/**
 * The ids of the first 1,000 events, in two requests of 500. It leaves out the markets, which
 * aren't needed here.
 */
async function eventIds(home) {
  const pages = [0, 500].map(async (from) => {
    const body = JSON.stringify({ slice: { from, to: from + 500 }, markets: 'none' })
    const reply = await fetch(`${home}core/events`, {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body,
    })
    return (await reply.json()).events.map(({ id }) => id)
  })
  return (await Promise.all(pages)).flat()
}

/** CPU time of the page's renderer process so far, in seconds. */
async function cpuTime(system, before) {
  // The times add up from each process's start, so one reading says little. The caller takes two
  // and subtracts them.
  const { processInfo } = await system.send('SystemInfo.getProcessInfo')
  const renderers = processInfo.filter(({ type }) => type === 'renderer')
  return renderers.reduce((sum, { id, cpuTime: time }) => sum + time - (before?.get(id) ?? 0), 0)
}

/** A list of 1,000 events under the full stream, scrolled continuously. */
async function measureList({ startSandbox, control, seconds }, web, port, prepare) {
  const { home, stop } = await startSandbox(web, port, 1000)
  const browser = await chromium.launch({ executablePath: findChromium() })
  try {
    const page = await browser.newPage({ viewport: { width: 390, height: 844 } })
    await page.addInitScript({ path: join(import.meta.dirname, 'wholeStream.js') })
    await prepare?.(page)
    await page.goto(home)
    // Waits for odds such as +150 or -110, the sign that the list has drawn its prices.
    await page
      .getByText(/^[+-]\d{3,}$/)
      .first()
      .waitFor()
    await page.evaluate((ids) => window.subscribeToAll(ids), await eventIds(home))
    await control(home, 'prices', { running: true, perSecond: changes })
    // Three seconds of scrolling under load before the count begins, so that start-up work stays
    // out of it.
    await page.evaluate(() => window.scrollFor(3000))

    // Process times come from the browser's own session, the heap from the page's.
    const system = await browser.newBrowserCDPSession()
    const session = await page.context().newCDPSession(page)
    const [cpuBefore, pricesBefore] = [await cpuTime(system), await page.evaluate(() => window.pricesReceived)]
    const start = performance.now()
    const { frames, slowest } = await page.evaluate((time) => window.scrollFor(time), seconds * 1000)
    // The time that really passed, not the time asked for, since the calls around the scrolling
    // take some too. 9 s of work in 10 s give 0.9, printed as 90 %. Several threads together can
    // exceed 100 %.
    const passed = (performance.now() - start) / 1000
    const cpu = ((await cpuTime(system)) - cpuBefore) / passed
    const received = ((await page.evaluate(() => window.pricesReceived)) - pricesBefore) / passed

    // With the stream stopped and the garbage collected, the heap size counts what the page still
    // holds, not what happened to await collection.
    await control(home, 'prices', { running: false })
    await session.send('HeapProfiler.collectGarbage')
    const { usedSize } = await session.send('Runtime.getHeapUsage')
    return { frames, slowest, cpu, received, heap: usedSize / 2 ** 20 }
  } finally {
    await browser.close()
    stop()
  }
}

/** Makes the home page's last list hold all upcoming events instead of the first ten. */
async function wholeListOnHome(page) {
  await page.route(/\/core\/cms\/page\?.*home/, async (route) => {
    const response = await route.fetch()
    const body = await response.json()
    const list = body.rows.flat().findLast(({ type }) => type === 'sports')
    // An undefined `inplay` disappears when the body becomes JSON, so the page gets a list without
    // that setting.
    Object.assign(list.props, { pageSize: 500, showTabs: false, inplay: undefined })
    await route.fulfill({ response, json: body })
  })
}

/**
 * The first two number columns are 8 and 12 wide. The ratio line skips them with a gap of 20, so
 * change the widths there too.
 */
const row = (name, { frames, slowest, cpu, heap, received }) =>
  `${name.padEnd(34)}${frames.toFixed(0).padStart(8)}${slowest.toFixed(0).padStart(12)}${`${(cpu * 100).toFixed(0)} %`.padStart(12)}${heap.toFixed(0).padStart(10)}${received.toFixed(0).padStart(14)}`

export default async function measure({ web, buildSmallApp, print, ...tools }) {
  const baseline = await buildSmallApp('fieldByField')
  print(`Home list: 1,000 events, ${changes} price changes a second, scrolling for ${tools.seconds} s\n`)
  print(`${''.padEnd(34)}frames/s  slowest ms  of a core   heap MB   changes/s`)
  // One after the other, so that the two don't compete for the processor. A ratio below 1 means
  // that the app needs less than the baseline.
  const ours = await measureList(tools, web, 4571, wholeListOnHome)
  print(row('the app', ours))
  const theirs = await measureList(tools, baseline, 4572)
  print(row('FlatList, observable by field', theirs))
  print(
    `${'ratio'.padEnd(34)}${''.padEnd(20)}${(ours.cpu / theirs.cpu).toFixed(2).padStart(12)}${(ours.heap / theirs.heap).toFixed(2).padStart(10)}`,
  )
}
