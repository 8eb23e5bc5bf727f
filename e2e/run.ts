// Journeys through the built app in a real browser. `npm run e2e -- login` runs those whose name holds "login";
// PICTURES=folder keeps a picture of each that fails.
import { readdirSync, writeFileSync } from 'node:fs'
import { availableParallelism } from 'node:os'
import { fileURLToPath } from 'node:url'
import { chromium } from 'playwright-core'
import { build } from '../scripts/build.mjs'
import { findChromium } from '../scripts/chromium.mjs'
import { journeys, runJourney } from './journey'

const report = process.argv.find((argument) => argument.startsWith('--report='))?.slice('--report='.length)
const wanted = process.argv.slice(2).filter((argument) => !argument.startsWith('--'))

const folder = new URL('journeys/', import.meta.url)
for (const file of readdirSync(fileURLToPath(folder))) await import(new URL(file, folder).href)

const { folder: web } = await build('web', { quiet: true })
const browser = await chromium.launch({ executablePath: findChromium() })
const waiting = journeys.filter(({ name }) => !wanted.length || wanted.some((word) => name.includes(word)))
const counts = { passed: 0, failed: 0 }

async function work(): Promise<void> {
  for (let journey = waiting.shift(); journey; journey = waiting.shift()) {
    const start = Date.now()
    const fault = await runJourney(browser, journey, web)
    counts[fault ? 'failed' : 'passed'] += 1
    console.log(`${fault ? 'FAILED' : 'ok    '} ${journey.name} (${((Date.now() - start) / 1000).toFixed(1)} s)`)
    if (fault) console.log(fault)
  }
}

await Promise.all(Array.from({ length: Math.min(4, availableParallelism()) }, work))
await browser.close()
if (report) writeFileSync(report, JSON.stringify(counts))
console.log(`${counts.passed} passed, ${counts.failed} failed`)
process.exit(counts.failed || !counts.passed ? 1 : 0)
