import { observer } from 'mobx-react-lite'
import { Constants } from '@/base/Constants'
import { Globals } from '@/base/Globals'
import type { EventNode } from '@/core'
import { dateFormatter } from '@/ui/format/displayTime'
import { LiveClock } from '@/ui/match/LiveClock'
import { matchStatus } from '@/ui/match/matchStatus'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import { addressOf, followEvent } from './openEvent'

/** The event's start time or progress, and its market count. */
export const MarketCountFooter = observer(function MarketCountFooter({ event }: { event: EventNode }) {
  const isHighlighted = Boolean(Globals.Features('events.markets.highlightWager'))
  const label = Globals.translate('event.market_number.extra_text', '', undefined, isHighlighted ? 2 : 0)
  // The list loads only the key markets; the server supplies the total.
  const count = Math.max(event.numMarkets, event.markets.length)
  return (
    <ThemedButton
      accessibilityRole="link"
      to={addressOf(event)}
      style={styles.footer}
      onPress={() => followEvent(event)}
    >
      {event.inplay ? (
        <LiveState event={event} />
      ) : (
        <ThemedText style={styles.time}>{dateFormatter(event.eventTime)}</ThemedText>
      )}
      <ThemedText style={isHighlighted ? styles.highlighted : styles.wagers}>{`${label} ${count}`}</ThemedText>
      <ThemedEntypoIcon name="chevron-right" size={Constants.fontSize.l} style={styles.chevron} />
    </ThemedButton>
  )
})

const LiveState = observer(function LiveState({ event }: { event: EventNode }) {
  const status = matchStatus(event)
  if (!status) return <ThemedView style={styles.state} />
  return (
    <ThemedView style={styles.state}>
      <ThemedView style={styles.dot} />
      <ThemedText numberOfLines={1} style={styles.live}>
        {status}
        {event.noClock ? '' : ','}
      </ThemedText>
      {!event.noClock && <LiveClock event={event} showIcon={false} textStyles={[styles.live, styles.clock]} />}
    </ThemedView>
  )
})

const styles = createStyle({
  footer: { height: 34, paddingHorizontal: 10, flexDirection: 'row', alignItems: 'center' },
  time: { flex: 1, fontSize: 12, lineHeight: 16, color: '@eventRowFooterText' },
  state: { flex: 1, flexDirection: 'row', alignItems: 'center' },
  dot: { width: 6, height: 6, marginRight: 6, borderRadius: 3, backgroundColor: '@up' },
  live: { fontSize: 12, lineHeight: 16, fontWeight: '600', color: '@helperEventLiveTopClock' },
  clock: { marginLeft: 4 },
  wagers: { fontSize: 12, lineHeight: 16, color: '@eventRowFooterPrimaryText' },
  highlighted: { fontSize: 12, lineHeight: 16, color: '@bc1' },
  chevron: { marginLeft: 6, color: '@light2' },
})
