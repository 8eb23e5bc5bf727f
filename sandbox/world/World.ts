import { Accounts } from './accounts/Accounts'
import { Bets } from './bets/Bets'
import { giveDemoBets } from './bets/demoBets'
import { ClientSettings } from './ClientSettings'
import { Clock, type ClockOptions } from './Clock'
import { ForcedReplies } from './ForcedReplies'
import { Location } from './Location'
import { Outbox } from './Outbox'
import { SportsBook, type SportsOutlet } from './sports/SportsBook'

export interface WorldOptions {
  seed?: number
  /** At least so many sports events. */
  events?: number
  profile?: string
  clock?: ClockOptions
}

export const standardSeed = 20_261

const allProducts = {
  sportsbook: true,
  inplayBetting: true,
  casino: true,
  liveCasino: true,
  myBets: true,
  payment: true,
}

/** Price changes a second on what clients look at. */
const calmPrices = 4

/** Everything that this operator knows. Nothing of it is kept elsewhere, so one call makes it anew. */
export class World {
  clock!: Clock
  sports!: SportsBook
  accounts!: Accounts
  settings!: ClientSettings
  outbox!: Outbox
  location!: Location
  forced!: ForcedReplies
  bets!: Bets
  /** What the operator offers at all. Clients hide the rest. */
  products!: typeof allProducts
  maintenance = false
  prices = { running: true, perSecond: calmPrices }
  /** Address of the site, for addresses in what is sent unasked. Known once the server listens. */
  site = ''
  readonly #options: WorldOptions
  readonly #outlet: SportsOutlet
  readonly #listeners = new Set<() => void>()

  constructor(options: WorldOptions, outlet: SportsOutlet) {
    this.#options = options
    this.#outlet = outlet
    this.#build(options)
  }

  /** Begins again. What is not given is as it was at the start. */
  reset(options: WorldOptions = {}) {
    this.#build({ ...this.#options, ...options })
    this.#interrupt()
  }

  setMaintenance(on: boolean) {
    this.maintenance = on
    // Streams end with everything else.
    if (on) this.#interrupt()
  }

  /** Called when every open stream has to end: the world began again, or maintenance. */
  onInterrupt(listener: () => void) {
    this.#listeners.add(listener)
  }

  #interrupt() {
    for (const listener of this.#listeners) listener()
  }

  #build({ seed = standardSeed, events, profile, clock }: WorldOptions) {
    this.clock = new Clock(clock)
    this.outbox = new Outbox()
    this.forced = new ForcedReplies()
    this.settings = new ClientSettings(profile)
    this.location = new Location(this.clock)
    this.accounts = new Accounts(seed, this.clock, this.outbox)
    this.sports = new SportsBook({ seed, clock: this.clock, events, outlet: this.#outlet, site: () => this.site })
    this.products = { ...allProducts }
    // With the parts of this world, so that a bet under way at a reset ends where it began.
    const { clock: time, sports, accounts, location, products } = this
    this.bets = new Bets({ clock: time, sports, accounts, location, products })
    giveDemoBets(accounts, sports, this.bets, time.now())
    this.maintenance = false
    this.prices = { running: true, perSecond: calmPrices }
  }
}
