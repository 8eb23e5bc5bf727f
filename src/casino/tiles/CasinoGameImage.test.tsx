import { render, screen } from '@testing-library/react'
import { runInAction } from 'mobx'
import { pragmaticLiveStore } from '@/casino/pragmaticLiveStore'
import { PragmaticLive } from '@/core/casino/PragmaticLive'
import { CasinoGameImage } from './CasinoGameImage'

const game = { id: '1', rgsGameId: '7', name: 'Roulette' }

const sdk = new PragmaticLive('wss://tables.example.test', 'casino')
/**
 * Calling `read` directly delivers a message without a socket. The table's fields are spread last,
 * so they can replace the four players.
 */
const send = (table: object) => {
  sdk.subscribeToGameIfExists(game.rgsGameId)
  sdk['read'](JSON.stringify({ rgsGameId: game.rgsGameId, totalSeatedPlayers: 4, ...table }))
}

beforeAll(() => runInAction(() => (pragmaticLiveStore.sdk = sdk)))

test('a live table shows its limits and its latest eight results', () => {
  // The first entry counts as the latest, so the results kept are #0 to #7.
  send({
    tableLimits: { minBet: 0.26, maxBet: 100.6 },
    last20Results: Array.from({ length: 20 }, (_, index) => ({ result: `#${index}`, color: 'red' })),
  })
  render(<CasinoGameImage game={game} url="https://images.example.test/7.png" />)
  expect(screen.getByText('$0.3 - $101')).toBeTruthy()
  expect(
    screen
      .getAllByText(/^#/)
      .map(({ textContent }) => textContent)
      .join(''),
  ).toBe('#0#1#2#3#4#5#6#7')
})

test('a live table without limits, a dealer or results shows the rest', () => {
  send({ tableLimits: null, dealer: null, last20Results: null })
  render(<CasinoGameImage game={game} url="https://images.example.test/7.png" />)
  expect(screen.getByText('4 Players')).toBeTruthy()
})

test('a game without a picture shows the logo alone', () => {
  // The url is what matters here: when it is empty, the picture gives way to the logo and its
  // overlay is dropped, even if table data from an earlier test is still there.
  render(<CasinoGameImage game={game} url="" />)
  expect(screen.queryByText('4 Players')).toBeNull()
})
