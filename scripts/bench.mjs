// Measures the first load, the event page and the betslip. BENCH_SECONDS sets how long each list is scrolled
// (default 10). Each bench/NAME.bench.mjs runs afterwards, or alone with `npm run bench -- NAME`.
import { spawn } from 'node:child_process'
import { readdirSync, readFileSync, rmSync, statSync } from 'node:fs'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { gzipSync } from 'node:zlib'
import { chromium } from 'playwright-core'
import { build } from './build.mjs'
import { findChromium } from './chromium.mjs'

const root = fileURLToPath(new URL('..', import.meta.url))
const seconds = Number(process.env.BENCH_SECONDS ?? 10)

function run(command, args, options = {}) {
  return new Promise((resolve, reject) => {
    const child = spawn(command, args, { cwd: root, stdio: ['ignore', 'pipe', 'pipe'], ...options })
    const output = []
    for (const stream of [child.stdout, child.stderr]) stream.on('data', (text) => output.push(text))
    child.on('close', (status) => {
      const text = Buffer.concat(output).toString()
      if (status === 0) resolve(text)
      else reject(new Error(`${command} ${args.join(' ')} failed\n${text}`))
    })
  })
}

async function buildSmallApp(name) {
  const folder = join(root, 'dist', 'bench', name)
  rmSync(folder, { recursive: true, force: true })
  const env = { ...process.env, EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', CI: '1' }
  await run('expo', ['export', '--platform', 'web', '--output-dir', folder], { cwd: join(root, 'bench', name), env })
  return folder
}

const files = (folder) =>
  readdirSync(folder, { recursive: true })
    .map((name) => join(folder, name))
    .filter((path) => statSync(path).isFile())

const scriptSize = (folder) =>
  files(folder)
    .filter((path) => path.endsWith('.js'))
    .reduce((sum, path) => sum + gzipSync(readFileSync(path)).length, 0)

async function startSandbox(web, port, events, settings = {}) {
  const env = {
    ...process.env,
    ...settings,
    SANDBOX_WEB: web,
    SANDBOX_PORT: String(port),
    SANDBOX_EVENTS: String(events),
  }
  const child = spawn('tsx', ['sandbox/main.ts'], { cwd: root, env, stdio: 'ignore' })
  const home = `http://localhost:${port}/`
  for (let tries = 0; tries < 100; tries++) {
    if (
      await fetch(`${home}sandbox/state`).then(
        ({ ok }) => ok,
        () => false,
      )
    )
      return { home, stop: () => child.kill() }
    await new Promise((resolve) => setTimeout(resolve, 100))
  }
  child.kill()
  throw new Error('The sandbox does not answer')
}

const control = (home, request, body) =>
  fetch(`${home}sandbox/${request}`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify(body),
  })

/** Scripts loaded before the first live price moves, and how long that takes. */
async function measureFirstLoad(web, port) {
  const { home, stop } = await startSandbox(web, port, 300)
  const browser = await chromium.launch({ executablePath: findChromium() })
  try {
    await control(home, 'prices', { running: true, perSecond: 200 })
    const page = await browser.newPage({ viewport: { width: 390, height: 844 } })
    await page.addInitScript({ path: join(root, 'bench', 'wholeStream.js') })
    const scripts = new Set()
    page.on('response', (response) => response.url().endsWith('.js') && scripts.add(new URL(response.url()).pathname))
    await page.goto(home)
    await page
      .getByText(/^[+-]\d{3,}$/)
      .first()
      .waitFor()
    const shownAt = await page.evaluate(() => performance.now())
    const scriptsThen = [...scripts]
    await page.waitForFunction(() => window.firstPriceAt > 0)
    const movesAt = await page.evaluate(() => window.firstPriceAt)
    const size = scriptsThen.reduce((sum, path) => sum + gzipSync(readFileSync(join(web, path))).length, 0)
    return { size, shownAt, movesAt }
  } finally {
    await browser.close()
    stop()
  }
}

