/*
 * Checks the strip's model without rendering: the limits at which its edges are shaded, and when
 * and how far it scrolls to an entry.
 */
import { SportMenuScrollPM } from './SportMenuScrollPM'

const scrolled = (contentWidth: number, x: number) => ({
  nativeEvent: {
    contentOffset: { x, y: 0 },
    contentSize: { width: contentWidth, height: 60 },
    layoutMeasurement: { width: 390, height: 60 },
  },
})

// The view is 390 wide, so the right shadow of an 800 strip ends at 800 - (390 + 20) = 390. For
// 300 that limit is negative, hence no shadow.
test.each([
  [800, 0, false, true],
  [800, 20, false, true],
  [800, 21, true, true],
  [800, 389, true, true],
  [800, 390, true, false],
  [300, 0, false, false],
])('a strip of %d scrolled by %d is shaded on the left: %s, on the right: %s', (width, x, left, right) => {
  const strip = new SportMenuScrollPM({ scrollToNumber: -1, elementsLength: 12 })
  strip.updateScrollValues(scrolled(width, x) as Parameters<typeof strip.updateScrollValues>[0])
  expect([strip.leftShadow, strip.rightShadow]).toEqual([left, right])
})

test('the page’s sport is centred once measured, and only when it is out of view', () => {
  const scrollTo = jest.fn()
  const strip = new SportMenuScrollPM({ scrollToNumber: 10, elementsLength: 12 })
  strip.setRef({ scrollTo })
  strip.measureView({ width: 390 })
  expect(scrollTo).not.toHaveBeenCalled()
  strip.updateContentSize(780)
  // Entries average 780 / 12 = 65, so entry 10 starts at 650, and 650 - 390 / 2 = 455.
  expect(scrollTo).toHaveBeenLastCalledWith({ x: 455, animated: false })

  // Entry 2 starts at 130, inside the visible 0 to 390.
  strip.update({ scrollToNumber: 2, elementsLength: 12 })
  strip.update({ scrollToNumber: -1, elementsLength: 12 })
  expect(scrollTo).toHaveBeenCalledTimes(1)
})
