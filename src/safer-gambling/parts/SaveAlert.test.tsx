import { act, fireEvent, render, screen } from '@testing-library/react'
import { runInAction } from 'mobx'
import { selfLimitsStore, type SaveOutcome } from '@/safer-gambling/selfLimitsStore'
import { SaveAlert } from './SaveAlert'

test('a success goes by itself, any other outcome stays until it is pressed', () => {
  jest.useFakeTimers()
  render(<SaveAlert />)
  const isLeft = (kind: SaveOutcome['kind']) => {
    act(() => runInAction(() => void (selfLimitsStore.outcome = { kind, text: kind })))
    act(() => jest.advanceTimersByTime(60_000))
    return Boolean(screen.queryByText(kind))
  }
  expect([isLeft('saved'), isLeft('unconfirmed'), isLeft('failed')]).toEqual([false, true, true])
  fireEvent.click(screen.getByText('failed'))
  expect(screen.queryByText('failed')).toBeNull()
})

test('an outcome is not told again by the page that opens next', () => {
  const { unmount } = render(<SaveAlert />)
  act(() => runInAction(() => void (selfLimitsStore.outcome = { kind: 'saved', text: 'Changes Saved' })))
  screen.getByText('Changes Saved')
  unmount()
  render(<SaveAlert />)
  expect(screen.queryByText('Changes Saved')).toBeNull()
})
