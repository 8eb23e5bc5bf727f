import type { Locator, Page } from 'playwright-core'
import type { Journey } from '../journey'
import { offCentre, press } from './controls'
import { gamesOf, homeTeam, type Game } from './games'

export const customer = 'alex'

export const cashOf = ({ sandbox }: Journey): number => (sandbox.world.accounts.find(customer)!.wallets.CASH ?? 0) / 100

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

export async function pressWinners(page: Page, games: readonly Game[]): Promise<void> {
  for (const game of games) await winner(page, game).click()
}

/** Also takes the button while the location is being checked, which must keep the press. */
export const pressPlace = (page: Page) =>
  page.getByRole('button', { name: /^(Place bet|Updating Geolocation)/ }).click(offCentre)

export const receipt = (page: Page) => page.getByRole('dialog', { name: /accepted$/ })

export async function openMyBets(page: Page): Promise<Locator> {
  await page.getByText('My Bets', { exact: true }).last().click()
  return page.getByRole('dialog', { name: 'My Bets' })
}

/** Types the stake of the slip's only bet on the keypad. */
export async function typeStake(page: Page, stake: string): Promise<void> {
  await page.getByLabel(/^Bet, /).click()
  for (const key of [...stake, 'Done']) await press(page, key)
}
