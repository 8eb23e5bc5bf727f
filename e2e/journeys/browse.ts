/*
 * Walks through the app as a customer does: browsing sports, games and races, searching, going
 * back, dragging carousels and reading times. Expected names, ids and start times are taken from
 * the sandbox's world where they vary, so the checks compare the screen with the server's own
 * data. Replies are held, delayed or aborted to show the states between a press and its result.
 * `seePricesMove` ends many of the steps, because a page that is merely drawn may still have lost
 * its live updates.
 */
import assert from 'node:assert/strict'
import type { Page } from 'playwright-core'
import { journey } from '../journey'
import { openGames } from '../steps/betting'
import { holdReplies } from '../steps/holdReplies'
import { seePricesMove } from '../steps/seePricesMove'
import { openRoute } from '../steps/session'
import { routeStops } from '../tour/stops'

/**
 * Finds buttons whose name has a sign and at least three digits, such as `+150` or `-1100`. The
 * locator is evaluated at each use, so it follows the page.
 */
const prices = (page: Page) => page.getByRole('button', { name: /[+-]\d{3}/ })

/** A pattern for a game's button, which says its teams and their scores. */
const teamsOf = (gameName: string) => gameName.replace(' @ ', '[\\d\\s]+')

journey('the app opens with live events whose prices move', async ({ page, home }) => {
  await page.goto(home)
  await seePricesMove(page)
})

