import { act, render, screen } from '@testing-library/react'
import { appStatusStore } from '@/base/appStatusStore'
import { appStore } from '@/base/appStore'
import { connectivityStore } from '@/base/connectivityStore'
import { AppEntry } from './AppEntry'

jest.mock('./AppRoot', () => ({ AppRoot: () => 'the booted app' }))

test('maintenance takes precedence, then the app, else the loading screen', async () => {
  connectivityStore.report('wifi')
  render(<AppEntry />)
  expect(screen.getByLabelText('Loading')).toBeTruthy()

  await act(async () => appStore.completeBoot())
  expect(await screen.findByText('the booted app')).toBeTruthy()

  act(() => appStatusStore.setMaintenanceMode(true))
  expect(screen.getByText('Velmora is currently undergoing maintenance!')).toBeTruthy()

  act(() => appStatusStore.setMaintenanceMode(false))
  expect(await screen.findByText('the booted app')).toBeTruthy()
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
