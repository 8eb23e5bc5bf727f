// The account `heavy` (150 open and 2,000 settled bets): how soon its bets show, and how its lists scroll while the
// cash-out values change.
import { join } from 'node:path'
import { chromium } from 'playwright-core'
import { findChromium } from '../scripts/chromium.mjs'

const rounds = 5

/** The median, then the range. */
function spread(times) {
  const sorted = times.map(Math.round).sort((a, b) => a - b)
  return `${sorted[Math.floor(sorted.length / 2)]} ms (${sorted[0]} to ${sorted.at(-1)})`
}

/** Runs in the page: notes when the last list of bets arrived, and counts the pushed offers. */
function watchReplies() {
  const { fetch, WebSocket } = window
  window.offersReceived = 0
  window.fetch = async (url, options) => {
    const reply = await fetch(url, options)
    if (/get(Open|Closed)Bets/.test(String(url))) window.betsAt = performance.now()
    return reply
  }
  window.WebSocket = class extends WebSocket {
    constructor(...parts) {
      super(...parts)
      this.addEventListener(
        'message',
        ({ data }) => (window.offersReceived += String(data).split('cashoutValue').length - 1),
      )
    }
  }
}

/** Runs in the page: presses a control, and returns the time from the reply to the frame after the first bet. */
async function timeToFirstBet(control) {
  const frame = () => new Promise(requestAnimationFrame)
  // A modal is a plain group until it has slid in, and the bets show before that.
  const firstBet = () => document.querySelector(':is([aria-modal], [role=group]) [aria-expanded=true]')
  window.betsAt = 0
  control.click()
  while (!window.betsAt || !firstBet()?.checkVisibility({ opacityProperty: true })) await frame()
  await frame()
  return performance.now() - window.betsAt
}

export default async function measure({ web, seconds, startSandbox, control, print }) {
  const { home, stop } = await startSandbox(web, 4576, 0)
  const browser = await chromium.launch({ executablePath: findChromium() })
  let mover
  try {
    const page = await browser.newPage({ viewport: { width: 390, height: 844 } })
    await page.addInitScript({ path: join(import.meta.dirname, 'wholeStream.js') })
    await page.addInitScript(watchReplies)
    await page.goto(home)
    await page.getByRole('button', { name: 'LOGIN' }).click()
    await page.getByLabel('Username').fill('heavy')
    await page.getByLabel('Password', { exact: true }).fill('Sandbox123')
    await page.keyboard.press('Enter')
    const loggedIn = () => page.getByRole('button', { name: /^heavy, / }).waitFor()
    await loggedIn()

    // Each round starts with a reload, so that neither the code nor the bets are warm.
    const [open, settled] = [[], []]
    let openReply
    for (let round = 0; round < rounds; round++) {
      await page.reload()
      await loggedIn()
      await page.waitForTimeout(1000)
      openReply = page.waitForResponse(/getOpenBets/)
      open.push(await page.getByText('My Bets', { exact: true }).last().evaluate(timeToFirstBet))
      await page.waitForTimeout(500)
      settled.push(await page.getByRole('tab', { name: 'Closed' }).evaluate(timeToFirstBet))
    }
    print(
      `My Bets       from the start of the reply to the first bet: open ${spread(open)}, settled ${spread(settled)}`,
    )

    const { Bets } = await (await openReply).json()
    const legs = new Map(Bets.bet.flatMap(({ parts }) => parts.betPart).map((leg) => [leg.selectionId, leg]))
    let turn = 0
    mover = setInterval(() => {
      const factor = ++turn % 2 ? 1.1 : 1
      for (const { event, selectionId, odds } of legs.values())
        control(home, 'event', {
          eventId: event.id,
          action: 'price',
          selectionId,
          decimal: odds.decimal * factor,
        }).catch(() => {})
    }, 1000)

    async function scroll(name) {
      await page.waitForTimeout(1000)
      const before = await page.evaluate(() => window.offersReceived)
      const { frames, slowest } = await page.evaluate((time) => window.scrollFor(time), seconds * 1000)
      const offers = ((await page.evaluate(() => window.offersReceived)) - before) / seconds
      print(
        `  ${name.padEnd(30)}${frames.toFixed(0)} frames/s, slowest ${slowest.toFixed(0)} ms, ${offers.toFixed(0)} offers changed a second`,
      )
    }

    // The page beneath the modal scrolls too, and `scrollFor` takes the longest list.
    await page.addStyleTag({ content: '#root { display: none }' })
    await page.getByRole('button', { name: /Choose/i }).click()
    await page.getByRole('button', { name: 'Lifetime' }).click()
    await scroll('settled bets in the modal')
    await page.getByRole('tab', { name: 'Cashout' }).click()
    await scroll('cash-out list in the modal')

    await page.goto(`${home}#/MyBets`)
    await page.reload()
    await page.getByRole('tab', { name: 'Cashout' }).click()
    await scroll('cash-out cards on the screen')
  } finally {
    clearInterval(mover)
    await browser.close()
    stop()
  }
}
