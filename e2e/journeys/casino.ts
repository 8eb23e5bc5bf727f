/*
 * Plays the casino in a browser, as a visitor with demo play and as a customer with real play. A
 * journey first arranges what the backend will do, through `control`, the sandbox world or
 * intercepted requests, then acts on the page and waits for what it shows. Games run in an iframe
 * that `gameFrame` reaches into, while notices and errors are looked for on the page around it.
 * `count()` answers at once, so it follows a wait for something visible.
 */
import assert from 'node:assert/strict'
import { statementOf } from '@sandbox/world/accounts/money'
import type { Game } from '@sandbox/world/casino/catalogue'
import type { Page } from 'playwright-core'
import { journey } from '../journey'
import { closeGame, gameFrame, tile } from '../steps/casino'
import { answerAlert } from '../steps/controls'
import { holdReplies } from '../steps/holdReplies'
import { mayUse } from '../steps/mayUse'
import { logIn, openAs, openRoute } from '../steps/session'
import { takeShifts, watchShifts } from '../tour/shifts'

/**
 * The name goes in lower case with hyphens, so Copper Canyon gives `gameName=copper-canyon`.
 */
const linkTo = (home: string, { rgsGameId, name }: Game) =>
  `${home}#/CASINO_GAME_LAUNCHER?gameId=${rgsGameId}&gameName=${name.toLowerCase().replaceAll(' ', '-')}`

journey('casino: a visitor searches a game, marks it and plays its demo', async ({ page, home }) => {
  await page.goto(`${home}#/casino`)
  await page.getByRole('tab', { name: 'For Fun' }).click()
  await page.reload()
  const category = await page.getByRole('tab', { name: 'For Fun', selected: true }).elementHandle()
  // Being selected is not enough: after the reload the tab's right edge must also lie within the
  // window.
  await page.waitForFunction((tab) => tab!.getBoundingClientRect().right <= innerWidth, category)
  await page.getByTestId('casino-search-bar').click()
  const search = page.getByRole('dialog', { name: 'Search' })
  await search.getByRole('textbox').fill('orchid lant')
  await search.getByText('1 Results found for "orchid lant"').waitFor()
  await search.getByText(/^\$[\d,]+\.\d\d$/).waitFor()
  // `checked: false` is part of the lookup, so a game that is already a favourite would time out
  // here instead of being unmarked.
  await search.getByRole('checkbox', { name: 'Favorite: Orchid Lanterns', checked: false }).click()
  await search.getByRole('button', { name: 'Close' }).click()

  await page.getByRole('button', { name: 'Clear' }).click()
  await page.getByRole('button', { name: 'A-Z' }).click()
  await page.getByRole('radio', { name: 'Favourites' }).click()
  const marked = page.getByRole('button', { name: 'Play for fun, Orchid Lanterns' })
  // This matches only once the first demo button is that of Orchid Lanterns, so the click waits
  // for the filter instead of pressing the game further down.
  await page
    .getByRole('button', { name: /^Play for fun/ })
    .first()
    .and(marked)
    .click()
  const game = gameFrame(page, 'Orchid Lanterns')
  await game.getByRole('button', { name: 'Spin' }).click()
  await game.getByText(/You win|No win/).waitFor()
  await game.getByRole('link', { name: 'Responsible gaming' }).click()
  await page
    .getByRole('heading', { name: /Responsible/i })
    .first()
    .waitFor()
  assert.equal(await page.locator('iframe').count(), 0)

  await page.goto(`${home}#/casino`)
  // Going to an address that differs only after the # does not load the app anew. The reload does,
  // so the past search and the mark must have been kept.
  await page.reload()
  await page.getByTestId('casino-search-bar').click()
  await search.getByRole('button', { name: 'orchid lant' }).click()
  await search.getByRole('checkbox', { name: 'Favorite: Orchid Lanterns', checked: true }).waitFor()
})

