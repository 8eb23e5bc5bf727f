import { fireEvent, render, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { useState } from 'react'
import { Text } from 'react-native'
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
  expect(screen.getAllByRole('button').map((button) => button.textContent)).toEqual(['-110'])
  await userEvent.tab()
  expect(document.activeElement?.textContent).toBe('-110')
  await userEvent.click(screen.getByText('-110'))
  await userEvent.click(screen.getByText('Gulls'))
  expect(pressed).toEqual(['price', 'row'])
})

test('a double press on something that closes never reaches what appears in its place', () => {
  const place = jest.fn()
  function Slip() {
    const [isOpen, setIsOpen] = useState(false)
    return isOpen ? <Touchable key="place" onPress={place} /> : <Touchable key="open" onPress={() => setIsOpen(true)} />
  }
  render(<Slip />)
  const press = (clientX: number) => fireEvent.click(screen.getByRole('button'), { clientX, clientY: 700 })
  press(190)
  press(200)
  expect(place).not.toHaveBeenCalled()
  // At another position it is a separate press.
  press(300)
  expect(place).toHaveBeenCalledTimes(1)
})
