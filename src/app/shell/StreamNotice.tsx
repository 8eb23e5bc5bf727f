import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { Globals } from '@/base/Globals'
import { core } from '@/core'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'

/** Most outages end before anyone could read a notice. */
const noticeDelay = 3000

/** Warns that prices are stale while the app is online but the stream is disconnected. */
export const StreamNotice = observer(function StreamNotice() {
  const isBroken = !core.sportWS.isConnected() && !core.global.backgrounded
  return isBroken ? <Notice /> : null
})

function Notice() {
  const [isShown, setIsShown] = useState(false)
  useEffect(() => {
    const timer = setTimeout(() => setIsShown(true), noticeDelay)
    return () => clearTimeout(timer)
  }, [])
  if (!isShown) return null
  return (
    <ThemedView role="status" style={styles.notice}>
      <ThemedEntypoIcon name="cloud-off" size={18} style={styles.icon} />
      <ThemedText style={styles.text}>{Globals.translate('page.no_live_prices')}</ThemedText>
    </ThemedView>
  )
}

const styles = createStyle({
  notice: {
    position: 'absolute',
    zIndex: 2,
    left: 8,
    right: 8,
    bottom: 8,
    minHeight: 44,
    paddingHorizontal: 12,
    paddingVertical: 8,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    borderRadius: 6,
    borderWidth: 1,
    borderColor: '@dark4',
    backgroundColor: '@dark3',
  },
  icon: { color: '@goldText' },
  text: { flexShrink: 1, fontSize: 14, lineHeight: 20, color: '@white' },
})
