import { useEffect, useState } from 'react'

/**
 * False until the view has been on screen once, for content that starts out of sight. Not `useDeferredValue`: live prices
 * keep postponing its render.
 */
export function useIsPainted(): boolean {
  const [isPainted, setIsPainted] = useState(false)
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined
    // A frame's callbacks run before it is painted.
    const frame = requestAnimationFrame(() => (timer = setTimeout(() => setIsPainted(true))))
    return () => {
      cancelAnimationFrame(frame)
      clearTimeout(timer)
    }
  }, [])
  return isPainted
}
