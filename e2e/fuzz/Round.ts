import { createHash } from 'node:crypto'
import { writeFileSync } from 'node:fs'
import { demoPassword } from '@sandbox/world/accounts/accountRows'
import type { Journey } from '../journey'
import { Corrupter } from './Corrupter'
import { Lockstep, type Sight } from './Lockstep'

// Simulated milliseconds.
const shortStep = 50
const longestStep = 2_000
/** The app rightly looks for a bet for a minute after an unreadable answer. */
const longestWait = 90_000

/** An app that asks again after each reply lets no time pass. */
const mostSteps = 300

const nonsense = /.{0,40}(NaN|undefined|\bnull\b|\[object |Invalid Date).{0,40}/

/** One run of the app with the corruptions of one seed. An error state with a retry is a good outcome. */
export class Round {
  readonly corrupter: Corrupter
  /** Sees the screen after every step. */
  onSight: ((sight: Sight) => void) | undefined
  private lockstep: Lockstep
  /** Stops, corruptions and problems, in order. */
  private log: string[] = []
  /** Each with the line that reports its first occurrence. */
  private problems = new Map<string, string>()
  /** Of everything that the screen has shown. Two runs of a seed have the same. */
  private fingerprint = createHash('sha1')
  private sight: Sight = { text: '', isBlank: true, isLoading: false }

  constructor(
    readonly journey: Journey,
    readonly seed: number,
    private name: string,
  ) {
    this.corrupter = new Corrupter(journey.page, seed, (line) => this.note(line))
    this.lockstep = new Lockstep(journey, this.corrupter)
  }

  async run(play: (round: Round) => Promise<void>): Promise<void> {
    const { page } = this.journey
    // React reports a view that has crashed to the console.
    page.on('console', (message) => /^\w*Error/.test(message.text()) && this.fail(message.text()))
    page.on('pageerror', (error) => this.fail(`uncaught ${error.stack}`))
    await this.lockstep.install()
    await play(this).catch((error: unknown) => this.fail(String(error)))
    await page.close()
    const { FUZZ_LOGS } = process.env
    if (FUZZ_LOGS) writeFileSync(`${FUZZ_LOGS}/${this.name}-${this.seed}.log`, this.log.join('\n'))
    if (!this.problems.size) return
    const repeat = `Repeat with FUZZ_SEED=${this.seed} FUZZ_ROUNDS=1 npm run e2e -- "fuzz: ${this.name}"`
    throw new Error([repeat, ...this.problems.values(), 'FUZZ_LOGS=folder saves every corruption.'].join('\n'))
  }

  /** Does something, and waits until the screen has content and nothing loads. */
  async visit(stop: string, open: () => Promise<unknown>): Promise<void> {
    this.corrupter.stop = stop
    this.log.push(`${stop} (after ${this.fingerprint.copy().digest('hex').slice(0, 8)})`)
    await open()
    await this.settle()
  }

  async settle(): Promise<void> {
    // Twice in a row: a screen renders once before its effects start to load.
    let calm = 0
    const isCalm = ({ isBlank, isLoading }: Sight) => !isBlank && !isLoading && !this.lockstep.isWaiting
    if (await this.until((sight) => (calm = isCalm(sight) ? calm + 1 : 0) >= 2)) return
    const { isBlank, isLoading } = this.sight
    this.fail(`${this.corrupter.stop} ${isBlank && !isLoading ? 'is blank' : 'keeps loading'}`)
    await this.savePicture()
  }

  /** Unlike `settle`, allows a spinner, as one may wait beneath a question. */
  async waitForReplies(): Promise<void> {
    await this.until(() => !this.lockstep.isWaiting)
  }

  /** Lets time pass until the condition holds, and says whether it came to. */
  async until(holds: (sight: Sight) => unknown, limit = longestWait): Promise<boolean> {
    for (let count = 0, waited = 0, pause = shortStep; waited < limit && count < mostSteps; count++) {
      // Long steps would make a request time out, and skip what its reply shows.
      const milliseconds = this.lockstep.isWaiting ? shortStep : pause
      if (!this.lockstep.isWaiting) pause = Math.min(longestStep, pause * 2)
      waited += milliseconds
      if (await holds(await this.step(milliseconds))) return true
    }
    return false
  }

  async start(route = ''): Promise<void> {
    await this.lockstep.load(route)
    if (!(await this.until(() => this.journey.page.evaluate('Boolean(appExports.appStore?.navigator)'))))
      throw new Error('The app does not start')
    await this.finish('appExports.startLateFeatures()')
  }

  /** The first reply may be refused; the second is whole. */
  async logIn(username: string): Promise<void> {
    for (let attempt = 0; attempt < 2; attempt++) {
      await this.finish(`appExports.loginStore.login('${username}', '${demoPassword}')`)
      if (!(await this.journey.page.evaluate('appExports.accountStore.isValidSession'))) continue
      await this.settle()
      // Some settings ask for this declaration after every login, and it would cover all pages.
      return this.call('appExports.fitToPlayStore?.hide()')
    }
    throw new Error('Could not log in')
  }

  navigate(route: string, params: object = {}): Promise<void> {
    return this.call(`appExports.appStore.tryNavigate('${route}', ${JSON.stringify(params)})`)
  }

  /** Runs statements in the page. What they start goes on in the next steps. */
  async call(statements: string): Promise<void> {
    await this.journey.page.evaluate(`{ ${statements}; undefined }`)
  }

  /** Lets time pass until the expression's promise has settled. */
  async finish(expression: string): Promise<void> {
    await this.call(`window.isFinished = false; Promise.resolve(${expression}).finally(() => (isFinished = true))`)
    if (!(await this.until(() => this.journey.page.evaluate('isFinished')))) this.fail('never finishes')
  }

  note(line: string): void {
    this.log.push(`    ${line}`)
  }

  fail(problem: string): void {
    if (this.problems.has(problem)) return
    const line = `! ${this.corrupter.stop}: ${problem.split('\n', 4).join('\n')}`
    this.problems.set(problem, line)
    this.log.push(line)
  }

  async savePicture(): Promise<void> {
    const name = `fuzz-${this.seed}-${this.corrupter.stop.replace(/\W+/g, '-')}`
    if (process.env.PICTURES) await this.journey.page.screenshot({ path: `${process.env.PICTURES}/${name}.png` })
  }

  private async step(milliseconds: number): Promise<Sight> {
    const sight = (this.sight = await this.lockstep.step(milliseconds))
    this.fingerprint.update(sight.text.replaceAll(String(this.journey.sandbox.port), ''))
    const [found] = nonsense.exec(sight.text) ?? []
    if (found) this.fail(`shows "${found}"`)
    this.onSight?.(sight)
    return sight
  }
}
