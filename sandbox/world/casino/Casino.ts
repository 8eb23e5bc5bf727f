import { dollars, type Account, type FundType } from '@sandbox/world/accounts/Account'
import type { Accounts } from '@sandbox/world/accounts/Accounts'
import { randomToken } from '@sandbox/world/accounts/digest'
import { freeSpinsFor, release, spendFreeSpin, wager } from '@sandbox/world/accounts/entitlements'
import { casinoStakeRefusal } from '@sandbox/world/accounts/limitChecks'
import { move } from '@sandbox/world/accounts/money'
import type { Session } from '@sandbox/world/accounts/Session'
import type { Clock } from '@sandbox/world/Clock'
import { Random } from '@sandbox/world/Random'
import { buildCatalogue, type Game } from './catalogue'

/** In cents. */
export const stakes = [100, 200, 500, 1000]
const bigWin = 150_000

/** How often a round pays each multiple of its stake: 95 % goes back in all. */
const odds = [
  { multiple: 0, weight: 70 },
  { multiple: 2, weight: 22.5 },
  { multiple: 5, weight: 5 },
  { multiple: 10, weight: 2.5 },
]

/** The wallets that pay for rounds, in order, and where their wins go. */
const wallets: readonly [from: FundType, to: FundType][] = [
  ['CASH', 'CASH'],
  ['GAMES_BONUS_DEPOSIT', 'GAMES_BONUS_WINNINGS'],
  ['GAMES_BONUS_WINNINGS', 'GAMES_BONUS_WINNINGS'],
  ['GAMES_BONUS', 'GAMES_BONUS_WINNINGS'],
]

/** Far from the links of bets and payments. */
const firstLink = 8_000_000_000

interface GameSession {
  session: Session
  game: Game
}

export const playableCents = (account: Account) =>
  wallets.reduce((sum, [from]) => sum + (account.wallets[from] ?? 0), 0)

/** The games, who plays them, and their jackpots. */
export class Casino {
  readonly games: readonly Game[]
  readonly #clock: Clock
  readonly #accounts: Accounts
  readonly #random: Random
  readonly #openedAt: number
  readonly #sessions = new Map<string, GameSession>()
  readonly #recent = new Map<Account | undefined, string[]>()
  #rounds = 0

  constructor(seed: number, clock: Clock, accounts: Accounts, count = 300) {
    this.games = buildCatalogue(count)
    this.#clock = clock
    this.#accounts = accounts
    this.#random = new Random(seed)
    this.#openedAt = clock.now()
    this.#recent.set(accounts.find('alex'), ['7001', '7002', '7003', '7009', '7016'])
  }

  find = (rgsGameId: string) => this.games.find((game) => game.rgsGameId === rgsGameId)

  inCategory = (category: string) => this.games.filter(({ categories }) => categories.includes(category))

  /** The ids of the games last opened for real, newest first. */
  recentOf = (account: Account) => this.#recent.get(account) ?? []

  /** Returns the token with which the game's page plays. It is good for this game only, and ends with the session. */
  open(session: Session, game: Game): string {
    const token = randomToken()
    this.#sessions.set(token, { session, game })
    this.#recent.set(session.account, [...new Set([game.rgsGameId, ...this.recentOf(session.account)])].slice(0, 20))
    return token
  }

  sessionOf(token: string, game: Game): GameSession | undefined {
    const found = this.#sessions.get(token)
    return found?.game === game && this.#accounts.sessionOf(found.session.token) ? found : undefined
  }

  /** What a round pays, in cents. */
  draw(stake: number, isBig: boolean): number {
    return isBig ? bigWin : stake * odds[this.#random.weighted(odds.map(({ weight }) => weight))]!.multiple
  }

  /** One round for real: the stake and the win move in one step. */
  play(
    { session: { account }, game }: GameSession,
    stake: number,
    isBig: boolean,
  ): { win: number; spinsLeft?: number } | { refusal: string } {
    const at = this.#clock.now()
    const isLive = game.kind === 'live'
    const offered = freeSpinsFor(account, game.name, at)
    const spins = offered?.stake === stake ? offered : undefined
    const paid = spins ? 0 : stake
    const refusal = casinoStakeRefusal(account, paid, { isLive }, at)
    if (refusal) return { refusal }
    const [from, to] = wallets.find(([fundType]) => (account.wallets[fundType] ?? 0) >= paid) ?? []
    if (!from) return { refusal: 'INSUFFICIENT_FUNDS' }

    const win = this.draw(stake, isBig)
    const link = firstLink + ++this.#rounds
    const round = {
      at,
      link,
      description: spins ? `${game.name}, free spin` : game.name,
      info: { applicationType: 'CASINO' },
      game: { rgsId: game.aggregator, gameId: game.rgsGameId, extPlayId: `round-${link}` },
    }
    const isCash = from === 'CASH'
    // Cash that can't be withdrawn yet is staked first.
    const withdrawable = isCash ? Math.min(0, (account.wallets.CASH ?? 0) - paid - account.withdrawable) : 0
    move(account, { ...round, type: 'STAKE', fundType: from, cents: -paid, withdrawable })
    move(account, {
      ...round,
      type: 'SETTLEMENT',
      fundType: to,
      cents: win,
      withdrawable: isCash ? win : 0,
      resultType: win ? 'WIN' : 'LOSE',
    })
    if (spins) spendFreeSpin(spins)
    wager(account, 'CASINO', paid)
    release(account, 'CASINO', at)
    this.#accounts.balanceChanged(account)
    // The demo customers have filed their W-9 form, so nothing is withheld.
    if (isBig)
      account.pushes.send({ W2GEvent: { displayW9FormLink: false, type: 'TYPE1', gameType: isLive ? 'LIVE' : 'SLOT' } })
    return { win, ...(spins && { spinsLeft: spins.left - 1 }) }
  }

  /** Each jackpot grows with the clock, at its own rate. */
  jackpotsFeed() {
    const seconds = Math.floor((this.#clock.now() - this.#openedAt) / 1000)
    const games = this.inCategory('jackpot')
    const detailOf = ({ id, rgsGameId }: Game) => ({
      gameIds: [rgsGameId],
      // An odd number of cents: clients print the number as it is, and would drop a last zero.
      value: dollars((500_000 + ((id * 1_080_337) % 8_500_000) + seconds * (3 + (id % 11))) | 1),
    })
    return {
      jackpots: [...new Set(games.map(({ aggregator }) => aggregator))].map((aggregator) => ({
        aggregator: aggregator.toLowerCase(),
        jackpots: [{ jackpotDetails: games.filter((game) => game.aggregator === aggregator).map(detailOf) }],
      })),
    }
  }
}
