import { act, render, screen } from '@testing-library/react'
import { eventWith } from '@/sports/event/test/eventWith'
import { liveEvent } from '@/sports/test/liveEvent'
import { installTexts } from '@/test/installTexts'
import { OutrightMarkets } from './OutrightScreen'

beforeAll(installTexts)
beforeEach(() => jest.useFakeTimers())
afterEach(() => jest.useRealTimers())

const none = 'There are no markets available at this time'
const failed = 'This part could not be loaded'
const texts = () => [none, failed].filter((text) => screen.queryByText(text))

test('an outright has no markets only once the stream has said so, and the wait for it ends', () => {
  const { rerender } = render(<OutrightMarkets outright={liveEvent({ outright: true })} />)
  expect(texts()).toEqual([])
  act(() => void jest.advanceTimersByTime(2_000))
  expect(texts()).toEqual([failed])
  rerender(<OutrightMarkets outright={eventWith([], { outright: true, marketGroups: [] })} />)
  expect(texts()).toEqual([none])
})
