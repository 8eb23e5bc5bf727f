// Opens every page ten times: how soon each shows its content, and whether the heap grows from round to round.
import { startSandbox } from '@sandbox/server'
import { chromium } from 'playwright-core'
import { pageNames } from '@/base/routeTable'
import { routeStops } from '../e2e/tour/stops'
import { findChromium } from '../scripts/chromium.mjs'

const rounds = 10

/** Runs in the page, so it is text: the milliseconds until another page has laid out its content. */
const timeToContent = (hash: string) => `(async () => {
  const shown = () => [...document.querySelectorAll('main')].findLast((main) => main.checkVisibility({ visibilityProperty: true }))
  const before = shown()
  const start = performance.now()
  location.hash = ${JSON.stringify(hash)}
  for (;;) {
    await new Promise((resolve) => setTimeout(resolve))
    const main = shown()
    const hasContent = main && main !== before && (main.innerText.trim() || main.querySelector('iframe'))
    const passed = performance.now() - start
    if (hasContent || passed > 2000) return passed
  }
})()`

async function main(web: string) {
  const sandbox = await startSandbox({ quiet: true, web })
  const browser = await chromium.launch({ executablePath: findChromium() })
  try {
    const page = await browser.newPage({ viewport: { width: 390, height: 844 } })
    const session = await page.context().newCDPSession(page)
    await page.goto(`http://localhost:${sandbox.port}/`)
    await page.getByRole('button', { name: 'LOGIN' }).click()
    await page.getByLabel('Username').fill('alex')
    await page.getByLabel('Password', { exact: true }).fill('Sandbox123')
    await page.keyboard.press('Enter')
    await page.getByRole('dialog').waitFor({ state: 'detached' })

    // The launcher has no content of its own: it opens a game over the page before it.
    const names = pageNames.filter((name) => name !== 'CASINO_GAME_LAUNCHER' && name !== 'POPULAR')
    const times = new Map([...names, 'POPULAR' as const].map((name) => [name, [] as number[]]))
    const heaps: number[] = []
    for (let round = 0; round < rounds; round++) {
      for (const [name, own] of times) {
        const params = Object.entries({ ...routeStops[name]?.(sandbox.world) })
        const query = new URLSearchParams(params.map(([key, value]) => [key, String(value)]))
        const time = await page.evaluate<number>(timeToContent(`#/${name}?${query}`))
        // The first round loads the code.
        if (round) own.push(time)
        await page.waitForTimeout(round ? 100 : 300)
      }
      await page.waitForTimeout(1000)
      await session.send('HeapProfiler.collectGarbage')
      heaps.push((await session.send('Runtime.getHeapUsage')).usedSize / 2 ** 20)
    }

    const medians = [...times]
      .map(([name, own]) => ({ name, time: own.sort((a, b) => a - b)[own.length >> 1]! }))
      .sort((a, b) => b.time - a.time)
    const slowest = medians.slice(0, 4).map(({ name, time }) => `${name} ${time.toFixed(0)} ms`)
    const [once, often] = [heaps[0]!, heaps.at(-1)!]
    console.log(`Pages         first content of ${times.size} pages: median ${medians[medians.length >> 1]!.time.toFixed(0)} ms; slowest ${slowest.join(', ')}
              heap after ${rounds} rounds ${(often / once).toFixed(2)} times that after one (MB: ${heaps.map((heap) => heap.toFixed(1)).join(' ')})`)
  } finally {
    await browser.close()
    await sandbox.close()
  }
}

void main(process.argv[2]!)