/** Time from the arrival of an event's markets until its page shows the first one, when opened from a list. */
async function measureEventPage(web, port) {
  const { home, stop } = await startSandbox(web, port, 0)
  const browser = await chromium.launch({ executablePath: findChromium() })
  try {
    const page = await browser.newPage({ viewport: { width: 390, height: 844 } })
    await page.addInitScript(() => {
      const Socket = window.WebSocket
      window.WebSocket = class extends Socket {
        constructor(...address) {
          super(...address)
          this.addEventListener('message', ({ data }) => {
            if (String(data).includes('"marketGroups"')) window.marketsAt = performance.now()
          })
        }
      }
    })
    await page.goto(home)
    const games = page.locator('[aria-label*=" @ "]:is(a, [role=button]):not([aria-hidden=true] *)')
    const times = []
    for (let opened = 0; opened < 9; opened++) {
      await games.first().waitFor()
      await page.waitForTimeout(500)
      times.push(
        await games.nth(opened % 3).evaluate(async (game) => {
          const frame = () => new Promise(requestAnimationFrame)
          window.marketsAt = 0
          game.click()
          while (!window.marketsAt || !document.querySelector('[aria-expanded=true]:not([aria-hidden=true] *)'))
            await frame()
          await frame()
          return performance.now() - window.marketsAt
        }),
      )
      await page.goBack()
    }
    return times.sort((a, b) => a - b)[4]
  } finally {
    await browser.close()
    stop()
  }
}

/** Presses a price in each of `most` games; returns the time from each press to the next layout. */
async function pressPrices(most) {
  // Each game's row has one such button.
  const gamesIn = (root) =>
    [...root.querySelectorAll(':is(a, button):not([aria-hidden=true] *)')].filter(({ textContent }) =>
      /More Wagers/.test(textContent),
    )
  const times = []
  for (const game of gamesIn(document)) {
    let row = game
    while (gamesIn(row.parentElement).length === 1) row = row.parentElement
    const price = [...row.querySelectorAll('button[aria-disabled=false][aria-pressed=false]')].at(0)
    if (!price || times.length === most) continue
    const start = performance.now()
    price.click()
    await Promise.resolve()
    document.body.getBoundingClientRect()
    times.push(performance.now() - start)
    await new Promise((resolve) => setTimeout(resolve, 50))
  }
  return times
}

/** Time from one more price press until the slip is laid out with all its bets. */
async function measureSlip(web, port) {
  const { home, stop } = await startSandbox(web, port, 300)
  const browser = await chromium.launch({ executablePath: findChromium() })
  try {
    const page = await browser.newPage({ viewport: { width: 390, height: 844 } })
    const rounds = []
    for (let round = 0; round < 7; round++) {
      const times = []
      for (const sport of ['american_football', 'basketball', 'soccer', 'baseball', 'ice_hockey']) {
        await page.goto(`${home}#/sports/${sport}`)
        await page.locator('button[aria-pressed]:not([aria-hidden=true] *)').nth(9).waitFor()
        times.push(...(await page.evaluate(pressPrices, Math.min(4, 14 - times.length))))
      }
      rounds.push(times)
      await page.getByRole('button', { name: 'Betslip, 14' }).click()
      await page.getByRole('button', { name: 'Clear All' }).click()
      await page.getByRole('button', { name: 'Close' }).click()
    }
    return [1, 13].map((place) => rounds.map((times) => times[place]).sort((a, b) => a - b)[3])
  } finally {
    await browser.close()
    stop()
  }
}

const { folder: app } = await build('sandbox', { quiet: true })

async function runFeatureBenches(names) {
  for (const name of names) {
    const { default: measure } = await import(`../bench/${name}.bench.mjs`)
    await measure({ web: app, seconds, startSandbox, control, buildSmallApp, run, print: console.log })
  }
}

if (process.argv.length > 2) {
  await runFeatureBenches(process.argv.slice(2))
  process.exit(0)
}

const frame = await buildSmallApp('frame')

const first = await measureFirstLoad(app, 4573)
const kilobytes = (bytes) => `${Math.round(bytes / 1000)} KB`
console.log(`First load    ${kilobytes(first.size)} of scripts gzipped until the first prices show; the bare frame ${kilobytes(scriptSize(frame))}
First price   shown after ${Math.round(first.shownAt)} ms, the first change arrives after ${Math.round(first.movesAt)} ms
Event page    first markets shown ${Math.round(await measureEventPage(app, 4574))} ms after they arrive`)

const [second, fourteenth] = await measureSlip(app, 4575)
console.log(`
Betslip       laid out ${second.toFixed(1)} ms after the 2nd selection is pressed, ${fourteenth.toFixed(1)} ms after the 14th (one frame: 16 ms)`)

console.log(
  `\nBetslip, all it knows after one more press:\n${await run('tsx', ['--tsconfig', 'bench/tsconfig.json', 'bench/slip.ts'])}`,
)

await runFeatureBenches(readdirSync(join(root, 'bench')).flatMap((file) => file.match(/^(.+)\.bench\.mjs$/)?.[1] ?? []))