journey(
  'casino: the played games come although they have failed to load, and a game refused for an own limit names the limit',
  async (trip) => {
    const { page, control } = trip
    const playedGames = '**/plays/recently*'
    await page.route(playedGames, (route) => route.abort())
    await control('account', { username: 'alex', set: { limits: { WEEKLY_STAKE_LIMIT: '1' } } })
    await openAs(trip, 'alex', 'casino')
    await page.getByText('The games could not be loaded').waitFor()
    // Nothing is pressed or reloaded after this, so the page has to ask for the played games again
    // by itself.
    await page.unroute(playedGames)
    await tile(page, 'Copper Blackjack').waitFor()
    await tile(page, 'Copper Canyon').click()
    await page.getByText('You have reached the wager limit that you set for yourself.').waitFor()
  },
  { expected: /Failed to load resource/ },
)

for (const [username, arrival] of [
  ['alex', 'Copper Blackjack'],
  ['limits', 'The games you play will appear here.'],
] as const)
  journey(`casino: the games below keep their place when those that ${username} has played arrive`, async (trip) => {
    const { page } = trip
    await watchShifts(page)
    const release = await holdReplies(page, '**/games/plays/recently*')
    await openAs(trip, username, 'casino')
    await tile(page, 'Copper Canyon').waitFor()
    // What has just appeared could not be pressed yet.
    await page.waitForTimeout(200)
    // The result is dropped: shifts noted while the lobby was loading do not count, and the later
    // call has to see just those after the release.
    await takeShifts(page)
    release()
    await page.getByText(arrival).first().waitFor()
    // Two frames give a shift caused by the arrival time to be drawn and noted before the list is
    // read.
    await page.evaluate('nextFrame().then(nextFrame)')
    assert.deepEqual(await takeShifts(page), [])
  })

/** Autoplay runs when the round ends, and has to stop for the notice. */
async function winBig(page: Page, name: string) {
  const game = gameFrame(page, name)
  // In one step: on a slow machine the round would end, and its notice cover the game, between two presses.
  await game.getByRole('button', { name: 'Big win' }).evaluate((bigWin: HTMLElement) => {
    bigWin.click()
    document.getElementById('autoplay')!.click()
  })
  await page.getByRole('button', { name: 'I ACKNOWLEDGE TAX NOTICE' }).waitFor()
  // Another automatic round would change the balance and the statement that a caller may go on to
  // check.
  await game.locator('#autoplay[aria-pressed=false]').waitFor()
}

journey(
  'casino: real play moves the balance, the notice of a big win waits for the round, and a logout closes the game',
  async (trip) => {
    const { page, sandbox, control } = trip
    await openRoute(trip, 'casino')
    await logIn(trip)
    await tile(page, 'Copper Canyon').click()
    await page.getByText('Cash Balance: $1,250.00').waitFor()
    await winBig(page, 'Copper Canyon')
    const game = gameFrame(page, 'Copper Canyon')
    const notice = page.getByRole('alertdialog')
    await notice.getByText(/W-9 form with Velmora, your winnings have been paid in full/).waitFor()
    assert.equal(await game.getByRole('status').innerText(), 'You win $1500.00')
    await notice.getByRole('button', { name: 'I ACKNOWLEDGE TAX NOTICE' }).click()
    // $1,250.00 less the stake of $1 plus the win of $1,500 makes $2,749.00, so exactly one round
    // has been paid.
    await page.getByText('Cash Balance: $2,749.00').waitFor()
    // Read straight from the sandbox once the page shows the new balance. The win is expected
    // before its stake, the later row first.
    const rows = statementOf(sandbox.world.accounts.find('alex')!).filter(
      ({ description }) => description === 'Copper Canyon',
    )
    assert.deepEqual(
      rows.filter(({ type }) => type !== 'RESERVE').map(({ amount }) => amount),
      [1500, -1],
    )

    // The end of a round is believed only from the game.
    const W2GEvent = { displayW9FormLink: true, type: 'TYPE1', gameType: 'SLOT' }
    await control('push', { username: 'alex', message: { W2GEvent } })
    // Sent after the notice, this balance marks that the page has received later updates. The
    // notice must still be held back by then.
    await control('account', { username: 'alex', set: { wallets: { CASH: 77 } } })
    await page.getByText('Cash Balance: $77.00').waitFor()
    // Four made-up messages go out, the plain and the wrapped form to both the page and the game's
    // frame, all sent by the page itself. The block's last value is a promise that `evaluate`
    // awaits, which leaves 300 ms for a wrong notice to appear.
    await page.evaluate(`{
      const data = { type: 'roundEnded' }
      for (const target of [window, frames[0]]) for (const message of [data, { appBridge: 'message', data: JSON.stringify(data) }])
        target.postMessage(message, '*')
      new Promise((resolve) => setTimeout(resolve, 300))
    }`)
    assert.equal(await notice.count(), 0)
    await game.getByRole('button', { name: 'Spin' }).click()
    await notice.getByRole('button', { name: 'COMPLETE IRS W-9 FORM' }).click()
    await page.getByRole('heading', { name: /W-9/ }).first().waitFor()
    await page.getByRole('button', { name: 'Close', exact: true }).click()

    await control('session', { username: 'alex', action: 'logoff' })
    await page.locator('iframe').waitFor({ state: 'detached' })
  },
  { world: { profile: 'extras' } },
)

