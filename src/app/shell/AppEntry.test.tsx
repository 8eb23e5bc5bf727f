/*
 * Renders the root content against the real status, boot and connectivity stores, with the app
 * itself and the server's answers replaced. The first test completes the boot, and the two after
 * it rely on that: they expect the booted app at once, so the order of the tests matters.
 */
import { act, render, screen, waitFor } from '@testing-library/react'
import { appStatusStore } from '@/base/appStatusStore'
import { appStore } from '@/base/appStore'
import { connectivityStore } from '@/base/connectivityStore'
import { AppEntry } from './AppEntry'

jest.mock('./AppRoot', () => ({ AppRoot: () => 'the booted app' }))
/**
 * The factory below reads this object at each request, so a test can change the server's answer
 * midway. Jest lets a hoisted mock factory refer to outside variables whose names begin with
 * "mock".
 */
const mockServer = { status: 200 }
jest.mock('@/core/transport', () => ({
  send: async () => {
    if (mockServer.status !== 200) throw Object.assign(new Error('No answer'), { httpStatus: mockServer.status })
  },
}))

const maintenance = () => screen.queryByText('Velmora is currently undergoing maintenance!')

test('the loading screen, or the maintenance page, until the app has started', async () => {
  // Without a connection the loading screen would show the offline notice instead of its loading
  // indicator.
  connectivityStore.report('wifi')
  render(<AppEntry />)
  expect(screen.getByLabelText('Loading')).toBeTruthy()
  await act(async () => appStatusStore.setMaintenanceMode(true))
  await waitFor(() => expect(maintenance()).toBeTruthy())
  act(() => appStatusStore.setMaintenanceMode(false))
  await act(async () => appStore.completeBoot())
  expect(await screen.findByText('the booted app')).toBeTruthy()
})

test('maintenance covers the app once a second probe confirms it, and leaves it mounted', async () => {
  jest.useFakeTimers()
  render(<AppEntry />)
  const app = screen.getByText('the booted app')
  // Sets the status first, then runs one probe with it and waits until its effects are rendered.
  const answer = (status: number) => {
    mockServer.status = status
    return act(appStatusStore.isSiteInMaintenanceMode)
  }
  // A single 503 is not enough. The follow-up probe, which falls within the 3100 ms, gets a 200,
  // so no maintenance page appears.
  await answer(503)
  mockServer.status = 200
  await act(() => jest.advanceTimersByTimeAsync(3100))
  expect([appStatusStore.isInMaintenanceMode, maintenance()]).toEqual([false, null])

  // This time the status stays 503, so the second probe confirms the outage.
  await answer(503)
  await act(() => jest.advanceTimersByTimeAsync(3100))
  expect(maintenance()).toBeTruthy()
  await answer(200)
  await act(() => jest.advanceTimersByTimeAsync(1000))
  expect([maintenance(), screen.getByText('the booted app')]).toEqual([null, app])
  jest.useRealTimers()
})

test('a lost connection covers the app after three seconds, and leaves it mounted', () => {
  jest.useFakeTimers()
  render(<AppEntry />)
  const app = screen.getByText('the booted app')
  const notice = () => screen.queryByText('You are not connected to the internet.')
  const lose = (time: number) => {
    act(() => connectivityStore.report('none'))
    act(() => jest.advanceTimersByTime(time))
  }
  // 2900 ms offline is still under the three seconds, so no notice shows; after reconnecting, a
  // loss of 3100 ms is long enough.
  lose(2900)
  expect(notice()).toBeNull()
  act(() => connectivityStore.report('wifi'))
  lose(3100)
  expect(notice()).toBeTruthy()
  act(() => connectivityStore.report('wifi'))
  act(() => jest.advanceTimersByTime(1000))
  expect([notice(), screen.getByText('the booted app')]).toEqual([null, app])
  jest.useRealTimers()
})
