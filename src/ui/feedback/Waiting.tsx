/*
 * Shows its children throughout and lays a notice with a retry link over them once the wait has
 * grown long. A single flag switches between the two states, and the retry resets it, which starts
 * the wait anew.
 */
import { useEffect, useState, type ReactNode } from 'react'
import { Globals } from '@/base/Globals'
import { core } from '@/core'
import { Link } from '@/ui/controls/Link'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import { LiveRegion } from './LiveRegion'

/**
 * In milliseconds.
 */
const usualWait = 5000

/** Wraps a skeleton. After a while it says that loading is slow and offers a retry. */
export function Waiting({ children }: { children: ReactNode }) {
  const [isLong, setIsLong] = useState(false)
  // The timer runs only while the notice is hidden. Unmounting clears it, so content that arrives
  // in time never sees the notice.
  useEffect(() => {
    if (isLong) return undefined
    const timer = setTimeout(() => setIsLong(true), usualWait)
    return () => clearTimeout(timer)
  }, [isLong])
  const retryNow = () => {
    core.retryNow()
    setIsLong(false)
  }
  return (
    <ThemedView>
      {children}
      {isLong && (
        <LiveRegion says={Globals.translate('page.slow')} style={styles.notice}>
          <ThemedText style={styles.text}>{Globals.translate('page.slow')}</ThemedText>
          <Link onPress={retryNow}>{Globals.translate('forms.try_again')}</Link>
        </LiveRegion>
      )}
    </ThemedView>
  )
}

const styles = createStyle({
  // Overlaid on the skeleton: below it, it would be off screen.
  notice: {
    position: 'absolute',
    top: 48,
    alignSelf: 'center',
    paddingHorizontal: 16,
    paddingVertical: 10,
    alignItems: 'center',
    gap: 6,
    borderRadius: 6,
    backgroundColor: '@dark4',
  },
  text: { fontSize: 14, lineHeight: 20, color: '@white' },
})
