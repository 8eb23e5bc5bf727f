import { Accounts } from './accounts/Accounts'
import { Bets } from './bets/Bets'
import { Cashouts } from './bets/Cashouts'
import { giveDemoBets } from './bets/demoBets'
import { RewardWheel } from './bets/RewardWheel'
import { Casino } from './casino/Casino'
import { ClientSettings } from './ClientSettings'
import { Clock, type ClockOptions } from './Clock'
import { ForcedReplies } from './ForcedReplies'
import { History } from './history/History'
import { Location } from './Location'
import { Outbox } from './Outbox'
import { giveDemoPayments } from './payments/demoPayments'
import { Payments } from './payments/Payments'
import { Random } from './Random'
import { IdentityChecks } from './registration/IdentityChecks'
import { ChatRooms } from './social/ChatRooms'
import { Community } from './social/Community'
import { SharedBets } from './social/SharedBets'
import { SportsBook, type SportsOutlet } from './sports/SportsBook'
import { Timers } from './Timers'

export interface WorldOptions {
  seed?: number
  /** Minimum number of sports events. */
  events?: number
  /** Number of casino games. */
  games?: number
  profile?: string
  clock?: ClockOptions
  /** For tests: the same games are on offer at any hour, and they start, score and end only on a control request. */
  repeatable?: boolean
  /** Nothing happens by itself: ticks, periodic frames and idle timeouts wait for `timers.advance`. */
  stepped?: boolean
  /** The server does no more for its clients than each operator's own is known to do. */
  plain?: boolean
}

const standardSeed = 20_261

const allProducts = {
  sportsbook: true,
  inplayBetting: true,
  casino: true,
  liveCasino: true,
  myBets: true,
  payment: true,
}

/** Price changes per second across subscribed markets. */
const calmPrices = 4

/** All server state. None is kept elsewhere, so one call resets everything. */
export class World {
  clock!: Clock
  sports!: SportsBook
  accounts!: Accounts
  settings!: ClientSettings
  outbox!: Outbox
  location!: Location
  identity!: IdentityChecks
  casino!: Casino
  forced!: ForcedReplies
  bets!: Bets
  wheel!: RewardWheel
  cashouts!: Cashouts
  community!: Community
  sharedBets!: SharedBets
  chat!: ChatRooms
  payments!: Payments
  history!: History
  /** The products on offer. Clients hide the rest. */
  products!: typeof allProducts
  maintenance = false
  /** See `WorldOptions`. */
  isPlain = false
  prices = { running: true, perSecond: calmPrices }
  /** The site's base URL, for links in pushes and emails. Set once the server listens. */
  site = ''
  readonly timers: Timers
  readonly #options: WorldOptions
  readonly #outlet: SportsOutlet
  readonly #listeners = new Set<() => void>()

  constructor(options: WorldOptions, outlet: SportsOutlet) {
    this.#options = options
    this.#outlet = outlet
    this.timers = new Timers(options.stepped)
    this.#build(options)
  }

  /** Above the default rate every subscribed market moves all the time, which is what load tests want. */
  get hasRealisticPrices(): boolean {
    return this.prices.perSecond <= calmPrices
  }

  /** Omitted options fall back to those given at start-up. */
  reset(options: WorldOptions = {}) {
    this.#build({ ...this.#options, ...options })
    this.#interrupt()
  }

  setMaintenance(on: boolean) {
    this.maintenance = on
    // Maintenance closes the streams too.
    if (on) this.#interrupt()
  }

  /** Called when all open streams must close: on reset or maintenance. */
  onInterrupt(listener: () => void) {
    this.#listeners.add(listener)
  }

  #interrupt() {
    for (const listener of this.#listeners) listener()
  }

  #build({ seed = standardSeed, events, games, profile, clock, repeatable, plain = false }: WorldOptions) {
    this.isPlain = plain
    this.clock = new Clock(clock)
    this.outbox = new Outbox()
    this.forced = new ForcedReplies()
    this.settings = new ClientSettings(profile)
    this.location = new Location(this.clock)
    this.identity = new IdentityChecks()
    this.accounts = new Accounts(seed, this.clock, this.outbox)
    const site = () => this.site
    this.sports = new SportsBook({ seed, clock: this.clock, events, repeatable, outlet: this.#outlet, site })
    this.casino = new Casino(seed, this.clock, this.accounts, games)
    this.products = { ...allProducts }
    // Captures the current instances, so that a bet in flight during a reset finishes in the old world.
    const { clock: time, sports, accounts, location, products } = this
    const betting = { clock: time, sports, accounts, location, products, isPlain: plain }
    this.bets = new Bets(betting)
    this.cashouts = new Cashouts(betting, this.bets)
    this.wheel = new RewardWheel(this.bets, seed)
    this.community = new Community(accounts)
    const social = { clock: time, sports, bets: this.bets, community: this.community, random: new Random(seed) }
    this.sharedBets = new SharedBets(social)
    this.chat = new ChatRooms(time)
    giveDemoBets(accounts, sports, this.bets, time)
    this.payments = new Payments(time, accounts)
    giveDemoPayments(accounts, this.payments, time.now())
    // After all other seeding: it opens each demo ledger with the deposit that makes it add up.
    this.history = new History(accounts, time.now())
    this.maintenance = false
    this.prices = { running: true, perSecond: calmPrices }
  }
}
