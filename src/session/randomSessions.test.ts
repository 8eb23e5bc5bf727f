import type { Sandbox } from '@sandbox/server'
import { startTestSandbox } from '@sandbox/test/startTestSandbox'
import { digest } from '@sandbox/world/accounts/digest'
import { Random } from '@sandbox/world/Random'
import type * as App from './test/appInTab'
import * as mockSimulation from './test/simulation'
import { clock, Device, network, startSimulation, Tab, type SentRequest } from './test/simulation'

// Customers log in, register, log out, reload and switch tabs at random, in two tabs of one browser and on a phone,
// while requests and replies get lost, late and repeated, and the operator ends sessions. After each step the account
// shown, the token sent and the account booked are one; nobody is logged out unasked, nobody returns after a logout, and
// nothing asked of one customer acts for another.

jest.mock('@react-native-async-storage/async-storage', () => ({
  __esModule: true,
  default: mockSimulation.asyncStorage,
}))
jest.mock('@/platform/secureStorage', () => ({ secureStorage: mockSimulation.secureStorage }))
jest.mock('@/platform/biometrics/biometrics', () => ({ enrolledBiometry: mockSimulation.enrolledBiometry }))
jest.mock('@/platform/biometrics/keychain', () => ({ keychain: mockSimulation.keychain }))
jest.mock('@/platform/devWarn', () => ({ devWarn: () => {} }))
jest.mock('@/platform/input/vibration', () => ({ vibrateSuccess: () => {}, vibrateError: () => {} }))
jest.mock('@/core/betslip/BetPlacer', () => mockSimulation.lateModule('BetPlacer'))
jest.mock('@/net/requests/bonuses', () => mockSimulation.lateModule('bonuses'))
// Without state, and slow to load again for each tab.
jest.mock('@/brand/translations/laterTexts', () => jest.requireActual('@/brand/translations/laterTexts'))
jest.mock('@/brand/translations/enUs', () => jest.requireActual('@/brand/translations/enUs'))
jest.mock('libphonenumber-js/min', () => jest.requireActual('libphonenumber-js/min'))
jest.mock('mobx', () => jest.requireActual('mobx'))

/** A failure prints its seed: `SESSION_SEED=17 SESSION_ORDERS=1` runs it alone. */
const orders = Number(process.env.SESSION_ORDERS) || 30
const firstSeed = Number(process.env.SESSION_SEED) || 1

const usernames = ['alex', 'jo', 'twofa']
const firstPassword = 'Sandbox123'
const noon = Date.parse('2026-12-01T17:00:00Z')
const second = 1000

/** A login, a registration or a new password that has begun in a tab. Only its own customer may appear there. */
interface Entry {
  username: string
  isSent: boolean
  /** The server has ended this customer's sessions meanwhile. */
  isTainted: boolean
  /** How many logins the browser had seen before. */
  loginsBefore: number
}

let sandbox: Sandbox

beforeAll(async () => {
  clock.start(noon)
  sandbox = await startTestSandbox({ stepped: true, events: 5, games: 5 })
  sandbox.world.location.required = false
  startSimulation(sandbox.world)
})
afterAll(() => sandbox.close())

/** A device and who should be logged in there. */
class Home {
  visits: Visit[] = []
  front = 0
  /** The customer who has logged in last; empty after a logout or an end by the server. */
  holder = ''
  /** How many logins there were. */
  logins = 0
  /** The server may have ended the holder's session during the login. */
  isUncertain = false
  /** Logins that a reload has cut off. */
  readonly cutOff = new Set<string>()
  /** Their sessions were ended by the server, which the app can't know at once. */
  readonly ended = new Set<string>()

  constructor(readonly device: Device) {}

  get visit(): Visit {
    return this.visits[this.front]!
  }

  isPossible(name: string): boolean {
    const isSent = this.visits.some(({ entry }) => entry?.isSent && entry.username === name)
    return name === this.holder || isSent || this.cutOff.has(name)
  }
}

/** One load of the app in a tab. */
class Visit {
  app!: typeof App
  entry: Entry | undefined
  pending: { isOpen: boolean } | undefined
  shown = ''
  /** Whose session it shows: that of the browser's first login, or second, and so on. */
  private login = 0
  readonly tab: Tab

  constructor(
    readonly order: SessionOrder,
    readonly home: Home,
    readonly name: string,
  ) {
    this.tab = new Tab(home.device, name)
  }

