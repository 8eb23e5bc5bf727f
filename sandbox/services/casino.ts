/*
 * Serves the casino: the game list and pictures, the launch of a game for real or demo play, the
 * pages around it, and its rounds. A real launch passes the checks in `launch`, which yields a
 * token bound to one session and one game; the address returned to the app carries it to the
 * aggregator's page, then to the game's frame, and from there to each round. Pages and rounds look
 * the token up again, so it stops working when its session ends. A demo takes the same path
 * without a token and touches no account.
 */
import { artwork, imageSizes, type Orientation } from '@sandbox/games/artwork'
import { aggregatorPage, gamePage } from '@sandbox/games/gamePages'
import { Content } from '@sandbox/http/Content'
import { framedPage } from '@sandbox/http/framedPage'
import { flag, number, text } from '@sandbox/http/parameters'
import { Redirect } from '@sandbox/http/Redirect'
import { refuse, refuseTyped, refuseWith } from '@sandbox/http/Refusal'
import { service, type Service } from '@sandbox/http/service'
import { freeSpinsFor } from '@sandbox/world/accounts/entitlements'
import { casinoStakeRefusal } from '@sandbox/world/accounts/limitChecks'
import type { Session } from '@sandbox/world/accounts/Session'
import { playableCents, stakes } from '@sandbox/world/casino/Casino'
import { launchAggregators, pageUrlOf, recordOf, type Game } from '@sandbox/world/casino/catalogue'
import type { World } from '@sandbox/world/World'

/**
 * Handed out by `getOperatorId` and required again by the `root/game/` page, so both must use this
 * one value.
 */
const operatorId = '1924'
const funCredits = 100_000

/**
 * An id counts only under its own aggregator: a game that exists but belongs to another is treated
 * as not found. The aggregator may come in any letter case, since routes use lower case.
 */
function gameOf({ casino }: World, aggregator: string, rgsGameId: string): Game | undefined {
  const game = casino.find(rgsGameId)
  return game?.aggregator === aggregator.toUpperCase() ? game : undefined
}

/** Opens a game for real play and returns its token. */
function launch({ casino, location, clock, products }: World, session: Session | undefined, game: Game): string {
  if (!session) return refuse('NOT_LOGGED_IN', 'Please log in')
  const isLive = game.kind === 'live'
  // Live games and the others have separate switches, so one kind can be off while the other still
  // opens.
  if (!products[isLive ? 'liveCasino' : 'casino']) return refuseTyped('PRODUCT_NOT_AVAILABLE')
  // A stake of 0 asks whether the account may play at all, before any amount is known. An account
  // in a time-out is stopped here with SELF_LIMIT_TIMEOUT.
  const refusal = casinoStakeRefusal(session.account, 0, { isLive }, clock.now())
  if (refusal) return refuseTyped(refusal)
  // Comes after the account's own limits, so a user whom those stop gets that reason even without
  // an approved location.
  if (location.required && !location.isApproved(session)) return refuseTyped('GEOLOCATION_ERROR')
  return casino.open(session, game)
}

const notAvailable = () => framedPage('This game could not be started', '<p>Close it and open it again.</p>')

/** `token` is undefined for a demo. */
function pageFor({ casino }: World, game: Game | undefined, token: string | undefined) {
  // Only undefined means a demo. An empty token is still looked up, so a real-play address that
  // lost its token does not turn into a demo.
  if (!game || (token !== undefined && !casino.sessionOf(token, game))) return notAvailable()
  return aggregatorPage(game, `/games/frames/${game.rgsGameId}?${new URLSearchParams({ token: token ?? '' })}`)
}

/**
 * Texts for the refusals a player can act on. A round refused for another reason gets the general
 * sentence in `gameRound`, so a new code works without an entry here.
 */
const roundRefusals: Record<string, string> = {
  INSUFFICIENT_FUNDS: 'Your balance is too low.',
  SELF_STAKE_LIMIT: 'This stake is above your own wager limit.',
  SELF_LOSS_LIMIT: 'This stake is above your own loss limit.',
}

