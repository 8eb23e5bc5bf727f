import { act, render, screen } from '@testing-library/react'
import { appStatusStore } from '@/base/appStatusStore'
import { appStore } from '@/base/appStore'
import { connectivityStore } from '@/base/connectivityStore'
import { AppEntry } from './AppEntry'

jest.mock('./AppRoot', () => ({ AppRoot: () => 'the booted app' }))

test('maintenance takes precedence, then the app, else the loading screen with its status', async () => {
  connectivityStore.report('wifi')
  render(<AppEntry />)
  expect(screen.getByLabelText('Loading')).toBeTruthy()

  await act(async () => appStore.completeBoot())
  expect(await screen.findByText('the booted app')).toBeTruthy()

  act(() => connectivityStore.report('none'))
  expect(screen.queryByText('the booted app')).toBeNull()
  expect(screen.getByText('You are not connected to the internet.')).toBeTruthy()

  act(() => appStatusStore.setMaintenanceMode(true))
  expect(screen.getByText('Velmora is currently undergoing maintenance!')).toBeTruthy()

  act(() => connectivityStore.report('wifi'))
  act(() => appStatusStore.setMaintenanceMode(false))
  expect(await screen.findByText('the booted app')).toBeTruthy()
})
