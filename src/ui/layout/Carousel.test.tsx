import { act, render } from '@testing-library/react'
import type { ScrollViewProps } from 'react-native'
import { AccessibilityInfo, Text } from 'react-native'
import { PageContext } from '@/ui/binding/PageContext'
import { Carousel } from './Carousel'

// Only phones report drags, so the test sends their events itself.
let mockStrip: ScrollViewProps
const mockScrollTo = jest.fn()
jest.mock('./Strip', () => ({
  Strip({ ref, ...props }: ScrollViewProps & { ref: { current: unknown } }) {
    ref.current = { scrollTo: mockScrollTo }
    mockStrip = props
    return null
  },
}))

const pageWidth = 300
const at = (position: number) => ({ nativeEvent: { contentOffset: { x: position * pageWidth } } }) as never
const wait = (time: number) => act(() => jest.advanceTimersByTimeAsync(time))

test('a carousel on a hidden page does not turn', async () => {
  jest.useFakeTimers()
  jest.spyOn(AccessibilityInfo, 'isReduceMotionEnabled').mockResolvedValue(false)
  const onPage = (isShown: boolean) => (
    <PageContext value={isShown}>
      <Carousel autoplay autoplayInterval={1000} pageWidth={pageWidth}>
        <Text>a</Text>
        <Text>b</Text>
      </Carousel>
    </PageContext>
  )
  const { rerender } = render(onPage(true))
  await wait(100)
  const turns = async () => {
    mockScrollTo.mockClear()
    await wait(2000)
    return mockScrollTo.mock.calls.length
  }
  expect(await turns()).toBe(2)
  rerender(onPage(false))
  expect(await turns()).toBe(0)
  rerender(onPage(true))
  expect(await turns()).toBe(2)
})

test.each([
  ['back from the first page', 0, 3],
  ['on from the last page', 4, 1],
])('dragged %s, it keeps still under the finger and then jumps from the copy to the page', async (_, copy, page) => {
  jest.useFakeTimers()
  render(
    <Carousel autoplay autoplayInterval={1000} infinite pageWidth={pageWidth}>
      <Text>a</Text>
      <Text>b</Text>
      <Text>c</Text>
    </Carousel>,
  )
  await wait(100)
  mockScrollTo.mockClear()

  mockStrip.onTouchStart?.(at(1))
  mockStrip.onTouchCancel?.(at(1))
  mockStrip.onScrollBeginDrag?.(at(1))
  mockStrip.onScroll?.(at(copy))
  await wait(2000)
  expect(mockScrollTo).not.toHaveBeenCalled()

  mockStrip.onScrollEndDrag?.(at(copy))
  await wait(200)
  expect(mockScrollTo.mock.calls).toEqual([[{ x: page * pageWidth, animated: false }]])
})
