/*
 * Drives `LoadState` with a real `Resource` whose fetch is a jest mock: the answers and errors
 * that a test queues decide what is rendered, and the container's text is what it checks. Loads
 * and clicks run inside an async `act`, so their state changes are rendered before the next
 * expectation. The current customer and the stream's socket are shared by all the tests.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { runInAction } from 'mobx'
import { Resource } from '@/base/Resource'
import { sportWS } from '@/core/stream/sportWS'
import { setCustomer } from '@/core/test/setCustomer'
import { presenter } from '@/ui/binding/presenter'
import { LoadState } from './LoadState'

jest.mock('@/platform/devWarn')

function show() {
  const fetch = jest.fn<Promise<string[]>, []>()
  const names = new Resource(fetch)
  const { container, unmount } = render(
    <LoadState of={names} loading="skeleton" empty="nobody" errorTitle="No names">
      {(value) => value.join()}
    </LoadState>,
  )
  return { fetch, names, text: () => container.textContent, unmount }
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

  // The value survives the failed second load, so the notice and its button come after "Ann"
  // instead of replacing it.
  fetch.mockResolvedValueOnce(['Ann']).mockRejectedValueOnce(new Error('no answer'))
  await act(names.load)
  await act(names.load)
  expect(text()).toMatch(/^Ann.*Try again$/)
})

test('a screen that stays open across a login loads again for the new customer', async () => {
  const { fetch, names, text } = show()
  fetch.mockResolvedValueOnce(['Ann']).mockResolvedValueOnce(['Bob'])
  await act(names.load)
  // The login expires the loaded names, and the mounted `LoadState` fetches the second queued
  // answer by itself.
  await act(async () => setCustomer({ accountId: 'bob' }))
  expect(text()).toBe('Bob')
})

test('a screen that opens after a login asks the server once', async () => {
  const fetch = jest.fn(async () => ['Ann'])
  const names = new Resource(fetch)
  class Model {
    fetch() {
      void names.load()
    }
  }
  const Screen = presenter(Model, () => <LoadState of={names}>{(value) => value.join()}</LoadState>)
  const { unmount } = await act(async () => render(<Screen />))
  unmount()
  // No screen is mounted here, so the expired names wait for the next one. There both the model
  // and `useReloadAfterLogin` want to load, but the hook's microtask looks again after the model
  // has begun. Hence 2 calls: one for each opening.
  setCustomer({ accountId: 'carl' })
  const { container } = await act(async () => render(<Screen />))
  expect([container.textContent, fetch.mock.calls.length]).toEqual(['Ann', 2])
})

test('a failure on screen is repeated by itself, after growing pauses and when the stream opens', async () => {
  jest.useFakeTimers()
  const { fetch, names, text, unmount } = show()
  fetch.mockRejectedValue(new Error('502'))
  await act(names.load)
  const wait = (time: number) => act(() => jest.advanceTimersByTimeAsync(time))
  await wait(60_000)
  const requests = fetch.mock.calls.length
  // Between 5 and 8 calls, the first load included: evenly short pauses would give more.
  expect(requests).toBeGreaterThan(4)
  expect(requests).toBeLessThan(9)

  // While an attempt gets no answer, the message stays, and its button can be pressed.
  fetch.mockReturnValue(new Promise(() => {}))
  await act(async () => runInAction(() => (sportWS.socket.isOpen = true)))
  expect([fetch.mock.calls.length, text()]).toEqual([requests + 1, expect.stringContaining('No names')])
  fetch.mockResolvedValue(['Ann'])
  // The attempt before this one never settles, so the button has to start a new request rather
  // than wait for that one.
  await retry()
  expect(text()).toBe('Ann')

  fetch.mockRejectedValue(new Error('502'))
  await act(names.load)
  const last = fetch.mock.calls.length
  // Unmounting ends the repeats: another minute adds no call.
  unmount()
  await wait(60_000)
  expect(fetch).toHaveBeenCalledTimes(last)
  jest.useRealTimers()
})
