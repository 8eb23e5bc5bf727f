/*
 * Shows a notice at the lower edge while live prices are not arriving and the app is in the
 * foreground. If the socket is down too, it also gives the outage wrapper a maintenance check to
 * start.
 */
import { observer } from 'mobx-react-lite'
import { appStatusStore } from '@/base/appStatusStore'
import { Globals } from '@/base/Globals'
import { core } from '@/core'
import { LiveRegion } from '@/ui/feedback/LiveRegion'
import { Outage } from '@/ui/feedback/Outage'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedEntypoIcon, ThemedText } from '@/ui/theme/themed'

/** Not awaited: a server that does not answer would hold the notice up for 20 seconds. */
const startCheck = async () => void appStatusStore.isSiteInMaintenanceMode()

/** Warns that prices may be out of date while the app is online. */
export const StreamNotice = observer(function StreamNotice() {
  // A backgrounded app doesn't count as broken, so prices that stop there raise no notice until it
  // returns.
  const isBroken = !core.sportWS.arePricesLive() && !core.global.backgrounded
  if (!isBroken) return null
  // A connected socket without live prices passes no check; only a lost connection raises the
  // question of maintenance.
  return (
    <Outage check={core.sportWS.isConnected() ? undefined : startCheck}>
      <LiveRegion says={Globals.translate('page.no_live_prices')} style={styles.notice}>
        <ThemedEntypoIcon name="cloud-off" size={18} style={styles.icon} />
        <ThemedText style={styles.text}>{Globals.translate('page.no_live_prices')}</ThemedText>
      </LiveRegion>
    </Outage>
  )
})

/**
 * The notice floats over its parent and takes no room in the layout. Its height is a minimum, so a
 * long translation can wrap and grow it.
 */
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
