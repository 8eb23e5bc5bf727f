/*
 * Tests the boundary with a child that throws until a flag is cleared: once inside the app, where
 * the button tries again, and once at the root, where it restarts.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { restart } from '@/platform/restart'
import { ErrorBoundary } from './ErrorBoundary'

jest.mock('@/platform/restart')
jest.mock('@/platform/devWarn')

let isBroken = true
function Fragile() {
  if (isBroken) throw new Error('balance.toFixed is not a function')
  return 'content'
}

beforeEach(() => {
  isBroken = true
  // React logs errors that a boundary catches, which would fill the test output.
  jest.spyOn(console, 'error').mockImplementation()
})

test('a view that throws is replaced by a message without details, and can be tried again', () => {
  render(
    <ErrorBoundary>
      <Fragile />
    </ErrorBoundary>,
  )
  expect(screen.getByRole('alert').textContent).toBe('Something went wrongTry again')
  // Must come before the press, since trying again renders the child at once and it would throw
  // again.
  isBroken = false
  fireEvent.click(screen.getByRole('button', { name: 'Try again' }))
  screen.getByText('content')
})

test('at the root the button restarts the app', () => {
  render(
    <ErrorBoundary isRoot>
      <Fragile />
    </ErrorBoundary>,
  )
  fireEvent.click(screen.getByRole('button', { name: 'Restart the app' }))
  expect(restart).toHaveBeenCalledTimes(1)
})
