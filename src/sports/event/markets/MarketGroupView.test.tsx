/*
 * Renders the first panel of an event through groupMarkets and MarketGroupView, then presses
 * headings and buttons as a user would. What is on screen is read from the accessible labels of
 * the price buttons, so the tests cover the choice of layout, the open and closed states and the
 * order of prices together.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { Globals } from '@/base/Globals'
import { takeEvent } from '@/core/sports/records'
import { eventWith, type TestMarket } from '@/sports/event/test/eventWith'
import { groupMarkets } from './groupMarkets'
import { MarketGroupView } from './MarketGroupView'

// Texts translate to their own keys, which is why the tests press names such as
// widgets.footer.show_more.
beforeAll(() => {
  const codes = { segment: '', locale: '', channelCode: '', channelId: 6 }
  Globals.install({ codes, texts: (key) => key, language: '', oddsType: '' })
})

/** Renders the event's first panel. */
function draw(markets: TestMarket[], state: 'OPEN' | 'INPLAY' = 'OPEN') {
  // The event is returned so that a test can change it after the first render.
  const event = eventWith(markets, { state })
  render(<MarketGroupView group={groupMarkets(event.markets)[0]!} event={event} />)
  return event
}

const press = (name: string) => fireEvent.click(screen.getAllByText(name)[0]!)
/**
 * Price buttons are told from headings and other buttons by a label that ends in a digit.
 */
const prices = () => screen.queryAllByRole('button', { name: /\d$/ }).map((button) => button.getAttribute('aria-label'))

const totals = (...lines: number[]) =>
  lines.map((line): TestMarket => ({ type: 'SOCCER:FT:OU', name: 'Total', line, selections: [{ type: 'Over' }] }))

const prop = (playerName: string, code: string, price: number): TestMarket => ({
  type: `AMERICAN_FOOTBALL:FT:${code}`,
  subtype: `${playerName}#M`,
  playerName,
  playerPropName: code,
  teamSide: 'A',
  selections: [{ type: 'Yes', price }],
})

test('three lines of a market show, and the others on request', () => {
  draw(totals(1.5, 2.5, 3.5, 4.5))
  expect(prices()).toHaveLength(3)
  press('widgets.footer.show_more')
  expect(prices()).toHaveLength(4)
  press('widgets.footer.show_less')
  expect(prices()).toHaveLength(3)
  // The panel starts open, so a press on its title closes it and takes the prices away.
  press('Total')
  expect(prices()).toEqual([])
})

test('a play that belongs to no display group is headed by its name, not by its key', () => {
  draw([{ type: 'SOCCER:P:NEXTCORNER', name: 'Next Corner', group: 'Play-by-Play' }], 'INPLAY')
  expect(screen.queryByText('Next Corner')).not.toBeNull()
  expect(prices()).toHaveLength(1)
})

test('open plays of the same type and name open and close on their own', () => {
  const play = { type: 'BASEBALL:P:PROPPITCH', name: 'Next Pitch' }
  // The two plays differ only in subtype. One price after the group is opened means that one play
  // is open and the other closed, which a shared state could not give. The next press hits the
  // first heading of that name and closes the open play.
  draw([play, { ...play, subtype: 'I1:B:M2' }], 'INPLAY')
  press('event.markets.PitchByPitch')
  expect(prices()).toHaveLength(1)
  press('Next Pitch')
  expect(prices()).toHaveLength(0)
})

test('scorers are shown in a table with fixed columns', () => {
  // Al is listed first, yet Bo's row leads, with a first-scorer price of 4,000,000 against
  // 5,000,000. Each player lacks one of the three columns, and Cy, who is not displayed, gets no
  // row.
  draw([
    prop('Al', 'PROP1STTD', 5_000_000),
    prop('Al', 'PROPATD', 2_000_000),
    prop('Bo', 'PROP1STTD', 4_000_000),
    prop('Bo', 'PROPLSTTD', 4_000_000),
    { ...prop('Cy', 'PROP1STTD', 3_000_000), displayed: false },
  ])
  expect(prices()).toEqual([])
  press('event.markets.touchdowncorers')
  expect(prices().map((label) => label?.split(' ').slice(0, 2).join(' '))).toEqual([
    'Bo PROP1STTD',
    'Bo PROPLSTTD',
    'Al PROP1STTD',
    'Al PROPATD',
  ])
})

test('a market is marked as eligible for a same-game parlay until the game starts', () => {
  const event = draw([{ buildABetEligible: true }])
  expect(screen.queryByText('SGP')).not.toBeNull()
  // The change comes from outside React, so act is needed to flush the new render before the next
  // check.
  act(() => void takeEvent({ id: Number(event.id), state: 'INPLAY' }, 'change'))
  expect(screen.queryByText('SGP')).toBeNull()
})