  async open(): Promise<void> {
    await jest.isolateModulesAsync(() => this.tab.run(async () => void (this.app = await import('./test/appInTab'))))
    this.tab.lateModules = this.app.lateModules
    this.do(({ whenCustomerChanges, open }) => {
      whenCustomerChanges((name) => this.change(name))
      void open(`localhost:${sandbox.port}`)
    })
  }

  do<Result>(step: (app: typeof App) => Result): Result {
    return this.tab.run(() => step(this.app))
  }

  close(): void {
    if (this.entry?.isSent) this.home.cutOff.add(this.entry.username)
    if (this.pending) this.pending.isOpen = false
    this.tab.close()
  }

  enter(username = '', isSent = false): void {
    this.entry = { username, isSent, isTainted: false, loginsBefore: this.home.logins }
  }

  /** The customer turns away from what they had opened. */
  giveUp(): void {
    this.entry = undefined
    if (this.pending) this.pending.isOpen = false
  }

  private change(name: string): void {
    const { home, order, shown: before, entry } = this
    this.shown = name
    order.note(`${this.name} shows ${name || 'nobody'}`)
    if (before && name) return order.fail(`${this.name} goes straight from ${before} to ${name}`)
    if (!name) {
      const isEnded = home.holder !== before || home.isUncertain
      const isReplaced =
        home.logins !== this.login || home.cutOff.size > 0 || home.visits.some((one) => one.entry?.isSent)
      if (!isEnded && !isReplaced) order.fail(`${before} is logged out unasked in ${this.name}`)
      return
    }
    if (entry && (!entry.isSent || entry.username !== name))
      return order.fail(`${name} appears in ${this.name}, where ${entry.username || 'somebody'} is logging in`)
    if (entry || home.cutOff.has(name)) {
      this.entry = undefined
      const previous = home.holder
      home.logins += 1
      home.holder = name
      // Two logins at once: either may have been the last.
      home.isUncertain = !entry || entry.isTainted || entry.loginsBefore !== home.logins - 1
      home.cutOff.clear()
      if (home.isUncertain && previous) home.cutOff.add(previous)
      home.ended.delete(name)
    } else if (!home.isPossible(name) && !home.ended.has(name)) order.fail(`${name} returns in ${this.name}`)
    this.login = home.logins
  }
}

type Step = [weight: number, name: string, run: () => unknown]

class SessionOrder {
  readonly random: Random
  readonly homes = [new Home(new Device('browser')), new Home(new Device('phone', true))]
  readonly log: string[] = []
  /** The first one. After it, the test no longer knows who should be logged in. */
  fault = ''
  private readonly passwords = new Map(usernames.map((name) => [name, firstPassword]))
  private readonly mistyped = new Map<string, number>()
  private readonly owners = new Map<string, string>()
  private registered = 0
  private readonly deposits: { requestId: string; username: string }[] = []
  private readonly startedAt = clock.now

  constructor(readonly seed: number) {
    this.random = new Random(seed)
    network.random = this.random.fork()
    const chance = this.random.fork()
    Math.random = () => chance.next()
    network.faults.clear()
    network.onRequest = (request) => this.checkRequest(request)
    const { accounts } = sandbox.world
    for (const session of accounts.sessions) accounts.end(session, 'LOGOUT')
    const password = digest(firstPassword)
    for (const name of usernames) Object.assign(accounts.find(name)!, { password, wrongPasswords: 0 })
  }

  note(text: string): void {
    this.log.push(`${((clock.now - this.startedAt) / second).toFixed(2)} ${text}`)
  }

  fail(text: string): void {
    this.note(`FAULT: ${text}`)
    this.fault ||= text
  }

  async run(): Promise<void> {
    const [browser, phone] = this.homes as [Home, Home]
    await this.openTab(browser, 0)
    await this.openTab(browser, 1)
    await this.openTab(phone, 0)
    browser.visits[1]!.do(({ leave }) => leave())
    await clock.run(second)
    for (let step = 1; step <= 40 && !this.fault; step++) {
      const home = this.random.pick([browser, browser, browser, phone])
      this.take(home)
      await clock.run(this.random.pick([10, 100, 600, 600, 2 * second, 2 * second, 11 * second]))
      this.checkAll()
      if (step % 10 === 0) await this.settle()
    }
    for (const { visits } of this.homes) for (const visit of visits) visit.close()
    clock.clear()
  }

  private async openTab(home: Home, index: number): Promise<void> {
    const visit = new Visit(this, home, `${home.device.name} ${index + 1}`)
    home.visits[index] = visit
    await visit.open()
  }

