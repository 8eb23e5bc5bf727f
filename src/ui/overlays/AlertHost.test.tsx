import { act, render, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { clickAt } from '@/test/clickAt'
import { AlertHost } from './AlertHost'
import { alertQueue } from './alertQueue'
import { showAlert } from './showAlert'

const show = (...alert: Parameters<typeof showAlert>) => act(() => showAlert(...alert))
const alerts = () => screen.queryAllByRole('alertdialog').map((dialog) => dialog.getAttribute('aria-label'))

test('alerts show one at a time, and a handler may show the next', async () => {
  const user = userEvent.setup()
  render(<AlertHost />)
  const answers: string[] = []
  show('First', 'Sure?', [
    { text: 'No', onPress: () => answers.push('no') },
    { text: 'Yes', onPress: () => showAlert('Third', '', [{ text: 'Done' }]) },
  ])
  show('Second', 'A notice without buttons')
  expect(alerts()).toEqual(['First. Sure?'])

  await user.click(screen.getByRole('button', { name: 'Yes' }))
  expect(alerts()).toEqual(['Second. A notice without buttons'])
  await user.click(screen.getByRole('button', { name: 'OK' }))
  await user.click(screen.getByRole('button', { name: 'Done' }))
  expect(alerts()).toEqual([])
  expect(answers).toEqual([])
})

test('only a cancelable alert closes without an answer', async () => {
  const user = userEvent.setup()
  render(<AlertHost />)
  show('Location', 'Needed to bet.', [{ text: 'Allow' }])
  expect(document.activeElement).toBe(screen.getByRole('button', { name: 'Allow' }))
  await user.keyboard('{Escape}')
  expect(alerts()).toHaveLength(1)
  await user.keyboard('{Enter}')
  expect(alerts()).toEqual([])

  show('News', 'Nothing urgent.', [{ text: 'Read' }], true)
  await user.keyboard('{Escape}')
  expect(alerts()).toEqual([])
})

test('an alert that follows a press on another shows only when a double press is over, and takes the next press', () => {
  jest.useFakeTimers()
  render(<AlertHost />)
  const press = () => clickAt(screen.getByRole('button', { name: 'OK' }), 190)
  show('Saved', 'Your details')
  show('Deposit', 'It has arrived')
  press()
  act(() => jest.advanceTimersByTime(499))
  expect(alerts()).toEqual([])
  act(() => jest.advanceTimersByTime(1))
  press()
  expect(alertQueue.current).toBeUndefined()
  jest.useRealTimers()
})
