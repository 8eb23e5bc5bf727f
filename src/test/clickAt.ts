import { createEvent, fireEvent } from '@testing-library/react'

/** A click with a position and the time at which it was made. Fake timers don't reach an event's own clock. */
export function clickAt(target: Element, clientX: number, timeStamp = Date.now()): void {
  const click = createEvent.click(target, { clientX, clientY: 400 })
  fireEvent(target, Object.defineProperty(click, 'timeStamp', { value: timeStamp }))
}