  /** One thing that the customer does, or that happens to them. */
  private take(home: Home): void {
    const { visit } = home
    const steps = visit.do((app) => [...this.stepsOf(visit, app), ...this.eventsAt(home)])
    const [, name, run] = steps[this.random.weighted(steps.map(([weight]) => weight))]!
    this.note(`${visit.name}: ${name}`)
    visit.do(run)
  }

  private stepsOf(visit: Visit, app: typeof App): Step[] {
    const { home } = visit
    const { prompt } = home.device
    if (prompt) return [true, false].map((isRecognised) => this.answerPrompt(visit, isRecognised))
    if (app.alert.text !== undefined) return app.alert.buttons.map((button) => this.answerAlert(visit, button))
    if (app.shownCustomer()) return this.customerSteps(visit, app)
    if (app.registration.isOpen)
      return [
        [3, 'sends the registration', () => this.register(visit, app)],
        [1, 'closes the registration', () => (app.registration.close(), visit.giveUp())],
      ]
    if (app.login.isOpen) return this.loginSteps(visit, app)
    // The registration tells its outcome a moment later.
    if (visit.entry?.isSent) return [[9, 'waits', () => {}]]
    return [
      [4, 'presses Log in', () => this.startLogin(visit, app)],
      [2, 'wants something that needs a login', () => this.ask(visit, app)],
      [2, 'opens the registration', () => this.fillRegistration(visit, app)],
      app.newPassword.isOpen
        ? [3, 'closes the page for a new password', () => (app.newPassword.close(), visit.giveUp())]
        : [1, 'asks for a new password', () => this.resetPassword(visit, app)],
    ]
  }

  private customerSteps(visit: Visit, app: typeof App): Step[] {
    const name = app.shownCustomer()
    return [
      [3, 'logs out', () => this.logOut(visit, app)],
      [2, 'is asked a question', () => app.ask(`Question for ${name}`, () => this.act(visit, name, 'The question'))],
      [2, 'starts a timer', () => app.later(3 * second, () => this.act(visit, name, 'The timer'))],
      [3, 'deposits', () => this.deposit(app, name)],
    ]
  }

  private loginSteps(visit: Visit, app: typeof App): Step[] {
    const { login } = app
    if (login.isWaiting) return [[1, 'closes the login', () => (login.close(), visit.giveUp())]]
    if (login.asksForCode)
      return [
        [2, 'asks for a code', login.requestCode],
        [4, 'sends the code', () => this.sendCode(visit, app)],
        [1, 'closes the login', () => (login.close(), visit.giveUp())],
      ]
    return [
      [6, 'logs in', () => this.logIn(visit, app)],
      [1, 'mistypes the password', () => this.logIn(visit, app, 'Mistyped1')],
      [1, 'closes the login', () => (login.close(), visit.giveUp())],
      [1, 'opens the helpline', () => (login.openHelpline(), visit.giveUp())],
      [1, 'turns to the registration', () => (login.openRegistration(), this.fillRegistration(visit, app))],
    ]
  }

  private eventsAt(home: Home): Step[] {
    const { visits, visit, device } = home
    const faults = ['lost', 'replyLost', 'repeated', 'late', 'veryLate'] as const
    const name = this.random.pick(usernames)
    const events: Step[] = [
      [1, 'reloads', () => this.reload(home)],
      [1, 'leaves and returns', () => (visit.do(({ leave }) => leave()), visit.do(({ comeBack }) => comeBack()))],
      [1, `the operator ends the sessions of ${name}`, () => this.endSessions(name)],
      [2, 'the network fails', () => network.faults.set(device, [this.random.pick(faults), this.random.pick(faults)])],
      [1, device.isOnline ? 'goes offline' : 'is online again', () => this.switchNetwork(home)],
    ]
    if (visits.length > 1) events.push([4, 'switches tabs', () => this.showTab(home, 1 - home.front)])
    return events
  }

  // What customers do

  private answerPrompt(visit: Visit, isRecognised: boolean): Step {
    const { device } = visit.home
    return [
      isRecognised ? 3 : 1,
      isRecognised ? 'is recognised' : 'cancels the prompt',
      () => {
        const { username = '' } = JSON.parse(device.credentials ?? '{}') as { username?: string }
        // Otherwise the login form opens.
        if (isRecognised) visit.enter(username, true)
        else visit.entry = undefined
        device.prompt?.answer(isRecognised)
      },
    ]
  }

