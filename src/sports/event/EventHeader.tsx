/*
 * Lays out the bar at the top of the event page and fills it with the event's name, start time and
 * suspension label. The bar takes any children, so it can also stand above a skeleton or, left
 * empty, above an error.
 */
import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { Globals } from '@/base/Globals'
import type { EventNode } from '@/core'
import { LiveRegion } from '@/ui/feedback/LiveRegion'
import { displayTime } from '@/ui/format/displayTime'
import { SuspendedLozenge } from '@/ui/header/headerKit'
import { PageBackButton } from '@/ui/header/SubPageHeader'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import { Variables } from '@/ui/theme/Variables'

/** Beside the title, the way back: the sports slider has none. */
export function EventHeaderBar({ children }: { children?: ReactNode }) {
  // Both sides are 44 wide even when they are empty, which keeps the texts centred in the bar with
  // or without the back button.
  return (
    <ThemedView style={styles.header}>
      <ThemedView style={styles.side}>
        {Globals.Features('sportMenu.showInSportsViews') && <PageBackButton />}
      </ThemedView>
      <ThemedView style={styles.texts}>{children}</ThemedView>
      <ThemedView style={styles.side} />
    </ThemedView>
  )
}

/** The event's name, start time and suspension state. */
export const EventHeader = observer(function EventHeader({ event }: { event: EventNode }) {
  const pattern = Globals.Features('events.eventDetails.dateTimeFormat')
  // An event that is not displayed gets a notice below the header, so the label is limited to
  // events whose markets are on the page.
  const isSuspended = event.suspended && event.isDisplayed
  // The live region stays mounted and only its text changes, from empty to the word and back,
  // because screen readers announce changes within a region that already exists.
  return (
    <EventHeaderBar>
      <ThemedText
        accessibilityRole="header"
        aria-level={1}
        style={[styles.name, { fontSize: Variables.EventHeader.eventName.fontSize }]}
      >
        {event.name}
      </ThemedText>
      <LiveRegion says={isSuspended ? 'Suspended' : ''} style={styles.details}>
        <ThemedText style={styles.time}>{displayTime(event.eventTime).format(pattern)}</ThemedText>
        {isSuspended && <SuspendedLozenge />}
      </LiveRegion>
    </EventHeaderBar>
  )
})

/**
 * A name on one line needs 7 + 21 + 20 + 7 = 55, so the minimum of 58 decides the height. A second
 * line brings it to 76 and the bar grows.
 */
const styles = createStyle({
  header: {
    minHeight: 58,
    paddingVertical: 7,
    flexDirection: 'row',
    alignItems: 'center',
    backgroundColor: '@eventHeaderContainerBackground',
  },
  side: { width: 44 },
  texts: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  name: { lineHeight: 21, fontWeight: '700', textAlign: 'center', color: '@eventHeaderEventNameText' },
  // Same height with and without the label.
  details: { height: 20, flexDirection: 'row', alignItems: 'center', gap: 8 },
  time: { fontSize: 12, lineHeight: 16, color: '@light2' },
})
