/*
 * Checks that a change of account disarms the delayed actions still pending.
 */
import { sessionState } from './sessionState'

test('a delayed action never reaches the next customer', () => {
  jest.useFakeTimers()
  const ran: string[] = []
  sessionState.set({ accountId: 'first' })
  sessionState.after(500, () => ran.push('in time'))
  sessionState.after(501, () => ran.push('too late'))
  jest.advanceTimersByTime(500)
  // The new id raises `epoch`, so the action due at 501 finds its mark outdated.
  sessionState.set({ accountId: 'second' })
  jest.advanceTimersByTime(500)
  expect(ran).toEqual(['in time'])
})
