/*
 * Opens the page of an American football game and checks that it follows what happens to the event
 * on the backend. `findGame` takes the game from the sandbox world, and `control` starts,
 * suspends, scores and ends it by its id. In the first journey the open page has to show each step
 * without a reload. The others cover the player props, a failed load and the provider's scoreboard
 * in an iframe.
 */
import { journey, type Journey } from '../journey'
import { logIn } from '../steps/session'

/** An upcoming football game with all its markets. */
function findGame({ sandbox }: Journey) {
  const games = [...sandbox.world.sports.events.values()]
  const game = games.find(({ competition, record, markets }) => {
    return competition.rules.code === 'AMERICAN_FOOTBALL' && record.state === 'OPEN' && markets.length > 50
  })
  if (!game) throw new Error('The world has no game to come')
  return game.record
}

journey('an event goes in play, is suspended and ends while its page is open', async (world) => {
  const { page, home, control } = world
  const { id: eventId, name } = findGame(world)
  const happens = (action: string, more: object = {}) => control('event', { eventId, action, ...more })
  await page.goto(`${home}#/DETAILED_EVENT_VIEW?eventId=${eventId}`)
  await page.getByRole('heading', { name }).waitFor()
  // Matches a button ending in a sign and exactly three digits, such as -110. It is looked up
  // afresh at each use, so at the end it counts as detached only once no such button is left.
  const price = page.getByRole('button', { name: /[+-]\d{3}$/ }).first()
  await price.waitFor()

  await happens('start')
  await page.getByText('1st Quarter').first().waitFor()
  await page.getByRole('tab', { name: 'Play-by-Play' }).click()
  await page.getByRole('button', { name: 'Next Play' }).first().waitFor()
  await page.getByRole('tab', { name: 'All' }).click()

  await happens('suspend')
  await page.getByText('SUSPENDED').waitFor()
  // A suspended price stays on the page but cannot be pressed.
  await page
    .getByRole('button', { name: /[+-]\d{3}$/, disabled: true })
    .first()
    .waitFor()
  await happens('resume')
  await page.getByText('SUSPENDED').waitFor({ state: 'detached' })

  await happens('score', { home: 7, away: 3 })
  await happens('finish')
  // The away side comes first, so 7 for the home team and 3 for the away team read 3-7.
  await page.getByText('Final score: 3-7').waitFor()
  await price.waitFor({ state: 'detached' })
})

journey('player props open panel by panel, and what was opened stays open', async (world) => {
  const { page, home } = world
  await page.goto(`${home}#/DETAILED_EVENT_VIEW?eventId=${findGame(world).id}`)
  await page.getByRole('tab', { name: 'Player Props' }).click()
  const players = page.getByRole('button', { name: 'First Touchdown Scorer Yes' })
  await players.first().waitFor()
  // `count()` does not wait, hence the wait for a first player before it.
  const few = await players.count()
  await page.getByRole('button', { name: 'Show More' }).first().click()
  await page.getByRole('button', { name: 'Show Less' }).waitFor()
  if ((await players.count()) <= few) throw new Error('No more players than before')

  await page.getByRole('tab', { name: 'Game Lines' }).click()
  await page.getByRole('button', { name: 'Point Spread' }).waitFor()
  await page.getByRole('tab', { name: 'Player Props' }).click()
  // Nothing in the panel is pressed after coming back, so it has to be open still.
  await page.getByRole('button', { name: 'Show Less' }).waitFor()
})

journey(
  'an event that fails to load shows an error, and comes by itself',
  async (world) => {
    const { page, home } = world
    const { id, name } = findGame(world)
    await page.route('**/core/events', (route) => route.abort())
    await page.goto(`${home}#/DETAILED_EVENT_VIEW?eventId=${id}`)
    await page.getByText('This game could not be loaded').waitFor()
    await page.unroute('**/core/events')
    // With requests let through again, the heading must come without a reload or a press.
    await page.getByRole('heading', { name }).waitFor()
  },
  { expected: /Failed to load resource/ },
)
journey(
  "the provider's scoreboard shows, and the app's own takes its place on a licence error",
  async (world) => {
    const { page, home, control } = world
    const { id: eventId } = findGame(world)
    await control('event', { eventId, action: 'start' })
    await control('event', { eventId, action: 'score', home: 7, away: 3 })
    await page.goto(`${home}#/DETAILED_EVENT_VIEW?eventId=${eventId}`)
    const board = page.locator('iframe[title="Live scoreboard"]')
    await board.contentFrame().getByText('3 : 7').waitFor()

    // The token reaches the page that is already open.
    await logIn(world)
    const stream = board.contentFrame().getByRole('button', { name: 'Watch live' })
    await stream.waitFor()

    // Left loaded on a hidden page, it would go on with its video.
    await page.goto(`${home}#/MyBetsView`)
    await board.waitFor({ state: 'detached' })
    await page.goBack()
    await stream.waitFor()

    await control('settings', { name: 'scoreBoard.betradar.key', value: 'expired' })
    await page.reload()
    // `page.getByText` does not look inside iframes, so this 7 stands on the page itself and not
    // in the provider's board.
    await page.getByText('7', { exact: true }).first().waitFor()
    await board.waitFor({ state: 'detached' })
  },
  { world: { profile: 'extras' } },
)
