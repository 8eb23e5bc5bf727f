/*
 * Checks how `Touchable` behaves on the web: what keyboards and screen readers can reach, how
 * often a press counts, and when a link is left to the browser. Most tests render it with a
 * recording handler, act as a mouse or keyboard user, and compare the recorded calls. Several
 * count calls exactly, because one key or click could reach a handler by two ways.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { useState } from 'react'
import { Text, View } from 'react-native'
import { clickAt } from '@/test/clickAt'
import { Touchable } from './Touchable'

test('the area between controls takes presses, but is hidden from keyboards and screen readers', async () => {
  const pressed: string[] = []
  render(
    <Touchable accessible={false} onPress={() => pressed.push('row')}>
      <Text>Gulls</Text>
      <Touchable onPress={() => pressed.push('price')}>
        <Text>-110</Text>
      </Touchable>
    </Touchable>,
  )
  // The outer area takes presses but must not appear as a button, nor stop the Tab key.
  expect(screen.getAllByRole('button').map((button) => button.textContent)).toEqual(['-110'])
  await userEvent.tab()
  expect(document.activeElement?.textContent).toBe('-110')
  await userEvent.click(screen.getByText('-110'))
  await userEvent.click(screen.getByText('Gulls'))
  // One entry for each click: a press on the price must not also reach the row around it.
  expect(pressed).toEqual(['price', 'row'])
})

test('a double press on something that closes never reaches what appears in its place', () => {
  const place = jest.fn()
  function Slip() {
    const [isOpen, setIsOpen] = useState(false)
    // The different keys make React mount a new `Touchable`, so the second press meets a component
    // that knows nothing of the first.
    return isOpen ? <Touchable key="place" onPress={place} /> : <Touchable key="open" onPress={() => setIsOpen(true)} />
  }
  render(<Slip />)
  const start = Date.now()
  // Looks the button up anew each time, so the press lands on whatever is there by then.
  const press = (x: number, after: number) => clickAt(screen.getByRole('button'), x, start + after)
  press(190, 0)
  // A slow phone is busy for two seconds with the first press.
  const clock = jest.spyOn(Date, 'now').mockReturnValue(start + 2_000)
  // Only 10 from the first press and 150 ms after it by the click's own time, though the clock has
  // moved on by 2000 ms. The click's time has to count.
  press(200, 150)
  clock.mockRestore()
  expect(place).not.toHaveBeenCalled()
  // At another position it is a separate press.
  press(300, 300)
  expect(place).toHaveBeenCalledTimes(1)
})

test.each(['button', 'tab', 'radio', 'checkbox', 'switch', 'menuitem', 'link'] as const)(
  'Enter presses a %s once',
  async (role) => {
    const press = jest.fn()
    render(<Touchable accessibilityRole={role} onPress={press} />)
    await userEvent.tab()
    // The browser itself clicks some elements on Enter and others need a key handler; a role that
    // got both would count two.
    await userEvent.keyboard('{Enter}')
    expect(press).toHaveBeenCalledTimes(1)
  },
)

test('a link has the address of what it opens, and leaves Ctrl-click to the browser; a script is no address', async () => {
  const press = jest.fn()
  const links = ['/sports/soccer', 'https://example.com/a', 'javascript:alert(1)']
  render(links.map((to) => <Touchable key={to} accessibilityRole="link" to={to} onPress={press} />))
  const shown = screen.getAllByRole('link')
  // A path within the app becomes a hash address and a web address stays as it is. The script gets
  // no `href`, but is still shown as a link.
  expect(shown.map((link) => link.getAttribute('href'))).toEqual(['#/sports/soccer', 'https://example.com/a', null])
  const click = (init?: MouseEventInit) => fireEvent.click(shown[0]!, { bubbles: true, cancelable: true, ...init })
  // False when the default action was prevented.
  expect([click(), click({ ctrlKey: true })]).toEqual([false, true])
  // The plain click calls the handler and the one with Ctrl doesn't.
  expect(press).toHaveBeenCalledTimes(1)
})

test('a button with an address answers both of its keys', async () => {
  const press = jest.fn()
  render(<Touchable to="/sports/soccer/1" onPress={press} />)
  await userEvent.tab()
  await userEvent.keyboard('{Enter}')
  // A native link answers only Enter, so Space needs handling of its own.
  await userEvent.keyboard(' ')
  expect(press).toHaveBeenCalledTimes(2)
})

test.each([
  ['radiogroup', ['30 days']],
  // Such as a list that closes with the choice.
  ['group', []],
] as const)('in a %s the arrows move the focus and choose %j', async (role, chosenByArrow) => {
  const chosen: string[] = []
  render(
    <View role={role}>
      {['7 days', '30 days'].map((period) => (
        <Touchable key={period} accessibilityRole="radio" onPress={() => chosen.push(period)}>
          <Text>{period}</Text>
        </Touchable>
      ))}
    </View>,
  )
  // Focus enters at "7 days", so one arrow down leads to "30 days".
  await userEvent.tab()
  await userEvent.keyboard('{ArrowDown}')
  expect([document.activeElement?.textContent, chosen]).toEqual(['30 days', chosenByArrow])
  await userEvent.keyboard(' ')
  // Space chooses in both groups: the radio group has then recorded "30 days" twice, the plain
  // group once.
  expect(chosen).toEqual([...chosenByArrow, '30 days'])
})
