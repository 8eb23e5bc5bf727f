import { useEffect, useState } from 'react'
import { ActivitySpinner } from '@/ui/feedback/ActivitySpinner'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'

const noticeDelay = 300

/**
 * After a press that opens a modal whose code is still on its way, which takes seconds on a slow network. It lies over
 * the page and lets all other presses through.
 */
export function LoadingNotice() {
  const [isShown, setIsShown] = useState(false)
  useEffect(() => {
    const timer = setTimeout(() => setIsShown(true), noticeDelay)
    return () => clearTimeout(timer)
  }, [])
  if (!isShown) return null
  return (
    <ThemedView role="status" style={styles.notice}>
      <ActivitySpinner style={spinner} />
    </ThemedView>
  )
}

const spinner = { marginTop: 0 }

const styles = createStyle({
  notice: {
    position: 'absolute',
    top: '45%',
    alignSelf: 'center',
    padding: 20,
    borderRadius: 12,
    backgroundColor: '@dark3',
    pointerEvents: 'none',
  },
})