journey(
  'casino: a game of every aggregator launches from its link, and a failed launch leaves the lobby usable',
  async (trip) => {
    const { page, home, sandbox, control } = trip
    await openRoute(trip, 'casino')
    await logIn(trip)
    await page.route(/CasinoGameWebView/, (route) => route.abort())
    await tile(page, 'Copper Canyon').click()
    await answerAlert(page, 'This page could not be loaded', 'Cancel')
    await page.unrouteAll()
    await page.getByTestId('casino-search-bar').click()
    await page.getByRole('dialog', { name: 'Search' }).getByRole('button', { name: 'Close' }).click()

    await control('next', { request: 'getCasinoGameUrl', status: 500 })
    await tile(page, 'Copper Canyon').click()
    await page.getByText('The game could not be started. Please try again.').waitFor()
    await page.getByRole('button', { name: 'OK' }).click()
    await page.getByRole('tab', { name: 'Slots' }).click()

    // The map keeps one game for each aggregator, the last in the catalogue. The fixed count fails
    // when an aggregator is added or lost, so the loop cannot quietly cover fewer.
    const games = new Map(sandbox.world.casino.games.map((game) => [game.aggregator, game]))
    assert.equal(games.size, 9)
    for (const game of games.values()) {
      await page.goto(linkTo(home, game))
      await gameFrame(page, game.name)
        .getByText(game.aggregator === 'HOUSE' ? /Demo play/ : /Real play/)
        .waitFor()
      // Its launch URL redirects to another host.
      if (game.aggregator === 'EVOLUTION') {
        // Permissions in an iframe's `allow` attribute cover by default only the origin of its
        // `src`, so a redirect can lose them. The big win then shows that the end of a round is
        // believed from the new host too.
        assert.equal(await mayUse(gameFrame(page, game.name), 'fullscreen', 'autoplay'), true)
        await winBig(page, game.name)
        await page.getByRole('button', { name: 'I ACKNOWLEDGE TAX NOTICE' }).click()
      }
      await closeGame(page)
      await tile(page, game.name).waitFor()
    }
  },
  { expected: /Failed to load resource/ },
)

journey(
  'casino: a lobby that has failed to load comes by itself, where an account in a time-out is refused',
  async (trip) => {
    const { page } = trip
    await page.route('**/casino/games*', (route) => route.fulfill({ status: 500 }))
    await openRoute(trip, 'casino')
    await logIn(trip, 'timeout')
    const retries = page.getByRole('button', { name: 'Try again' })
    // A second button means that at least two parts of the lobby have failed before requests are
    // let through again.
    await retries.nth(1).waitFor()
    await page.unrouteAll()
    await tile(page, 'Copper Canyon').click()
    await page.getByText(/^You are timed out until .* and cannot play\.$/).waitFor()
    // Neither count waits, so both come after the refusal is on the page: the lobby has recovered
    // and no game was left open.
    assert.equal(await retries.count(), 0)
    assert.equal(await page.getByRole('button', { name: 'Close game' }).count(), 0)
  },
  { expected: /Failed to load resource/ },
)
