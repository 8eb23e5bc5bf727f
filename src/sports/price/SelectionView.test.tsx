import { act, fireEvent, render, screen } from '@testing-library/react'
import { runInAction } from 'mobx'
import { Pressable } from 'react-native'
import { selectionController } from '@/betslip/selectionController'
import { core } from '@/core'
import { takeEvent } from '@/core/sports/records'
import { startCore } from '@/core/test/fakeBackend'
import { liveEvent, market, nextId } from '@/sports/test/liveEvent'
import { PageContext } from '@/ui/binding/PageContext'
import { SelectionView, type SelectionViewProps } from './SelectionView'

const pressed = jest.fn()
const setBuilding = (building: boolean) => runInAction(() => void Object.assign(core.sports.buildABet, { building }))

beforeAll(async () => {
  // Missing in jsdom.
  globalThis.structuredClone ??= (value) => JSON.parse(JSON.stringify(value))
  await startCore()
  core.config.priceFormat = 'MONEYLINE'
  jest.spyOn(selectionController, 'pressPrice').mockImplementation(pressed)
})

beforeEach(() => pressed.mockClear())

function offer(price = 2_000_000, more: object = {}) {
  const event = liveEvent({ markets: [market('SOCCER:FT:AHCP', ['AH'], { line: -3.5, ...more })] })
  const selection = event.markets[0]!.selections[0]!
  selection.name = 'Lions'
  act(() => selection.takePrice(price))
  return { event, selection }
}

const draw = (props: SelectionViewProps) => render(<SelectionView {...props} />)
const button = () => screen.queryByRole('button')

test.each([
  ['v2', { version: 'v2', isVertical: true }, '-3.5+100'],
  ['v2 without its line', { version: 'v2' }, '+100'],
  ['v3', { version: 'v3', isVertical: true }, '-3.5+100'],
  ['v4', { version: 'v4' }, 'H +100'],
  ['outright', { version: 'outright', showName: true }, 'Lions +100'],
  ['the event page', { showName: true }, 'Lions -3.5+100'],
  ['any other version', { version: 'v9' }, '+100'],
])("the button's text for %s", (_, props, text) => {
  draw({ selectionId: offer().selection.id, ...props })
  expect(button()?.textContent).toBe(text)
  expect(button()?.getAttribute('aria-label')).toMatch(/^Lions -3\.5 /)
  // The name ends with what the button shows.
  expect(button()?.getAttribute('aria-label')?.replaceAll(' ', '').endsWith(text.replaceAll(' ', ''))).toBe(true)
})

test('a price move, a selection and a suspension show at once', () => {
  const { selection } = offer()
  draw({ selectionId: selection.id, version: 'v2' })
  act(() => selection.takePrice(2_500_000))
  expect(button()?.textContent).toBe('+150')
  fireEvent.click(button()!)
  expect(pressed.mock.calls).toEqual([[selection]])
  act(() => void (selection.selected = true))
  expect(button()?.getAttribute('aria-pressed')).toBe('true')
  act(() => selection.takePrice(-2_500_000))
  expect(button()?.getAttribute('aria-disabled')).toBe('true')
})

test('on a hidden page a price is not drawn again until the page is shown', () => {
  const { selection } = offer()
  const onPage = (isShown: boolean) => (
    <PageContext value={isShown}>
      <SelectionView selectionId={selection.id} version="v2" />
    </PageContext>
  )
  const { rerender } = render(onPage(true))
  rerender(onPage(false))
  act(() => selection.takePrice(2_500_000))
  expect(button()?.textContent).toBe('+100')
  rerender(onPage(true))
  expect(button()?.textContent).toBe('+150')
})

test('a press on a suspended price does nothing, nor does it open the event behind it', () => {
  const open = jest.fn()
  const { selection } = offer(-2_000_000)
  render(
    <Pressable onPress={open}>
      <SelectionView selectionId={selection.id} version="v2" />
    </Pressable>,
  )
  fireEvent.click(screen.getByRole('button', { name: /Lions/ }))
  act(() => selection.takePrice(2_000_000))
  fireEvent.click(screen.getByRole('button', { name: /Lions/ }))
  expect(open).not.toHaveBeenCalled()
  expect(pressed).toHaveBeenCalledTimes(1)
})

test('a slot without a price stays empty until there is one', () => {
  const [eventId, id] = [nextId(), nextId()]
  draw({ selectionId: id, version: 'v2' })
  expect(button()).toBeNull()
  const late = { ...market('SOCCER:FT:ML', []), selections: [{ id, name: 'Bears', type: 'B', price: 1_500_000 }] }
  act(() => void takeEvent({ id: eventId, markets: [late] }, 'snapshot'))
  expect(button()?.textContent).toBe('-200')
  act(() => core.sports.nodeCache.getSelection(id)?.withdraw())
  expect(button()).toBeNull()
})

test('while building a same-game parlay, the event page says what a press does', () => {
  const { selection } = offer()
  const { rerender } = draw({ selectionId: selection.id })
  act(() => setBuilding(true))
  expect(button()?.textContent).toBe('ADD')
  act(() => void (selection.selected = true))
  expect(button()?.textContent).toBe('REMOVE')
  rerender(<SelectionView selectionId={selection.id} playerProps />)
  expect(button()?.textContent).toBe('RMV')
  rerender(<SelectionView selectionId={selection.id} version="v2" />)
  expect(button()?.textContent).toBe('+100')
  act(() => setBuilding(false))
})

test('a hidden selection renders nothing', () => {
  const { container } = draw({ selectionId: offer().selection.id, isDisplayed: false })
  expect(container.innerHTML).toBe('')
})
