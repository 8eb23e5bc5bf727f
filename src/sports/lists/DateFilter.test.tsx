import { act, fireEvent, render, screen } from '@testing-library/react'
import { runInAction } from 'mobx'
import { core } from '@/core'
import { DateFilter } from './DateFilter'

const pass = (time: Date) =>
  act(() => {
    jest.setSystemTime(time)
    runInAction(() => (core.ticker._elapsedTime += 1))
  })
const days = () => screen.getAllByRole('button').map((button) => button.textContent)
const pressed = () => screen.queryAllByRole('button', { pressed: true }).length

test('at midnight the days move on, and a chosen day that is over ends its filter', () => {
  jest.useFakeTimers({ now: new Date(2026, 11, 30, 23, 59) })
  const setDate = jest.fn()
  render(<DateFilter setDate={setDate} />)
  fireEvent.click(screen.getByText('12/31'))
  expect(setDate).toHaveBeenLastCalledWith(new Date(2026, 11, 31))

  pass(new Date(2026, 11, 31, 0, 0, 1))
  expect([days()[0], pressed(), setDate.mock.calls.length]).toEqual([expect.stringContaining('12/31'), 1, 1])
  pass(new Date(2027, 0, 1, 0, 0, 1))
  expect([days()[0], pressed()]).toEqual([expect.stringContaining('01/01'), 0])
  expect(setDate).toHaveBeenLastCalledWith(undefined)
  jest.useRealTimers()
})
