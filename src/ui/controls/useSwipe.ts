import { useRef } from 'react'
import type { GestureResponderEvent, ViewProps } from 'react-native'

/** In points: when a sideways move stops being a press, and when it is a swipe. */
const slop = 16
const swipeDistance = 60

/** Props for a view that reports sideways swipes. A child that keeps the gesture, such as a slider, wins. */
export function useSwipe(onSwipe: (direction: 'left' | 'right') => void): ViewProps {
  const start = useRef({ x: 0, y: 0 })
  const sidewaysMove = ({ nativeEvent: { pageX, pageY } }: GestureResponderEvent) => {
    const dx = pageX - start.current.x
    return Math.abs(dx) > 2 * Math.abs(pageY - start.current.y) ? dx : 0
  }
  return {
    onStartShouldSetResponderCapture: ({ nativeEvent }) => {
      start.current = { x: nativeEvent.pageX, y: nativeEvent.pageY }
      return false
    },
    onMoveShouldSetResponder: (event) => Math.abs(sidewaysMove(event)) > slop,
    onResponderRelease: (event) => {
      const dx = sidewaysMove(event)
      if (Math.abs(dx) > swipeDistance) onSwipe(dx < 0 ? 'left' : 'right')
    },
  }
}