  private answerAlert(visit: Visit, button: string): Step {
    const { app, home, shown } = visit
    return [
      3,
      `answers "${app.alert.text?.slice(0, 60)}" with ${button}`,
      () => {
        const { credentials } = home.device
        app.alert.press(button)
        void clock.sleep(10).then(() => {
          const stored = home.device.credentials
          // After a failure nothing may be open any more, and a stored session may return.
          if (!app.isEntering()) visit.entry = undefined
          if (stored !== credentials && !stored?.includes(`"${shown}"`))
            this.fail(`${shown || 'Nobody'} has stored the credentials ${stored}`)
        })
      },
    ]
  }

  private startLogin(visit: Visit, app: typeof App): void {
    app.login.start()
    if (app.isEntering()) visit.enter()
  }

  private ask(visit: Visit, app: typeof App): void {
    const action = { isOpen: true }
    visit.pending = action
    app.login.openFor(() => {
      if (!action.isOpen) this.fail(`${visit.shown} gets what was given up in ${visit.name}`)
      action.isOpen = false
    })
  }

  private logIn(visit: Visit, app: typeof App, password?: string): void {
    const username = this.random.pick(usernames)
    visit.enter(username, password === undefined)
    this.note(`  as ${username}`)
    // A browser may send it twice.
    if (password) this.mistyped.set(username, (this.mistyped.get(username) ?? 0) + 2)
    app.login.submit(username, password ?? this.passwords.get(username)!)
  }

  private sendCode(visit: Visit, app: typeof App): void {
    const letter = sandbox.world.outbox.letters('twofa').find(({ code }) => code)
    app.login.submitCode(letter?.code ?? '0000000')
    if (visit.entry) visit.entry.isSent = true
  }

  private fillRegistration(visit: Visit, app: typeof App): void {
    // Some have forgotten that they have an account.
    const username = this.random.chance(0.2) ? 'alex' : `new${this.seed}.${++this.registered}`
    visit.enter(username)
    app.registration.open(this.random.chance(0.5), entriesOf(username))
  }

  private register(visit: Visit, app: typeof App): void {
    if (visit.entry) visit.entry.isSent = visit.entry.username !== 'alex'
    app.registration.submit()
  }

  private resetPassword(visit: Visit, app: typeof App): void {
    const username = this.random.pick(usernames)
    visit.enter()
    app.newPassword.request(username)
    // Opened on another device, as mails often are.
    void clock.sleep(2 * second).then(async () => {
      const link = sandbox.world.outbox.letters(username)[0]?.link
      if (!link?.includes('reset-password')) return
      const account = sandbox.world.accounts.find(username)!
      const password = this.passwords.get(username) === firstPassword ? 'Changed123' : firstPassword
      account.password = digest(password)
      this.passwords.set(username, password)
      // A form or a phone's keychain may hold the old one.
      this.mistyped.set(username, Infinity)
      this.endSessions(username, false)
    })
  }

  private logOut({ home }: Visit, app: typeof App): void {
    home.holder = ''
    home.isUncertain = false
    app.logOut()
  }

  private act(visit: Visit, username: string, what: string): void {
    if (visit.shown !== username) this.fail(`${what} of ${username} acts for ${visit.shown || 'nobody'}`)
  }

  private deposit(app: typeof App, username: string): void {
    const requestId = `${this.seed}-${this.deposits.length}`
    this.deposits.push({ requestId, username })
    void app.deposit(requestId)
  }

  // What happens to them

  private reload(home: Home): void {
    home.visit.close()
    void this.openTab(home, home.front)
  }

  private showTab(home: Home, index: number): void {
    home.visit.do(({ leave }) => leave())
    home.front = index
    home.visit.do(({ comeBack }) => comeBack())
  }

  private switchNetwork({ device, visits }: Home): void {
    device.isOnline = !device.isOnline
    for (const { tab } of visits) tab.dispatch(device.isOnline ? 'online' : 'offline')
  }

  private endSessions(username: string, isPushed = this.random.chance(0.5)): void {
    const { accounts } = sandbox.world
    const account = accounts.find(username)!
    for (const home of this.homes) {
      for (const { entry } of home.visits) if (entry?.username === username) entry.isTainted = true
      if (home.holder !== username) continue
      home.holder = ''
      home.ended.add(username)
    }
    if (isPushed) accounts.logOff(account, 'OPERATOR')
    else accounts.endAll(account, 'EXPIRED')
  }

  // What has to hold