journey('from home to a game and back again, every page live on return', async ({ page, home, control, sandbox }) => {
  await control('prices', { perSecond: 400 })
  await page.goto(home)
  await seePricesMove(page)
  await page.getByRole('link', { name: 'Basketball' }).click()
  await page.waitForURL(/#\/sports\/basketball$/)
  await seePricesMove(page)
  await page.getByRole('tab', { name: 'Leagues' }).click()
  await page
    .getByRole('button', { name: /^College Basketball/ })
    .first()
    .click()
  await page.waitForURL(/college-basketball/)
  await seePricesMove(page)
  // Outrights are left out because the patterns below need a name made of two teams. `A @ B`
  // becomes `A[\d\s]+B`, which matches a link that reads `A 3 B`.
  const games = [...sandbox.world.sports.events.values()].filter(({ record }) => !record.outright)
  const game = page
    .getByRole('link', { name: new RegExp(games.map(({ record }) => teamsOf(record.name)).join('|')) })
    .first()
  // The link was found by a pattern of all the games together, which doesn't say which one it is.
  // Its text is therefore read and matched against each game to get the name that the opened page
  // must show.
  const shown = await game.ariaSnapshot()
  const { name } = games.find(({ record }) => new RegExp(teamsOf(record.name)).test(shown))!.record
  await game.click()
  // The list has to be out of sight first, since the game's name stands there as well.
  await page.getByText('More Wagers:').first().waitFor({ state: 'hidden' })
  await page.getByText(name).first().waitFor()
  await seePricesMove(page)

  const back = page.getByRole('button', { name: 'Back' })
  await back.click()
  await page.waitForURL(/college-basketball\/\d+$/)
  await seePricesMove(page)
  await back.click()
  await page.waitForURL(/#\/sports\/basketball/)
  await page.getByRole('tab', { name: 'Games' }).click()
  await seePricesMove(page)
  // This is the browser's own Back, which moves by one entry. It reaches home only if the app's
  // two Back presses above went back in the history and did not add pages to it.
  await page.goBack()
  await page.waitForURL(/#\/home$/)
  await seePricesMove(page)
})

/** Waits until the page on screen is scrolled to its top, or away from it. */
const seePlace = (page: Page, atTop: boolean) =>
  page.waitForFunction((wanted) => {
    // Takes the scrolling elements that are really visible, so a page that is kept in the document
    // but hidden has no say.
    const shown = [...document.querySelectorAll('main *')].filter(
      (each) => getComputedStyle(each).overflowY === 'auto' && each.checkVisibility({ visibilityProperty: true }),
    )
    // `every` is true for an empty list, so without the length check a page that is not there yet
    // would count as being at its top. When `atTop` is false, one scrolled element is enough.
    return shown.length > 0 && shown.every(({ scrollTop }) => scrollTop === 0) === wanted
  }, atTop)

journey('a menu opens a page at its top, and only Back returns to the old place', async ({ page, home }) => {
  const sports = page.getByText('Sports', { exact: true }).last()
  const hockey = page.getByRole('link', { name: 'Hockey' })
  // Waits for prices first, since an empty page has nothing to scroll. The pointer is moved
  // because the wheel acts on what lies under it.
  async function scrollDown() {
    await prices(page).first().waitFor()
    await page.mouse.move(195, 450)
    await page.mouse.wheel(0, 1500)
    await seePlace(page, false)
  }
  await page.goto(home)
  await scrollDown()
  await hockey.click()
  await page.waitForURL(/ice_hockey/)
  // Home was left scrolled down, so arriving at its top shows that the menu doesn't restore the
  // old place. The later press covers the case where home is already open.
  await sports.click()
  await page.waitForURL(/#\/home$/)
  await seePlace(page, true)
  await scrollDown()
  await sports.click()
  await seePlace(page, true)

  await scrollDown()
  await hockey.click()
  await page.waitForURL(/ice_hockey/)
  await seePlace(page, true)
  // The same route as before, but through the history, must bring back the scrolled position.
  await page.goBack()
  await page.waitForURL(/#\/home$/)
  await seePlace(page, false)
})

journey(
  'a customer who flies from New York to Los Angeles reads the times of the place',
  async (travels) => {
    const { page } = travels
    const browser = await page.context().newCDPSession(page)
    // The zone given to a browser context is fixed when it is created, so the change on the way
    // needs the browser's debugging protocol.
    const arriveIn = (timezoneId: string) => browser.send('Emulation.setTimezoneOverride', { timezoneId })
    await arriveIn('America/New_York')
    const [game] = await openGames(travels)
    // Works out the expected text outside the page. A game at 7:00 PM in New York reads 4:00 PM in
    // Los Angeles, and the page must change to it without a reload.
    const startIn = (timeZone: string) =>
      new Date(game!.record.eventTime).toLocaleTimeString('en-US', { timeZone, hour: 'numeric', minute: '2-digit' })
    await page.getByText(startIn('America/New_York')).first().waitFor()
    await arriveIn('America/Los_Angeles')
    await page.getByText(startIn('America/Los_Angeles')).first().waitFor()
  },
  // The browser's own zone, which the journey changes.
  { browser: { timezoneId: undefined } },
)

journey('a game is found by a team and opened', async ({ page, home, sandbox }) => {
  // Restricted to open games with two sides, so that there is a team to type and a game to open.
  const next = [...sandbox.world.sports.events.values()].find(
    ({ record, competition }) =>
      record.state === 'OPEN' && competition.record.name === 'Pro Hockey' && !record.outright,
  )!.record
  const team = next.participants![0]!.name
  await page.goto(home)
  await page
    .getByRole('button', { name: 'Search' })
    .or(page.getByText('Search', { exact: true }))
    .first()
    .click()
  const search = page.getByRole('dialog', { name: 'Search' })
  await search.getByRole('textbox').fill(team)
  await search
    .getByRole('link', { name: new RegExp(teamsOf(next.name!)) })
    .first()
    .click()
  // The dialog has to be gone before the address is checked; it must not stay over the game.
  await search.waitFor({ state: 'detached' })
  await page.waitForURL(new RegExp(`/${next.id}$`))
  await seePricesMove(page)
})

journey(
  'a search without results, a failed one and a cleared one each show their state',
  async ({ page, home }) => {
    await page.goto(home)
    await prices(page).first().waitFor()
    await page.getByText('Search', { exact: true }).first().click()
    const search = page.getByRole('dialog', { name: 'Search' })
    await search.getByRole('textbox').fill('nobody at all')
    await search.getByText('No events found..').waitFor()
    await page.route('**/core/events', (route) => route.abort())
    await search.getByRole('textbox').fill('harbor')
    await search.getByText('The search did not work').waitFor()
    // The typed text stays as it is and nothing is pressed, so the results can only come from the
    // app's own further attempt.
    await page.unrouteAll()
    await search.getByText('Harbor Open').first().waitFor()
    await search.getByRole('button', { name: 'Clear Search' }).click()
    await search.getByText('Find a game or a race').waitFor()
  },
  { expected: /Failed to load resource/ },
)

journey('a race card by its meeting, and another race by its tab', async ({ page, home }) => {
  await page.goto(`${home}#/sports/horse_racing`)
  await page.getByRole('tab', { name: 'Tomorrow' }).click()
  await page
    .getByRole('button', { name: /^\d\d:\d\d Meadow Park$/ })
    .first()
    .click()
  await page.getByText('THE VERDICT').waitFor()
  await page.getByText(/^E\/W \(1\/4, \d Places\)$/).waitFor()
  await seePricesMove(page)

  const others = page.getByRole('tab', { name: /^\d\d:\d\d \w{3}$/, selected: false })
  // A tab that reads `14:30 Sat` is split into `14:30` and `Sat`. It is then located by that text,
  // because `others` accepts only unselected tabs and would point to a different one after the
  // click.
  const [time, day] = (await others.first().innerText()).split(/\s+/)
  const other = page.getByRole('tab', { name: `${time} ${day}` })
  await other.scrollIntoViewIfNeeded()
  // Measured after scrolling, which moves the tab, and compared while the replies are still held.
  // The new race's title must show by then, with the tab in the same place.
  const place = await other.boundingBox()
  const release = await holdReplies(page, '**/core/events*')
  await other.click()
  await page.locator('main:visible').getByText(`${time} Meadow Park`).waitFor()
  assert.deepEqual(await other.boundingBox(), place)
  release()
})

journey('a race that is opened by its URL keeps its way back in place when the sports come late', async (trip) => {
  const { page, sandbox } = trip
  const release = await holdReplies(page, '**/core/tree*')
  // Both ids come from the same stop, so the race belongs to the meeting in the address.
  const { compId, eventId } = routeStops.RACING_COMPETITION(sandbox.world)
  await openRoute(trip, `RACING_COMPETITION?compId=${compId}&eventId=${eventId}`)
  const back = page.getByRole('button', { name: 'Back' })
  // Measured before the sports arrive and again once the heading shows that they have. Equal boxes
  // mean that the late data didn't push the button.
  const place = await back.boundingBox()
  release()
  await page.getByRole('heading', { name: 'Meadow Park', exact: true }).waitFor()
  assert.deepEqual(await back.boundingBox(), place)
})

journey('a race is found by its course, without nameless prices, and opens as a race card', async ({ page, home }) => {
  await page.goto(home)
  await page.getByText('Search', { exact: true }).first().click()
  const search = page.getByRole('dialog', { name: 'Search' })
  await search.getByRole('textbox').fill('Meadow Park')
  // Not the first race, which may be about to run.
  const race = search.getByRole('link', { name: /^Race \d+$/ }).nth(1)
  await race.waitFor()
  // `count` answers at once without waiting, so it is asked only after a race is on screen;
  // earlier, zero would prove nothing.
  if (await search.getByRole('button', { name: /[+-]\d{3}/ }).count()) throw new Error('A price has no runner’s name')
  await race.click()
  await search.waitFor({ state: 'detached' })
  await page.getByText('THE VERDICT').waitFor()
})

journey(
  'a page that fails to load shows an error, and comes by itself',
  async ({ page, home }) => {
    await page.goto(home)
    await prices(page).first().waitFor()
    await page.route('**/core/cms/page*', (route) => route.abort())
    await page.getByRole('link', { name: 'Soccer' }).click()
    await page.getByText('This page could not be loaded').waitFor()
    // Only the block is lifted. The page must recover without a press on any retry.
    await page.unrouteAll()
    await seePricesMove(page)
  },
  { expected: /Failed to load resource/ },
)

journey(
  'a sport without games and a slow reply show their state, and both offer a retry',
  async ({ page, home, control }) => {
    await page.goto(`${home}#/sports/golf`)
    await page.getByText('No games right now').waitFor()
    await page.getByRole('button', { name: 'Try again' }).waitFor()

    // Armed after the golf page has settled, so that the slow reply meets the request of the
    // soccer page.
    await control('next', { request: 'events', delayMs: 19_000 })
    await page.getByRole('link', { name: 'Soccer' }).click()
    await page.getByText('This is taking longer than usual').waitFor()
    await page.getByRole('button', { name: 'Try again' }).click()
    await seePricesMove(page)
  },
)

journey(
  'a mouse drags the carousel and the sport slider without opening anything',
  async ({ page, home }) => {
    await page.goto(home)
    await seePricesMove(page)
    // A drag of 100 points to the left has to settle on the second page. In a window 390 points
    // wide, that is a scroll position of 780.
    await page.mouse.move(300, 200)
    await page.mouse.down()
    await page.mouse.move(200, 200, { steps: 4 })
    await page.mouse.up()
    // The first page of an endless carousel lies behind a copy of the last.
    await page.waitForFunction(() =>
      [...document.querySelectorAll('div')].some((row) => row.scrollLeft === 2 * window.innerWidth),
    )

    const sport = page.getByRole('link', { name: 'Basketball' }).first()
    const { x, y } = (await sport.boundingBox())!
    await page.mouse.move(x + 20, y + 20)
    await page.mouse.down()
    // The pointer goes from 20 points right of the link's edge to 60 left of it, so the slider
    // should follow by 80; 2 points are allowed for rounding.
    await page.mouse.move(x - 60, y + 20, { steps: 4 })
    await page.mouse.up()
    const moved = x - (await sport.boundingBox())!.x
    if (Math.abs(moved - 80) > 2) throw new Error(`The slider moved by ${moved}, not by 80`)
    // The drag began and may end on links, so the address shows that letting go was not taken for
    // a click. The real click below must still work.
    if (!page.url().endsWith('#/home')) throw new Error(`The drag opened ${page.url()}`)
    await sport.click()
    await page.waitForURL(/#\/sports\/basketball$/)
  },
  { browser: { hasTouch: false, reducedMotion: 'reduce' } },
)

journey(
  'the second carousel layout loops in both directions',
  async ({ page, home, control }) => {
    await control('settings', { name: 'promotions.carouselComponentV2', value: 'true' })
    await page.goto(home)
    await seePricesMove(page)
    // Three slides of 312 points, behind a copy of the last.
    const restsOn = (slide: number) =>
      page.waitForFunction(
        (x) => [...document.querySelectorAll('div')].some((row) => row.scrollLeft === x),
        slide * 312,
      )
    async function drag(by: number) {
      await page.mouse.move(200, 180)
      await page.mouse.down()
      await page.mouse.move(200 + by, 180, { steps: 4 })
      await page.mouse.up()
    }
    await restsOn(1)
    // Dragging right from the first slide must settle on the third, at 3 × 312 = 936. Dragging
    // left from there must lead on to the first again, at 312.
    await drag(100)
    await restsOn(3)
    await drag(-100)
    await restsOn(1)
  },
  { browser: { hasTouch: false, reducedMotion: 'reduce' } },
)
