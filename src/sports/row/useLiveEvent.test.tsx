import { act, render } from '@testing-library/react'
import { core, type EventNode } from '@/core'
import { startCore } from '@/core/test/fakeBackend'
import { liveEvent } from '@/sports/test/liveEvent'
import { PageContext } from '@/ui/binding/PageContext'
import { useLiveEvent } from './useLiveEvent'

let asked: string[] | undefined
jest.spyOn(core.subscriptions.events, 'replace').mockImplementation((ids) => (asked = [...ids]))

function Row({ event }: { event: EventNode }) {
  useLiveEvent(event)
  return null
}

/** The events subscribed once the debounce has passed. */
async function live(): Promise<string[] | undefined> {
  asked = undefined
  await act(() => jest.advanceTimersByTimeAsync(300))
  return asked
}

test('events are live while their rows are near the viewport, and rows scrolled past quickly subscribe to nothing', async () => {
  globalThis.structuredClone ??= (value) => JSON.parse(JSON.stringify(value))
  await startCore()
  const [first, second, third] = [liveEvent(), liveEvent(), liveEvent()]
  const page = (isOnScreen: boolean, ...events: EventNode[]) => (
    <PageContext value={isOnScreen}>
      {events.map((event, place) => (
        <Row key={place} event={event} />
      ))}
    </PageContext>
  )
  const list = render(page(true, first, second))
  expect(await live()).toEqual([first.id, second.id])
  expect(await live()).toBeUndefined()

  list.rerender(page(true, second, third))
  list.rerender(page(true, second, first))
  expect(new Set(await live())).toEqual(new Set([first.id, second.id]))

  list.rerender(page(false, first, second))
  expect(await live()).toEqual([])
  list.rerender(page(true, first, second))
  expect(await live()).toEqual([first.id, second.id])
})
