import type { GestureResponderEvent } from 'react-native'

/** Two presses within this time and distance are one double press. */
const quick = 500
const near = 24

type Press = Pick<GestureResponderEvent, 'currentTarget'> & { x: number; y: number; at: number }

let last: Press | undefined

/** For how many milliseconds a press may still count as stray; 0 when none can. */
export function strayPressTimeLeft(): number {
  if (!last || typeof last.currentTarget === 'number' || last.currentTarget.isConnected) return 0
  const elapsed = Date.now() - last.at
  // Negative when the clock has been set back.
  return elapsed >= 0 && elapsed < quick ? quick - elapsed : 0
}

/**
 * Whether this is the second half of a double press whose first half closed its target. It would hit whatever appeared
 * there, such as the place bet button.
 */
export function isStrayPress({ currentTarget, nativeEvent }: GestureResponderEvent): boolean {
  const { pageX: x, pageY: y } = nativeEvent
  const press = { currentTarget, x, y, at: Date.now() }
  const isStray = last !== undefined && strayPressTimeLeft() > 0 && Math.hypot(x - last.x, y - last.y) < near
  // A keyboard press has no coordinates.
  if (!isStray) last = x || y ? press : undefined
  return isStray
}
