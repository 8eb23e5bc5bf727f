/*
 * Checks how often a failing boot step is repeated. It uses the real `BootSequence` with a single
 * step that rejects, so calls to the mock count the attempts.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { bootSequence } from '@/app/boot/boot'
import { connectivityStore } from '@/base/connectivityStore'
import { LoadingContent } from './LoadingScreen'

const mockLoadSettings = jest.fn().mockRejectedValue(new Error('HTTP 502'))
jest.mock('@/app/boot/boot', () => {
  const { BootSequence } = jest.requireActual('@/app/boot/BootSequence')
  return { bootSequence: new BootSequence([[{ name: 'settings', run: () => mockLoadSettings() }]]) }
})
// The server itself answers.
jest.mock('@/core/transport', () => ({ send: () => new Promise((resolve) => setTimeout(resolve, 10)) }))
jest.mock('@/platform/devWarn')

test('a start that one failing service holds up asks for it a few times a minute, and at each press', async () => {
  jest.useFakeTimers()
  connectivityStore.report('wifi')
  render(<LoadingContent />)
  // Simulates one minute. The run is not awaited, as its step keeps failing.
  await act(() => {
    void bootSequence.run()
    return jest.advanceTimersByTimeAsync(60_000)
  })
  const requests = mockLoadSettings.mock.calls.length
  // Five to eight attempts pass.
  expect(requests).toBeGreaterThan(4)
  expect(requests).toBeLessThan(9)
  // No time is advanced here, so the one extra request comes from the press and not from the
  // automatic retry.
  await act(async () => void fireEvent.click(screen.getByText('Try again')))
  expect(mockLoadSettings).toHaveBeenCalledTimes(requests + 1)
})
