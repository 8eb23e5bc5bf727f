import { act, fireEvent, render, screen } from '@testing-library/react'
import { appStatusStore } from '@/base/appStatusStore'
import { Resource } from '@/base/Resource'
import { sessionState } from '@/base/sessionState'
import { LoadState } from './LoadState'

jest.mock('@/platform/devWarn')
const mockServer = { status: 200 }
jest.mock('@/core/transport', () => ({
  send: async () => {
    if (mockServer.status !== 200) throw Object.assign(new Error('No answer'), { httpStatus: mockServer.status })
  },
}))

function show() {
  const fetch = jest.fn<Promise<string[]>, []>()
  const names = new Resource(fetch)
  const { container } = render(
    <LoadState of={names} loading="skeleton" empty="nobody" errorTitle="No names">
      {(value) => value.join()}
    </LoadState>,
  )
  return { fetch, names, text: () => container.textContent }
}

const retry = () => act(async () => void fireEvent.click(screen.getByText('Try again')))

test('loading, error with retry, empty, content, and content that could not be refreshed', async () => {
  const { fetch, names, text } = show()
  expect(text()).toBe('skeleton')

  fetch.mockRejectedValueOnce(new Error('no answer'))
  await act(names.load)
  expect(text()).toContain('No names')

  fetch.mockResolvedValueOnce([])
  await retry()
  expect(text()).toBe('nobody')

  fetch.mockResolvedValueOnce(['Ann']).mockRejectedValueOnce(new Error('no answer'))
  await act(names.load)
  await act(names.load)
  expect(text()).toMatch(/^Ann.*Try again$/)
})

test('a screen that stays open across a login loads again for the new customer', async () => {
  const { fetch, names, text } = show()
  fetch.mockResolvedValueOnce(['Ann']).mockResolvedValueOnce(['Bob'])
  await act(names.load)
  await act(async () => sessionState.set({ accountId: 'bob' }))
  expect(text()).toBe('Bob')
})

test('after a server error the next probe that succeeds loads again, once', async () => {
  const { fetch, names, text } = show()
  const probe = async (status: number) => {
    mockServer.status = status
    await act(appStatusStore.isSiteInMaintenanceMode)
  }
  fetch.mockRejectedValue(new Error('502'))
  await act(names.load)
  await probe(502)
  expect(fetch).toHaveBeenCalledTimes(1)
  await probe(200)
  expect(fetch).toHaveBeenCalledTimes(2)
  fetch.mockResolvedValue(['Ann'])
  await probe(200)
  await probe(200)
  expect([fetch.mock.calls.length, text()]).toEqual([3, 'Ann'])
})
