// Runs the journeys against the built app in a real browser. `npm run e2e -- login` runs those whose name contains
// "login"; PICTURES=folder saves a screenshot of each failure; WORKERS=1 runs one at a time;
// PLAIN=1 runs them against a server that does no more than each operator's own.
import { readdirSync, writeFileSync } from 'node:fs'
import { availableParallelism } from 'node:os'
import { join } from 'node:path'
import { chromium } from 'playwright-core'
import { build } from '../scripts/build.mjs'
import { findChromium } from '../scripts/chromium.mjs'
import { journeys, runJourney } from './journey'

const report = process.argv.find((argument) => argument.startsWith('--report='))?.slice('--report='.length)
const wanted = process.argv.slice(2).filter((argument) => !argument.startsWith('--'))
// A journey keeps more than one core busy: its page, the browser's other processes and the sandbox.
const workers = Number(process.env.WORKERS) || Math.min(6, Math.ceil(availableParallelism() * 0.75))

/**
 * Playwright's own list, but for the partitioning of storage: without it a full Chromium gives the frames of payment
 * providers no storage at all. The last such argument counts.
 */
const disabled = [
  'AvoidCorsURLLoaderRestartOnRedirect',
  'AvoidUnnecessaryBeforeUnloadCheckSync',
  'DestroyProfileOnBrowserClose',
  'HttpsFirstBalancedModeAutoEnable',
  'HttpsUpgrades',
  'MediaRouter',
  'NetworkTimeServiceQuerying',
  'OptimizationHints',
  'PaintHolding',
  'PreconnectToSearch',
  'SuppressFullscreenFromUnfocusedView',
]

async function main(): Promise<boolean> {
  const folder = join(import.meta.dirname, 'journeys')
  for (const file of readdirSync(folder)) await import(join(folder, file))

  const { folder: web } = await build('sandbox', { quiet: true })
  const browser = await chromium.launch({
    executablePath: findChromium(),
    args: [`--disable-features=${disabled.join()}`],
  })
  const waiting = journeys.filter(({ name }) => !wanted.length || wanted.some((word) => name.includes(word)))
  const counts = { passed: 0, failed: 0 }

  async function work(): Promise<void> {
    for (let journey = waiting.shift(); journey; journey = waiting.shift()) {
      const start = Date.now()
      const failure = await runJourney(browser, journey, web)
      counts[failure ? 'failed' : 'passed'] += 1
      console.log(`${failure ? 'FAILED' : 'ok    '} ${journey.name} (${((Date.now() - start) / 1000).toFixed(1)} s)`)
      if (failure) console.log(failure)
    }
  }

  await Promise.all(Array.from({ length: workers }, work))
  await browser.close()
  if (report) writeFileSync(report, JSON.stringify(counts))
  console.log(`${counts.passed} passed, ${counts.failed} failed`)
  return counts.passed > 0 && counts.failed === 0
}

main().then(
  (good) => process.exit(good ? 0 : 1),
  (error: unknown) => {
    console.error(error)
    process.exit(1)
  },
)
