import { demoPassword } from '@sandbox/world/accounts/accountRows'
import { pageNames } from '@/base/routeTable'
import type { Journey } from '../journey'
import { exposeExports } from '../steps/appExports'
import { modalStops, picksOf, routeStops, tourist } from '../tour/stops'
import { Corrupter } from './Corrupter'

const timeout = 20_000
const tabsPerStop = 4

/** The modals that show what the server sent. */
const modals = ['betslip', 'eventSearch', 'casinoSearch', 'more', 'cms', 'documentUpload', 'spinWheel'] as const

const pushes = [
  { AccountBalanceUpdate: { amount: 1200, currency: 'USD' } },
  { OpenbetsCount: { total: 3 } },
  { BetUpdate: { betId: 1, status: 'WIN' } },
  { CalculateCashoutResponse: { cashoutResult: [{ betId: 1, status: 'OK', cashoutValue: 5 }] } },
  { AccountRegistrationStatusUpdate: { status: 'VERIFIED' } },
  { PaymentRegistrationUpdate: { id: 1, type: 'DEBIT' } },
  { DepositCompletionUpdate: { description: 'FAILED', depositId: 1, errorCode: 'DECLINED' } },
  { WithdrawalCompletionUpdate: { recipientAccountId: 1001, status: 'WITHDRAWAL_APPROVED' } },
  { W2GEvent: { displayW9FormLink: false, type: 'TYPE1', gameType: 'SLOT' } },
]

/** Runs in the page, after its next paint. */
const look = `new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve))).then(() => {
  const shown = (selector) => [...document.querySelectorAll(selector)].filter((each) => each.checkVisibility())
  const root = shown('[aria-modal]').at(-1) ?? shown('main').at(-1) ?? document.body
  return {
    text: [document.body.innerText, ...shown('[aria-label], input').map((each) => each.value ?? each.ariaLabel)].join(' '),
    isBlank: !root.innerText.trim() && !root.querySelector('iframe'),
    isLoading: shown('[aria-label=Loading]').length > 0,
  }
})`

interface Sight {
  text: string
  isBlank: boolean
  isLoading: boolean
}

/** One walk through the app, with the corruptions of one seed. An error state with a retry is a good outcome. */
export class Round {
  /** Stops, corruptions and problems, in order. */
  private log = new Set<string>()
  private problems = new Set<string>()
  private stop = ''
  private corrupter: Corrupter

  constructor(
    private journey: Journey,
    private seed: number,
  ) {
    this.corrupter = new Corrupter(journey.page, seed, (line) => this.log.add(`    ${line}`))
  }

  async run(): Promise<void> {
    const { page, sandbox } = this.journey
    // React reports a view that has crashed to the console.
    page.on('console', (message) => /^\w*Error/.test(message.text()) && this.fail(message.text()))
    page.on('pageerror', (error) => this.fail(`uncaught ${error.stack}`))
    await page.clock.setSystemTime(sandbox.world.clock.now())
    await page.addInitScript(exposeExports)
    await this.corrupter.start()
    await this.walk().catch((error: unknown) => this.fail(String(error)))
    await page.close()
    if (!this.problems.size) return
    const repeat = `Repeat with FUZZ_SEED=${this.seed} FUZZ_ROUNDS=1 npm run e2e -- fuzz:`
    throw new Error([repeat, ...this.log].join('\n'))
  }

  private async walk(): Promise<void> {
    const { page, home, sandbox, control } = this.journey
    await this.visit('the start', async () => {
      await page.goto(home)
      await page.waitForFunction('appExports.appStore?.navigator', undefined, { polling: 50, timeout })
      await page.evaluate('appExports.startLateFeatures()')
    })
    await this.visitModal('registration')
    await this.visit('the login', () => this.logIn())
    for (const name of [...pageNames, 'POPULAR' as const]) {
      const params = JSON.stringify({ ...routeStops[name]?.(sandbox.world) })
      await this.visit(name, () => page.evaluate(`appExports.appStore.tryNavigate('${name}', ${params})`))
      await this.visitTabs(name, 'main')
      await this.dismiss()
    }
    for (const name of modals) await this.visitModal(name)
    await this.visit('the pushes', async () => {
      for (const message of pushes) await control('push', { username: tourist, message })
    })
    await this.bet()
  }

  private async bet(): Promise<void> {
    const { page, sandbox } = this.journey
    // A pick is missing if its event was refused.
    await this.visit('the filled betslip', () =>
      page.evaluate(`{
        const { betslipStore, core, nodeCache, selectionController } = appExports
        for (const { id } of ${JSON.stringify(picksOf(sandbox.world, 3))})
          if (nodeCache.getSelection(id)) selectionController.pressPrice(nodeCache.getSelection(id))
        betslipStore.openSlip()
        core.betslip.onChangeSinglesStake('5')
      }`),
    )
    // After an unreadable answer the app rightly looks for the bets for up to a minute, so this spinner may stay.
    const place = `Promise.race([appExports.core.betslip.placebet(), new Promise((resolve) => setTimeout(resolve, 2000))])`
    await this.visit('the placed bet', () => page.evaluate(place), { mayLoad: true })
  }

  /** The first reply may be refused; the second is whole. */
  private async logIn(): Promise<void> {
    const { page } = this.journey
    for (let attempt = 0; attempt < 2; attempt++) {
      await page.evaluate(`appExports.loginStore.login('${tourist}', '${demoPassword}')`)
      if (await page.evaluate('appExports.accountStore.isValidSession')) return
    }
    throw new Error('Could not log in')
  }

  private async visitModal(name: keyof typeof modalStops): Promise<void> {
    await this.visit(`the modal ${name}`, () =>
      this.journey.page.evaluate(`void (${modalStops[name].open})(appExports)`),
    )
    await this.visitTabs(`the modal ${name}`, '[aria-modal]')
    await this.dismiss()
  }

  private async visitTabs(stop: string, root: string): Promise<void> {
    const { page } = this.journey
    const tabs = `[...document.querySelectorAll('${root} [role=tab]')].filter((each) => each.checkVisibility())`
    const count = Math.min(tabsPerStop, await page.evaluate<number>(`${tabs}.length`))
    for (let at = 1; at < count; at++)
      await this.visit(`${stop}, tab ${at + 1}`, () => page.evaluate(`${tabs}[${at}]?.click()`))
  }

  private async dismiss(): Promise<void> {
    await this.journey.page.evaluate(`document.dispatchEvent(new KeyboardEvent('keyup', { key: 'Escape' }))`)
  }

  private async visit(stop: string, open: () => Promise<unknown>, { mayLoad = false } = {}): Promise<void> {
    this.stop = stop
    await open()
    // Twice in a row: a screen renders once before its effects start to load.
    for (let end = Date.now() + timeout, calm = 0; calm < 2;) {
      const { text, isBlank, isLoading } = await this.journey.page.evaluate<Sight>(look)
      const [nonsense] = /.{0,40}(NaN|undefined|\bnull\b|\[object |Invalid Date).{0,40}/.exec(text) ?? []
      if (nonsense) this.fail(`shows "${nonsense}"`)
      calm = isBlank || (isLoading && !mayLoad) || this.corrupter.pending ? 0 : calm + 1
      if (!calm && Date.now() > end) return this.fail(isBlank && !isLoading ? 'is blank' : 'keeps loading')
    }
  }

  private fail(problem: string): void {
    if (!this.problems.has(problem)) this.log.add(`! ${this.stop}: ${problem.split('\n', 4).join('\n')}`)
    this.problems.add(problem)
  }
}
