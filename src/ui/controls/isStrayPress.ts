import type { GestureResponderEvent } from 'react-native'

/** Two presses within this time and distance are one double press. */
const quick = 500
const near = 24

/** `timeStamp` is when the finger pressed. On a busy thread, that can be long before `handledAt`. */
type Press = Pick<GestureResponderEvent, 'currentTarget' | 'timeStamp'> & { x: number; y: number; handledAt: number }

let last: Press | undefined

const hasLostTarget = ({ currentTarget }: Press) => typeof currentTarget !== 'number' && !currentTarget.isConnected

/** For how many milliseconds a press may still count as stray; 0 when none can. */
export function strayPressTimeLeft(): number {
  if (!last || !hasLostTarget(last)) return 0
  const elapsed = Date.now() - last.handledAt
  // Negative when the clock has been set back.
  return elapsed >= 0 && elapsed < quick ? quick - elapsed : 0
}

/**
 * Whether this is the second half of a double press whose first half closed its target. It would hit whatever appeared
 * there, such as the place bet button.
 */
export function isStrayPress(
  event: Pick<GestureResponderEvent, 'currentTarget' | 'timeStamp' | 'nativeEvent'>,
): boolean {
  const { currentTarget, timeStamp, nativeEvent } = event
  // For Enter, react-native-web passes the browser's own event, which wraps no other.
  const { pageX: x = 0, pageY: y = 0 } = nativeEvent ?? {}
  const press = { currentTarget, timeStamp, x, y, handledAt: Date.now() }
  const isStray =
    last !== undefined &&
    hasLostTarget(last) &&
    Math.abs(timeStamp - last.timeStamp) < quick &&
    Math.hypot(x - last.x, y - last.y) < near
  // A keyboard press has no coordinates.
  if (!isStray) last = x || y ? press : undefined
  return isStray
}
