import type { GestureResponderEvent } from 'react-native'

/** Two presses within this time and this many points are one double press. */
const quick = 500
const near = 24

type Press = Pick<GestureResponderEvent, 'currentTarget'> & { x: number; y: number; at: number }

let last: Press | undefined

/**
 * Is this the second half of a double press whose first half has closed what it met? Then it hits whatever has come up
 * there, such as the button that places a bet, and nobody meant that.
 */
export function isStrayPress({ currentTarget, nativeEvent }: GestureResponderEvent): boolean {
  const { pageX: x, pageY: y } = nativeEvent
  const press = { currentTarget, x, y, at: Date.now() }
  const isStray =
    last !== undefined &&
    press.at - last.at < quick &&
    Math.hypot(x - last.x, y - last.y) < near &&
    typeof last.currentTarget !== 'number' &&
    !last.currentTarget.isConnected
  // A press by keyboard has no place.
  if (!isStray) last = x || y ? press : undefined
  return isStray
}
