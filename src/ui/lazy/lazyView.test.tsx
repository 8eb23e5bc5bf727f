import { act, render, screen } from '@testing-library/react'
import { lazyView } from './lazyView'

/** A view whose code loads on the n-th attempt. */
const comesAt = (n: number) => {
  let tries = 0
  return async () => {
    tries += 1
    if (tries < n) throw new Error('no network')
    return () => 'the view'
  }
}

beforeEach(() => {
  jest.useFakeTimers()
  jest.spyOn(console, 'warn').mockImplementation(() => {})
})
afterEach(() => jest.useRealTimers())

test('a view whose code fails to load says so and retries by itself', async () => {
  const View = lazyView(comesAt(2), { loading: 'waiting' })
  render(<View />)
  expect(screen.getByText('waiting')).toBeTruthy()
  await act(() => jest.advanceTimersByTimeAsync(0))
  expect(screen.getByText('This part could not be loaded')).toBeTruthy()
  await act(() => jest.advanceTimersByTimeAsync(3000))
  expect(screen.getByText('the view')).toBeTruthy()
})

test('an unmounted view is not requested until it renders again', async () => {
  const load = jest.fn(comesAt(2))
  const View = lazyView(load)
  const { unmount } = render(<View />)
  await act(() => jest.advanceTimersByTimeAsync(0))
  unmount()
  await jest.advanceTimersByTimeAsync(60_000)
  expect(load).toHaveBeenCalledTimes(1)
  render(<View />)
  await act(() => jest.advanceTimersByTimeAsync(0))
  expect(screen.getByText('the view')).toBeTruthy()
})