  private checkRequest({ tab, path, token }: SentRequest): void {
    for (const { token: current, renewedToken, account } of sandbox.world.accounts.sessions)
      for (const each of [current, renewedToken]) if (each) this.owners.set(each, account.username)
    const owner = this.owners.get(token)
    const visit = this.homes.flatMap(({ visits }) => visits).find((each) => each.tab === tab)
    if (!owner || !visit || path.endsWith('/logout')) return
    if (visit.shown && visit.shown !== owner)
      this.fail(`${visit.name} shows ${visit.shown} and sends the token of ${owner} to ${path}`)
  }

  private checkAll(): void {
    for (const { name, app, shown } of this.homes.flatMap(({ visits }) => visits)) {
      const [, asked] = /^Question for (\S+):/.exec(app?.alert.text ?? '') ?? []
      if (asked && asked !== shown) this.fail(`${name} shows ${shown || 'nobody'} the question for ${asked}`)
    }
    const { accounts, payments } = sandbox.world
    for (const name of usernames)
      if (accounts.find(name)!.wrongPasswords > (this.mistyped.get(name) ?? 0))
        this.fail(`The app has tried a wrong password for ${name}`)
    for (const { requestId, username } of this.deposits)
      for (const account of accounts.all) {
        const isBooked = payments.book
          .of(account)
          .some((order) => 'requestId' in order && order.requestId === requestId)
        if (isBooked && account.username !== username)
          this.fail(`The deposit of ${username} is booked to ${account.username}`)
      }
  }

  /** The network is good, and the customer closes what is open and looks at each tab. */
  private async settle(): Promise<void> {
    network.faults.clear()
    for (const home of this.homes) if (!home.device.isOnline) this.switchNetwork(home)
    await clock.run(30 * second)
    for (const home of this.homes) await this.lookAround(home)
  }

  private async lookAround(home: Home): Promise<void> {
    const { visits } = home
    for (const index of [...visits.keys(), ...visits.keys()]) {
      this.showTab(home, index)
      await clock.run(second)
      await this.closeAll(home.visit)
      await clock.run(3 * second)
    }
    if (this.fault) return
    const [shown = '', ...others] = new Set(visits.map((visit) => visit.shown))
    if (others.length) return this.fail(`The tabs of one browser show ${shown || 'nobody'} and ${others.join()}`)
    const isOpen = home.isUncertain || home.cutOff.size > 0
    if (shown !== home.holder && !isOpen) return this.fail(`${home.holder || 'Nobody'} is logged in, not ${shown}`)
    home.holder = shown
    home.isUncertain = false
    home.cutOff.clear()
    home.ended.clear()
  }

  private async closeAll(visit: Visit): Promise<void> {
    const { app, home } = visit
    while (home.device.prompt || app.alert.text !== undefined) {
      if (home.device.prompt) visit.do(this.answerPrompt(visit, false)[2])
      else visit.do(this.answerAlert(visit, app.alert.buttons[0]!)[2])
      await clock.run(second)
    }
    visit.do(({ login, newPassword, registration, shownCustomer }) => {
      newPassword.close()
      if (registration.isOpen && !shownCustomer()) registration.close()
      if (!login.isOpen) return
      login.close()
      visit.giveUp()
    })
    // The login of a new customer, which has no window of its own, may be on its way.
    if (!app.isEntering()) visit.entry = undefined
  }
}

const entriesOf = (username: string) => ({
  username,
  email: `${username}@example.test`,
  password: 'Tr1cky-Pass',
  confirmPassword: 'Tr1cky-Pass',
  name: 'José',
  surname: `O'Brien ${username.replace(/\d/g, (digit) => 'ABCDEFGHIJ'[Number(digit)]!)}`,
  dob: '04/23/1990',
  phoneNumber: '501-555-0142',
  houseNumber: '1840',
  street: 'Riverside Drive',
  city: 'Little Rock',
  state: 'AR',
  postCode: '72202',
  ssnLast4Digits: '1234',
  security: [
    { question: 'My First Car', answer: 'Blue' },
    { question: 'My First School', answer: 'Hill' },
  ],
  acceptTC: true,
})

test(
  'the app always knows whose session it holds',
  async () => {
    const failed: Pick<SessionOrder, 'seed' | 'fault' | 'log'>[] = []
    for (let seed = firstSeed; seed < firstSeed + orders; seed++) {
      const order = new SessionOrder(seed)
      await order.run()
      const { fault, log } = order
      if (fault) failed.push({ seed, fault, log })
    }
    if (!failed.length) return
    const list = failed.map(({ seed, fault }) => `SESSION_SEED=${seed} ${fault}`)
    throw new Error([`${failed.length} of ${orders} orders`, ...list, ...failed[0]!.log].join('\n'))
  },
  60_000 + orders * 10_000,
)
