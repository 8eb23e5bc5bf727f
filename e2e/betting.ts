// Steps that the journeys of both betslips share.
import type { Locator, Page } from 'playwright-core'
import type { Journey } from './journey'

export const customer = 'alex'

export const cashOf = ({ sandbox }: Journey): number => (sandbox.world.accounts.find(customer)!.wallets.CASH ?? 0) / 100

/**
 * Upcoming games in page order. Only the top league: the list is grouped by league and virtualised, and which league
 * plays next depends on the hour.
 */
export function gamesOf({ sandbox }: Journey) {
  const { sports, clock } = sandbox.world
  const games = [...sports.events.values()]
    .filter(({ competition, record }) => competition.row.name === 'Pro Football' && !record.outright)
    .toSorted((one, other) => one.record.eventTime - other.record.eventTime)
  // Prices are found by their team's name, so it must be that team's first game on the page.
  return games.filter(
    (game) => game.record.eventTime > clock.now() && games.find(({ sides }) => sides.includes(game.sides[0]!)) === game,
  )
}

export type Game = ReturnType<typeof gamesOf>[number]

export const homeTeam = ({ sides }: Game) => sides[0]!.participant

export async function logIn(
  { page }: Journey,
  opener = page.getByRole('button', { name: 'LOGIN' }).first(),
): Promise<void> {
  const window = page.getByRole('dialog', { name: 'Log In' })
  await opener.click()
  await window.getByLabel('Username').fill(customer)
  await window.getByLabel('Password', { exact: true }).fill('Sandbox123')
  await page.keyboard.press('Enter')
  await window.waitFor({ state: 'detached' })
}

/** Opens the football list, with prices that move only when the journey moves them. */
export async function openGames(journey: Journey): Promise<Game[]> {
  await journey.control('prices', { running: false })
  await journey.page.goto(`${journey.home}#/sports/american_football`)
  return gamesOf(journey)
}

/** A price button by the label before its price. */
export const price = (page: Page, name: string): Locator =>
  page.getByRole('button', { name: new RegExp(`^${name} [+-]\\d+$`) }).first()

export const winner = (page: Page, game: Game) => price(page, homeTeam(game).name)

export function priceWinner({ control }: Journey, game: Game, decimal: number): Promise<unknown> {
  const { id } = game.markets
    .flatMap(({ selections }) => selections)
    .find(({ record }) => record.name === homeTeam(game).name)!.record
  return control('event', { eventId: game.record.id, action: 'price', selectionId: id, decimal })
}

export async function pressWinners(page: Page, games: readonly Game[]): Promise<void> {
  for (const game of games) await winner(page, game).click()
}