/**
 * Several entries share a `name`, such as `aggregatorPage` and `getCasinoGameUrl`; what tells them
 * apart is the route in `at`.
 */
export const casinoServices: readonly Service[] = [
  service({
    name: 'casinoGames',
    at: 'GET core/casino/games',
    session: 'none',
    answer({ world: { casino }, site, provider }) {
      // A game can be in several categories, so the names are collected through a Set. The reply
      // then maps each name to game ids, not to whole records, which appear once under `games`.
      const names = [...new Set(casino.games.flatMap(({ categories }) => categories))]
      return {
        games: casino.games.map((game) => recordOf(game, site, provider)),
        categories: Object.fromEntries(names.map((name) => [name, casino.inCategory(name).map(({ id }) => id)])),
      }
    },
  }),
  service({
    name: 'gamePicture',
    at: 'GET root/s3/:bucket/games/:folder/:name',
    session: 'none',
    reads: { name: text },
    answer({ world, params }) {
      // The name carries both keys: `7001-x.png` gives game 7001 and orientation `x`, and the
      // extension is ignored.
      const [rgsGameId = '', orientation = ''] = params.name.split(/[-.]/)
      const game = world.casino.find(rgsGameId)
      // `Object.hasOwn` keeps inherited names such as `constructor` from passing as an
      // orientation, which makes the cast below hold.
      if (!game || !Object.hasOwn(imageSizes, orientation)) return refuseWith(404, 'NOT_FOUND')
      return new Content('image/png', artwork(game.motif, game.palette, orientation as Orientation), 200, 3600)
    },
  }),

  ...launchAggregators.map((aggregator) =>
    service({
      name: 'getCasinoGameUrl',
      at: `GET root/${aggregator.toLowerCase()}/launch/start`,
      // A visitor may play a demo.
      session: 'optional',
      reads: { extGameId: text, demo: flag },
      answer({ world, session, site, provider, params: { extGameId, demo } }) {
        // `refuseTyped` does not return, so `game` is defined from here on, for demos too.
        const game = gameOf(world, aggregator, extGameId) ?? refuseTyped('GAME_NOT_FOUND')
        // Leaves before `launch`, which is why a demo needs neither a session nor an approved
        // location, and opens no token.
        if (demo) return { url: pageUrlOf(game, provider, { mode: 'demo' }) }
        const token = launch(world, session, game)
        // These games first go to a route on the sandbox's own site, which redirects to the game's
        // page; the others get the address of their page at once.
        if (aggregator === 'EVOLUTION')
          return { url: `${site}/evolution/tables/${extGameId}?${new URLSearchParams({ JSESSIONID: token })}` }
        return { url: pageUrlOf(game, provider, { mode: 'real', JSESSIONID: token }) }
      },
    }),
  ),
  // Its tables have no fixed host.
  service({
    name: 'aggregatorPage',
    at: 'GET root/evolution/tables/:id',
    session: 'none',
    reads: { id: text, JSESSIONID: text },
    // The token travels on unchanged; this step only checks that the game exists under EVOLUTION.
    answer({ world, provider, params: { id, JSESSIONID } }) {
      const game = gameOf(world, 'EVOLUTION', id)
      return game ? new Redirect(pageUrlOf(game, provider, { mode: 'real', JSESSIONID })) : notAvailable()
    },
  }),
  service({
    name: 'getOperatorId',
    at: 'GET public/rgs/OGS/settings',
    session: 'none',
    answer: () => ({ apiOperatorId: operatorId }),
  }),
  service({
    name: 'getLocalToken',
    at: 'GET baseApi/games/gameSessionToken',
    session: 'needed',
    reads: { provider: text, extGameId: text },
    answer({ world, session, params }) {
      // Accepts ids with or without the prefix: `game-7001` and `7001` both find game 7001.
      const game = gameOf(world, params.provider, params.extGameId.replace('game-', ''))
      return launch(world, session, game ?? refuseTyped('GAME_NOT_FOUND'))
    },
  }),
  service({
    name: 'closeRealityCheck',
    at: 'GET root/evolution/realitycheck/close',
    session: 'needed',
    answer: () => ({}),
  }),
  service({
    name: 'getRecentlyPlayedGames',
    at: 'GET root/sportsbook/games/plays/recently',
    session: 'needed',
    answer: ({ world, session }) => world.casino.recentOf(session.account).map((gameId) => ({ gameId })),
  }),

  service({
    name: 'aggregatorPage',
    at: 'GET root/games/:aggregator/:id',
    session: 'none',
    reads: { aggregator: text, id: text, mode: text, JSESSIONID: text },
    // Any mode other than `demo` counts as real play, so its JSESSIONID must belong to a running
    // session of this game.
    answer: ({ world, params: { aggregator, id, mode, JSESSIONID } }) =>
      pageFor(world, gameOf(world, aggregator, id), mode === 'demo' ? undefined : JSESSIONID),
  }),
  service({
    name: 'aggregatorPage',
    at: 'GET root/game/',
    session: 'none',
    reads: { nogsoperatorid: text, nogsgameid: text, nogsmode: text, sessionid: text },
    // The same page as above under other parameter names; here the aggregator is fixed to OGS and
    // the operator id has to match as well.
    answer: ({ world, params: { nogsoperatorid, nogsgameid, nogsmode, sessionid } }) =>
      nogsoperatorid === operatorId
        ? pageFor(world, gameOf(world, 'OGS', nogsgameid), nogsmode === 'demo' ? undefined : sessionid)
        : notAvailable(),
  }),
  service({
    name: 'gamePage',
    at: 'GET root/games/frames/:id',
    session: 'none',
    reads: { id: text, token: text },
    answer({ world: { casino, clock, site }, params: { id, token } }) {
      const game = casino.find(id)
      const account = game && casino.sessionOf(token, game)?.session.account
      // A token that finds no account is refused, while an empty one goes on as a demo. Without
      // this test an ended session would show the demo credits as if they were its balance.
      if (!game || (token && !account)) return notAvailable()
      // Games with the same motif are left out so that no other symbol looks like the game's own.
      // `slice(2, 6)` then adds up to four, for at most five symbols.
      const others = casino.inCategory('slots').filter(({ motif }) => motif !== game.motif)
      const balance = account ? playableCents(account) : funCredits
      const freeSpins = (account && freeSpinsFor(account, game.name, clock.now())?.left) ?? 0
      return gamePage(game, { symbols: [game, ...others.slice(2, 6)], token, balance, freeSpins, site })
    },
  }),
  service({
    name: 'gameRound',
    at: 'POST root/games/rounds/:id',
    session: 'none',
    reads: { id: text, token: text, stake: number, big: flag },
    answer({ world: { casino }, params: { id, token, stake = 0, big = false } }) {
      const game = casino.find(id)
      // Only listed stakes are taken, and this comes before the token is read, so it holds for
      // demos too. A stake of -100 ends here and never reaches the balance.
      if (!game || !stakes.includes(stake)) return refuseWith(400, 'BAD_REQUEST')
      // A demo round only draws a result; with no player there is no wallet to change and no
      // balance to return.
      if (!token) return { win: casino.draw(stake, big) }
      // The lookup needs both token and game: a token opened for 7001 gives NOT_LOGGED_IN on 7003.
      const player = casino.sessionOf(token, game) ?? refuseTyped('NOT_LOGGED_IN', 'Your session has ended.')
      const round = casino.play(player, stake, big)
      if ('refusal' in round)
        return refuseTyped(round.refusal, roundRefusals[round.refusal] ?? 'Your limits do not allow this stake.')
      // Read after `play`, so the balance already includes this round's stake and win.
      return { ...round, balance: playableCents(player.session.account) }
    },
  }),
]
