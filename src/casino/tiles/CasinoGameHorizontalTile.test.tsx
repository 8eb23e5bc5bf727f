/*
 * Renders the horizontal tile in a narrow window and checks its caption's font size.
 */
import { render, screen } from '@testing-library/react'
import { device } from '@/platform/device'
import { CasinoGameHorizontalTile } from './CasinoGameHorizontalTile'
import { CasinoGameTilePM } from './CasinoGameTilePM'

test('on the smallest phone, a name is small enough for the width of its tile', () => {
  // The tile is then 0.33 × 320 = 105.6 high and, at 0.56, 59 wide.
  jest.replaceProperty(device.window, 'width', 320)
  const game = { id: '1', rgsGameId: '7', name: 'Copper Blackjack' }
  render(<CasinoGameHorizontalTile pm={new CasinoGameTilePM({ game, aspectRatio: 0.56 })} />)
  expect(screen.getByText(game.name).style.fontSize).toBe('11px')
})
